#pragma once

#include "units/fight.h"

/// Attacks nobody. From the first blow on it gains hit points again and again, for the rest of its life.
class Heal : public Fight {
public:
    using Fight::Fight;
    Routine Attack() override { co_return; }
    void WasHit(Fighter* by) override;
    void Stop() override;

private:
    Routine Regenerate();
    void Regen();

    RoutineHandle healing;
};
