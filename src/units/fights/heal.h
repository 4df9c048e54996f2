#pragma once

#include "units/fight.h"

/// Attacks nobody. From the first blow on it gains hit points again and again, for the rest of its life.
class Heal : public Fight {
public:
    using Fight::Fight;
    Routine Attack() override { co_return; }
    void WasHit(Fighter* by) override;
    void Stop() override;

protected:
    /// Gives it back a share of its own hit points; afterwards it has at least `least`.
    void Regen(int least);

    RoutineHandle healing;

private:
    Routine Regenerate();
    void Shine();
};

/// Heals its side in a raid: while it flies it sheds a cloud again and again, which heals creatures on the ground, and
/// it heals itself.
///
/// It carries the "nectar" (see Spray).
class Nurse : public Heal {
public:
    using Heal::Heal;
    void Begin() override;
    void WasHit(Fighter*) override {}
    void Stop() override;

private:
    Routine Tend();
};
