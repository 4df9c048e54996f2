#pragma once

#include "platform/stage/ref.h"
#include "units/fight.h"
#include "units/fighter.h"

/// Stays where it is and lashes out with its tongue, which harms every enemy in its way. From time to time it can do
/// something special, once: it eats a flyer whole, or croaks at a creature.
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
    // Its special attack:
    Routine Recharge();
    Routine LookOut();
    void Spend();
    Fighter* Nearest(Fighter::State how, float within) const;
    /// The chosen fighter can still be attacked.
    bool Reaches() const;
    Routine Eat();
    Routine Croak();

    Routine LashOut();
    /// Shoots the tongue out, or pulls it back in. When it eats a flyer, the tongue reaches as far as the flyer has
    /// got, and brings it back.
    Routine Flick(float length, bool back, bool eats = false);
    void Harm(float length, int steps);

    Ref<Object> tongue, croak, throat;
    Ref<Fighter> chosen;  // the target of its special attack
    RoutineHandle charging;
    bool charged = false, busy = false;
};
