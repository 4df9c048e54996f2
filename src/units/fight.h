#pragma once

#include <memory>

#include "platform/stage/routine.h"

class Creature;
class Fighter;

/// A way to fight, which many species share: biting, spraying, striking back.
///
/// Its creature sees prey, stares, and then attacks. `Attack` is the whole attack in order, including the rest after
/// it. It may end early at any `co_await`: when the prey gets away, or the creature dies or is captured. `Stop` is
/// called in every case.
class Fight {
public:
    explicit Fight(Creature& creature) : creature(creature) {}
    virtual ~Fight() = default;

    /// Its creature has been switched on, or can move again.
    virtual void Begin() {}
    /// Starts when the stare is over. When it ends, the creature roams again.
    virtual Routine Attack() = 0;
    /// Called in each frame from the stare on. By default the creature faces its prey, and runs at it in a charge.
    virtual void Frame();
    /// Called from the stare on, in each physics step in which the creature touches another fighter.
    virtual void Touched(Fighter& /*other*/) {}
    /// Called after every blow, whatever the creature is doing; `by` may be null.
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
