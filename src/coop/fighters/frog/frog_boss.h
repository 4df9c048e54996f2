#pragma once

#include <functional>

#include "coop/fighters/frog/frog_act.h"
#include "platform/stage/single.h"
#include "state/raid.h"
#include "units/fighter.h"

class Animator;
class BossHealth;
class FrogBossTongue;
class FrogLooks;
class FrogPuddles;
class FrogShield;
class SmokeBalls;

/// The great frog, which eight ants fight. It turns on its leaf until the leader's game lets it do something, which all
/// other games repeat: see FrogAct. Even with 0 hit points it lives on until the players have been through all the
/// tasks that it sets them (`Progress::Mortal`).
class FrogBoss : public Single<FrogBoss>, public Mind {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

    // --- What it does ---
    /// Called in the leader's game: it does this next, on all screens. False if it is dead or there is no such act.
    bool Attack(int code, std::string_view variant);
    /// The room reports an act that began on the leader's screen `late` real seconds ago. The act it was doing ends,
    /// unless the new one runs `beside` it.
    void GetAtk(int code, std::string_view variant, double late = 0);
    bool Doing(int code) const { return busy && act && act->code == code; }

    // For its acts:
    /// Waits until so many real seconds have passed since the act began on the leader's screen. A game that was told of
    /// it late catches up with the others this way.
    Routine Until(double second) const;
    double Since() const;
    /// This player couldn't see the beginning of the act, as their connection was broken.
    bool Late() const { return late > 0; }
    /// The act itself is over. It recovers for so many real seconds, which another act may cut short.
    Routine Rest(double seconds);
    /// How far the fight has come; it never goes back.
    enum class Progress : uint8_t { Begun, Leaves, Flies, SecondArena, Smoke, Mortal };
    Progress Reached() const { return progress; }
    void Reach(Progress next);
    /// Moves frog, cannons and doors there for good. Calling it again is harmless.
    void EnterSecondArena();
    /// Turns on the spot, toward a place.
    void Face(Vec2 place);
    /// The player's ant dies if it stands in reach.
    void Strike(const std::function<bool(Vec2 place)>& reaches);

    // --- What is done to it ---
    /// A cannon ball or log of this player has hit it. `damage` counts in full: for a ball, the caller has already let
    /// the shield weaken it.
    void GettingHit(int damage);
    /// Any player's cannon ball has hit it. The shield rings if at least half of it is left; otherwise the frog shakes.
    void GettingBall();
    void BigHitAnim();

    // --- Like every fighter ---
    void Stop() override;
    void Fall(Text) override {}
    void Struck(Fighter* by) override;

    // Its parts
    Ref<Object> picture;
    Ref<Animator> anim;
    Ref<FrogLooks> skin;
    Ref<BossHealth> health;
    Ref<FrogShield> shield;
    Ref<FrogBossTongue> tongue;
    Ref<FrogPuddles> puddles;
    Ref<SmokeBalls> smoke;

private:
    Routine Attacks();
    double UntilNext() const;
    int Choose();
    int Percent() const;
    Routine ToTheEnd(const FrogAct& next, std::string variant);
    void EndAct();
    Routine Shake();

    Ref<Fighter> fighter;
    const FrogAct* act = nullptr;
    RoutineHandle attacks, course, shaking;
    double began = 0, late = 0;  // real seconds: when the act began for the leader, and how late this game was told
    Progress progress = Progress::Begun;
    int tonguemechcounter = 0, tonguetelecounter = 0;  // how often it has chosen its tongue, and the sweep
    bool busy = false;                                 // it warns or strikes
};
