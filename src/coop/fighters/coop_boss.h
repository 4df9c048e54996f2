#pragma once

#include "platform/stage/component.h"
#include "state/raid.h"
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
    /// The ground opens where it comes from.
    void Enabled() override;
    void Disabled() override;
    void Frame() override;
    /// While it `rams`, it kills whom it touches.
    void OverlapStay(const Touch& touch) override;

    /// The leader's attacks next, on all screens. False when it has no such attack.
    bool Attack(int attack, int variant);

    struct Choice {
        int attack, variant;
    };
    /// What the leader's does next, drawn anew each time.
    virtual Choice Choose() = 0;

    /// What sets one boss apart from the others. Seconds on the real clock, but for the rest.
    struct Manner {
        double every, warns, rests;
        void (RoomLink::*tell)(int attack, int variant);
        const char* warning = "warning";  ///< a sound
        float stride = 0;                 ///< map units from one heavy step to the next; 0: nobody hears it walk
        const char* scar = "scar";        ///< particles: what stays for a while where it breaks the ground
        const char* company = nullptr;    ///< scenery that is there as long as the boss is
    };

    // --- The leader's boss does this; nobody else's word counts ---
    void GetAtk(int attack, int variant);
    virtual void GetPos(Vec2 /*place*/) {}
    virtual void GetPos(int /*waypoint*/) {}

    // --- As every fighter ---
    void Stop() override;
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

protected:
    explicit CoopBoss(const Manner& manner) : manner(manner) {}

    /// Counted from `first` on; without any there is no such attack.
    struct Variants {
        int first = 0, amount = 0;
    };
    virtual Variants VariantsOf(int attack) const = 0;
    /// The attack, in any of its variants.
    Choice Any(int attack) const;
    virtual Routine Play(int attack, int variant) = 0;
    /// In each frame in which it neither attacks nor rests.
    virtual void Roam() = 0;
    /// Hides all that an attack shows or kills with. Also called when there is none.
    virtual void Clear() = 0;

    /// It stands in a pose, and the ground shows where the blow will fall, so many real seconds later; 0: as long as it
    /// always warns. It keeps the pose.
    Routine Warn(const char* pose, Warning& where, double seconds = 0);
    /// Until the end of the attack, or the next pose. Null is its ordinary one.
    void Stand(const char* pose);
    /// The blow has fallen: from here on a new attack may begin.
    Routine Rest();
    void EndAttack();
    static bool Leads();
    /// The ground breaks, and its cracks stay for a while. The picture does not shake: the player steers by it.
    void Shatter(Vec2 place) const;

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<BossHealth> health;
    Ref<Animator> anim;
    RoutineHandle course;  // an attack, or a rest
    bool rams = false;

private:
    bool Knows(int attack, int variant) const;
    void Tread();
    Routine Attacks();
    void Begin(int attack, int variant);
    Routine ToTheEnd(int attack, int variant);

    const Manner& manner;
    RoutineHandle attacks;
    const char* pose = nullptr;
    bool busy = false;  // it warns or strikes
    Vec2 before;        // where it was a frame ago
    float walked = 0;   // since its last heavy step
};
