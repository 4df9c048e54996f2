#pragma once

#include "platform/stage/ref.h"
#include "platform/stage/vec.h"
#include "units/fight.h"

class Object;
class Warning;

/// Harms nobody until it is struck while soldiers are near. Then it digs itself in and shakes the ground around it.
/// When it has recovered, it waits for a moment (see StrikeTimes): if it is struck meanwhile, it does the same again.
///
/// It carries the "ring" that warns, the "quake" that harms (see DeadlyArea) and the "dash", the picture of the quake.
class StrikeBack : public Fight {
public:
    explicit StrikeBack(Creature& creature);
    Routine Attack() override;
    void Frame() override;
    void WasHit(Fighter* by) override;
    void Stop() override;

private:
    /// Keeps the cracks where it has struck, wherever it goes.
    Routine HoldCracks(Vec2 place, float turn);

    Ref<Warning> ring;
    Ref<Object> quake, dash;
    RoutineHandle cracks;
    bool provoked = false;
    bool striking = false;  // while true, blows only cost it hit points
};
