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
    /// Of its own hit points; afterwards it has at least so many.
    void Regen(int least);

    RoutineHandle healing;

private:
    Routine Regenerate();
    void Shine();
};

/// Heals its side in a raid: while it flies it sheds a cloud again and again, which closes the wounds of those on the
/// ground, and its own.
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
