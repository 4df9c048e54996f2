#pragma once

#include "platform/stage/ref.h"
#include "units/station.h"

class Object;

/// A squad that mills around its ant: all walk the same round of places beside it, one behind the other.
class Formation : public Station {
public:
    Ref<Object> leader;  ///< without one it stands still

    /// With so many comrades ahead of it.
    void Join(Object& ant, int ahead);
    void Step(Body& body) override;
    void Resume() override { walking = false; }

private:
    void Choose();

    int number = 0, place = 0;  // in the squad, and in the round
    Vec2 target;
    bool walking = false;
};
