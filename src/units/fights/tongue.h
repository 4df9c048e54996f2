#pragma once

#include "platform/stage/ref.h"
#include "units/fight.h"
#include "units/fighter.h"

/// Stays where it is and lashes out with its tongue, which harms everybody on its way. From time to time it can do
/// more, once: it eats a flyer whole, or croaks at a creature.
///
/// It carries the "tongue", whose root is in its mouth and whose "tip" things stick to, the "croak" (see Spray), and a
/// "throat" below its picture (see Hops).
class Tongue : public Fight {
public:
    explicit Tongue(Creature& creature);
    void Begin() override;
    Routine Attack() override;
    void Frame() override;
    void Stop() override;

private:
    // What it can do once:
    Routine Recharge();
    Routine LookOut();
    void Spend();
    Fighter* Nearest(Fighter::State how, float within) const;
    /// Whom it has chosen is still there to be had.
    bool Reaches() const;
    Routine Eat();
    Routine Croak();

    Routine LashOut();
    /// Half of that. For a flyer, it goes as far as he has got, and brings him back.
    Routine Flick(float length, bool back, bool eats = false);
    void Harm(float length, int steps);

    Ref<Object> tongue, croak, throat;
    Ref<Fighter> chosen;  // whom it eats, or croaks at
    RoutineHandle charging;
    bool charged = false, busy = false;
};
