#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class Animator;
class BossHealth;
class Body;
class RoomLink;
class Warning;

/// A boss whom friends fight together. Every game plays the whole fight: the leader's boss decides where it walks and
/// how it attacks, and tells it through the RoomLink; the others do the same as soon as they hear of it.
///
/// An attack is one routine: `Warn`, the strike, `Rest`. Its only way out is `EndAttack`, whatever cuts it short. Each
/// boss tells in his own class what he does between attacks, and his attacks.
class CoopBoss : public Component, public Mind {
public:
    void Created() override;
    void Frame() override;
    /// While it `rams`, it kills whom it touches.
    void OverlapStay(const Touch& touch) override;

    /// The leader's attacks next, on all screens. False when it has no such attack.
    bool Attack(int attack, int variant);

    /// What sets one boss apart from the others. Seconds on the real clock, but for the rest.
    struct Manner {
        double every, warns, rests;
        void (RoomLink::*tell)(int attack, int variant);
    };

    // --- The leader's boss does this; nobody else's word counts ---
    void GetAtk(int attack, int variant);
    virtual void GetPos(Vec2 /*place*/) {}

    // --- As every fighter ---
    void Stop() override;
    void Fall(int) override {}
    void Struck(Fighter* by) override;

protected:
    explicit CoopBoss(const Manner& manner) : manner(manner) {}

    struct Choice {
        int attack, variant;
    };
    virtual Choice Choose() = 0;
    virtual bool Knows(int attack, int variant) const = 0;
    virtual Routine Play(int attack, int variant) = 0;
    /// In each frame in which it neither attacks nor rests.
    virtual void Roam() = 0;
    /// Hides all that an attack shows or kills with. Also called when there is none.
    virtual void Clear() = 0;

    /// It stands in a pose, and the ground shows where the blow will fall.
    Routine Warn(const char* pose, Warning& where);
    /// The blow has fallen: from here on a new attack may begin.
    Routine Rest();
    void EndAttack();
    static bool Leads();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<BossHealth> health;
    Ref<Animator> anim;
    RoutineHandle course;  // an attack, or a rest
    bool rams = false;

private:
    Routine Attacks();
    void Begin(int attack, int variant);
    Routine ToTheEnd(int attack, int variant);

    const Manner& manner;
    RoutineHandle attacks;
    const char* pose = nullptr;
    bool busy = false;  // it warns or strikes
};
