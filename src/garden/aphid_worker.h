#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/path.h"

class Body;
struct Portal;

/// A worker of the convoy: it walks to the nest with an aphid, down to the honeydew chamber, leaves honeydew there, and
/// walks out. Only fire ants and sprays can harm it, and nothing can once it is inside.
class AphidWorker : public Component, public Mind {
public:
    bool InsideNest() const;

    void Created() override;
    void Enabled() override;
    void Frame() override;
    /// Hit by a spray, it walks on until it falls.
    void Stop() override {}
    void Fall(Text motive) override;

private:
    void WalkHome();
    void WalkToChamber();
    void WalkOut();
    Vec2 Heap() const;
    Vec2 SpotAtHeap() const;
    Routine Store();
    void DropAphid();
    void SetSpeed(float slowest, float fastest);

    Ref<Body> body;
    Ref<Object> aphid;
    RoutineHandle storing;
    const Portal* door = nullptr;
    Path path;
    std::optional<Vec2> spot;  // at the heap
};
