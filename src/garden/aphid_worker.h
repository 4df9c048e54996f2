#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/path.h"

class Body;

/// A worker of the convoy: it walks to the nest with an aphid, down to the honeydew chamber, leaves honeydew there, and
/// walks out. Only fire ants and sprays harm it, and nobody once it is inside. Rain halves its speed, and the pet does
/// not help it.
class AphidWorker : public Component, public Mind {
public:
    /// Before it is switched on: it has it from its first step on.
    void PickUpObject(Object& aphid);
    bool InsideNest() const;
    /// The weather has changed, or a flower at work.
    void SpeedUpdater();

private:
    Ref<Body> body;
    Ref<Object> aphid;
    Path path;
};
