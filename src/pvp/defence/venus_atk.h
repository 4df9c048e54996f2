#pragma once

#include "platform/stage/component.h"

class Animator;
class Fighter;

/// The defender's flytrap hunts: it notices a creature of the raider's in reach, waits, lunges, bites, carries it back
/// and swallows it, and digests for a while. Ants, crabs and frogs are safe from it. This component sits on the head,
/// whose position is that of the throat; VenusDef is the body.
class VenusAtk : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    /// The flytrap is dead and stops hunting for good. Prey in its mouth drops where it is, and survives unless the
    /// bite has already killed it.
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

    /// Moves the head one step toward a place, and turns it that way. True when it is there.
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
