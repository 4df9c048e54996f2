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

/// The great frog, whom eight ants fight. It turns on its leaf until its leader's game lets it do something, which all
/// others repeat: see FrogAct. Without hit points it lives on until it has asked everything of them that it has to ask.
class FrogBoss : public Single<FrogBoss>, public Mind {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

    // --- What it does ---
    /// Its leader lets it do that next, on all screens. False when there is no such thing.
    bool Attack(int code, std::string_view variant);
    /// Told to it, by the room, so many real seconds after its leader's has begun. What it was doing ends.
    void GetAtk(int code, std::string_view variant, double late = 0);
    bool Doing(int code) const { return busy && act && act->code == code; }

    // For its acts:
    /// Waits for a moment of the act, in real seconds since it has begun on its leader's screen. Who has heard of it
    /// late catches up with the others.
    Routine Until(double second) const;
    double Since() const;
    /// Its player could not see what comes, as his line was cut.
    bool Late() const { return late > 0; }
    /// What it does has happened. It recovers for so many real seconds, and another act may end that.
    Routine Rest(double seconds);
    /// How far the fight has come; it never goes back.
    enum class Progress : uint8_t { Begun, Leaves, Flies, SecondArena, Smoke, Mortal };
    Progress Reached() const { return progress; }
    void Reach(Progress next);
    /// Frog, cannons and doors are there from now on. Again is harmless.
    void EnterSecondArena();
    /// Turns on the spot, toward a place.
    void Face(Vec2 place);
    /// The player's ant dies if it stands in reach.
    void Strike(const std::function<bool(Vec2 place)>& reaches);

    // --- What is done to it ---
    /// A ball or a log of this player's, of a damage that nothing has weakened.
    void GettingHit(int damage);
    /// One has reached it, whoever's it is: on the bare frog it shakes it, on the shield it only rings.
    void GettingBall();
    void BigHitAnim();

    // --- As every fighter ---
    void Stop() override;
    void Fall(Text) override {}
    void Struck(Fighter* by) override;

    // The rest of it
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
    double began = 0, late = 0;  // real seconds: the act, on its leader's screen
    Progress progress = Progress::Begun;
    int tonguemechcounter = 0, tonguetelecounter = 0;  // so often it has chosen these
    bool busy = false;                                 // it warns or strikes
};
