#pragma once

#include "platform/stage/component.h"
#include "state/raid.h"
#include "units/fighter.h"

class Animator;
class BossHealth;
class Body;
class Warning;

/// A boss whom friends fight together. Every game plays the whole fight: the boss in the leader's game decides where to
/// walk and how to attack, and reports that through the RoomLink; on the other screens the boss then does the same.
///
/// An attack is one routine: `Warn`, the strike, `Rest`. It always ends with `EndAttack`, whatever cuts it short. The
/// attacks of a boss, and what it does between them, are in its own class.
class CoopBoss : public Component, public Mind {
public:
    void Created() override;
    /// The ground breaks open where it appears.
    void Enabled() override;
    void Disabled() override;
    void Frame() override;
    /// While it `rams`, it kills the ants it touches.
    void OverlapStay(const Touch& touch) override;

    /// Called in the leader's game: starts an attack on all screens. False if the boss is dead or has no such attack.
    bool Attack(int attack, int variant);

    struct Choice {
        int attack, variant;
    };
    /// The next attack of the leader's boss, chosen at random.
    virtual Choice Choose() = 0;

    /// What differs between the bosses. `every` and `warns` are in real seconds, `rests` in game seconds.
    struct Manner {
        double every, warns, rests;
        const char* warning = "warning";  ///< a sound
        float stride = 0;                 ///< map units from one heavy step to the next; 0: nobody hears it walk
        const char* scar = "scar";        ///< particles: what stays for a while where it breaks the ground
        const char* company = nullptr;    ///< scenery that is there as long as the boss is
    };

    // --- What the leader's boss does, repeated on the other screens ---
    void GetAtk(int attack, int variant);
    virtual void GetPos(Vec2 /*place*/) {}
    virtual void GetPos(int /*waypoint*/) {}

    // --- The same after an outage ---
    /// It is at once where the leader's has walked meanwhile.
    virtual void CatchUp() {}
    /// An attack that began a while ago isn't played: that would keep the boss from following the leader's, and could
    /// kill this player with a blow that nobody else sees.
    virtual void Miss(int attack, int variant);

    // --- Like every fighter ---
    void Stop() override;
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

protected:
    explicit CoopBoss(const Manner& manner) : manner(manner) {}

    /// Variants of an attack are numbered from `first` on. An amount of 0: there is no such attack.
    struct Variants {
        int first = 0, amount = 0;
    };
    virtual Variants VariantsOf(int attack) const = 0;
    /// The attack, in a random variant.
    Choice Any(int attack) const;
    virtual Routine Play(int attack, int variant) = 0;
    /// Called in each frame in which it neither attacks nor rests.
    virtual void Roam() = 0;
    /// Hides everything with which an attack warns or kills. Also called when no attack is on.
    virtual void Clear() = 0;

    /// Takes a pose, and keeps it. For so many real seconds the ground shows where the blow will fall; 0: for as long
    /// as `Manner::warns` says.
    Routine Warn(const char* pose, Warning& where, double seconds = 0);
    /// Takes a pose until the end of the attack, or the next pose. Null: its ordinary one.
    void Stand(const char* pose);
    /// The blow has fallen: from here on a new attack may begin.
    Routine Rest();
    void EndAttack();
    static bool Leads();
    /// The ground breaks, and its cracks stay for a while. The view doesn't shake, as the player is steering.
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
