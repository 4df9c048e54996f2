#pragma once

#include <memory>

#include "platform/stage/routine.h"

class Creature;
class Fighter;

/// A way to fight, which many species share: biting, spraying, striking back.
///
/// Its creature sees somebody, stares, and then attacks: `Attack` tells that from top to bottom, with the rest that
/// follows. Prey that gets away, a death or a capture may end it at any wait; every way out leads through `Stop`.
class Fight {
public:
    explicit Fight(Creature& creature) : creature(creature) {}
    virtual ~Fight() = default;

    /// Its creature has been switched on, or can move again.
    virtual void Begin() {}
    /// Once the stare is over. At its end the creature roams again.
    virtual Routine Attack() = 0;
    /// In each frame from the stare on. Unless told otherwise it faces its prey, and runs at it in a charge.
    virtual void Frame();
    /// From the stare on, in each physics step in which they touch.
    virtual void Touched(Fighter& /*other*/) {}
    /// Whatever the creature does; `by` may be null.
    virtual void WasHit(Fighter* /*by*/) {}
    /// Hides every effect and forgets what was under way. Also called when nothing is.
    virtual void Stop() {}

protected:
    Creature& creature;
};

using FightMaker = std::unique_ptr<Fight> (*)(Creature&);
template <class T>
std::unique_ptr<Fight> MakeFight(Creature& creature) {
    return std::make_unique<T>(creature);
}
