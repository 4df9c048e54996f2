#pragma once

#include "platform/stage/ref.h"
#include "platform/stage/vec.h"
#include "units/fight.h"

class Object;

/// Stays where it is and lashes out with its tongue, which harms everybody on its way. From time to time it can do
/// more, once: it eats a flyer whole, or croaks at a creature.
///
/// It carries the "tongue", whose root is in its mouth, and the "croak" (see Spray).
class Tongue : public Fight {
public:
    explicit Tongue(Creature& creature);
    void Begin() override;
    Routine Attack() override;
    void Frame() override;
    void Stop() override;

private:
    void Charge(bool full);
    Routine Recharge();
    Routine Strike(Fighter& prey);
    Routine LashOut(float length, bool harms);
    Routine Eat(Fighter& flyer);
    Routine Croak();
    /// Whoever is on its way now, and on the same side of a nest's door.
    void Lash(float length, int steps);

    Ref<Object> tongue, croak;
    RoutineHandle charging;
    bool lashing = false, charged = false;
};
