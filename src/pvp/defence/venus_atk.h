#pragma once

#include "platform/stage/component.h"

class Animator;
class Fighter;

/// The defender's flytrap hunts: it notices a creature of the raider's in reach, waits, lunges, bites, carries it back
/// and swallows it, and digests for a while. Ants, crabs and frogs are safe from it. It sits on the head, whose own
/// place is its throat; VenusDef is its body.
class VenusAtk : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    /// For good. What it has in its mouth drops where it is, and lives on unless it was bitten.
    void Die();

private:
    /// One meal after another.
    Routine Hunt();
    bool FindPrey();
    Routine EatDelay();
    Routine CarryBack();
    void Swallow();
    Routine BackToNormal();

    bool InRange(const Fighter& unit) const;
    /// Its prey can still be caught.
    bool Hunts() const;
    void LetGo();
    void CancelAllAttacks();

    /// One step of the head, which turns on its way. True when it is there.
    bool Reach(Vec2 place, float speed);
    void Face(Vec2 place, float agility);

    enum : uint8_t { Idle, Watching, Lunging, Eating } phase = Idle;
    float range = 0, waituntilattacktime = 0, backtonormaltime = 0;
    float looked = 0;  // seconds since it has last measured how far its prey is
    Vec2 origpos;

    Ref<Fighter> closest;  // its prey
    Ref<Object> plantbase, effector, swallow, alarm;
    Ref<Animator> anim;
    RoutineHandle hunt;
};
