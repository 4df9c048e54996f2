/*
 * Plays the tongue act from the warning to the swallowed log. Strike marks an ant for six seconds,
 * then Shoot sends the tip to where the ant stood at that moment, waits, and pulls it back;
 * Withdraw resets everything. Each screen moves its own tongue, but the target's game decides
 * whether a log was caught: it sets `hitrock` in Meet and tells the room, and other games learn of
 * it through ForceHitRock. `rock` is the log met on this screen, and it moves once `hitrock` is
 * set.
 */
#include "coop/fighters/frog/frog_boss_tongue.h"

#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/animation.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/follow.h"
#include "state/account.h"
#include "state/coop.h"
#include "units/frog_tongue.h"

static const Behaviour known("FrogBossTongue", Behaviour::Adds<FrogBossTongue>);

namespace {

constexpr double aims = 6, feels = 0.5, holds = 1.5, digests = 4;  // seconds
constexpr float shoots = 20, pulls = 50;                           // map units a second
constexpr float tip = 0.8f, ant = 0.4f, arrives = 1, reach = 22;   // map units
constexpr std::string_view frogLog = "FrogLog";

/// Whether the player of this ant is still in the room.
bool IsHere(const Ref<Object>& prey) { return prey.SameLife() && prey->InScene(); }

Routine Lash(FrogBoss& frog, std::string id) {
    co_await frog.tongue->Strike(frog, std::move(id));
    co_await frog.Rest(4);
}

}  // namespace

void FrogBossTongue::Created() {
    arrow = owner.Need<Follow>("arrow");
    strands = owner.Need<FrogTongue>("");
}

Routine FrogBossTongue::Strike(FrogBoss& frog, std::string id) {
    const Ref<Object> prey = Coop3Manager::The()->AntOf(id);
    target = id;
    Sound::From(owner.Position(), "warning_frog");
    if (prey) arrow->SetTarget(*prey);
    arrow->owner.SetActive(true);
    // The frog turns after the ant for six seconds, and stops early if the ant dies or leaves.
    for (double since = 0; since < aims && IsHere(prey); since += Clock::Frame()) {
        frog.Face(prey->Position());
        co_await NextFrame();
    }
    arrow->owner.SetActive(false);
    // An ant that has come back to life meanwhile is far away.
    const bool reaches = IsHere(prey) && Distance(prey->Position(), frog.owner.Position()) < reach;
    // The position is handed over as a copy, so an ant that walks on after this moment can dodge
    // the tongue.
    if (reaches) co_await Shoot(frog, prey->Position());
    Withdraw();
}

Routine FrogBossTongue::Shoot(FrogBoss& frog, Vec2 goal) {
    frog.anim->SetFlag("spray", true);
    strands->out = true;
    Sound::From(owner.Position(), "tongue_frog");
    // At 20 units a second, a goal 21 units away is reached in about one second, as the tip stops
    // within one unit of it.
    while (Distance(owner.Position(), goal) >= arrives) {
        co_await NextFrame();
        owner.SetPosition(StepToward(owner.Position(), goal, shoots * Clock::Frame()));
        Meet(frog);
        if (rock) BringLog();
    }
    // BringLog is called in each of these frames because the report of the target's game may come
    // in during the two seconds of waiting.
    for (double since = 0; since < feels + holds; since += Clock::Frame()) {
        co_await NextFrame();
        BringLog();
    }
    const Vec2 mouth = frog.owner.Position();
    while (Distance(owner.Position(), mouth) >= arrives) {
        co_await NextFrame();
        owner.SetPosition(StepToward(owner.Position(), mouth, pulls * Clock::Frame()));
        BringLog();
    }
    strands->out = false;
    frog.anim->SetFlag("spray", false);
    // Swallow needs `rock`. BringLog has just run, with no wait since, so a set `hitrock` means
    // that there is a log.
    if (hitrock) Swallow(frog);
    co_await Seconds(digests);
}

/// Once it has met a log it harms nobody, as the log sticks to its tip.
void FrogBossTongue::Meet(FrogBoss& frog) {
    if (rock) return;
    for (const Collider* met : Physics::InCircle(owner.Position(), tip)) {
        if (met->owner.Tag() != frogLog) continue;
        Catch(met->owner);
        // Other games keep the log they met in `rock` but leave it lying until the target's game
        // reports the catch.
        if (target == Puntos.account.fbid) {
            hitrock = true;
            RoomLink::The()->Tell(RoomRecord::hitLog, 1);
        }
        return;
    }
    // The ant dies within 1.2 units of the tip: 0.8 for the tip and 0.4 for the ant.
    frog.Strike([this](Vec2 place) { return Distance(place, owner.Position()) < tip + ant; });
}

void FrogBossTongue::Catch(Object& log) {
    rock = log;
    logorigpos = log.Position();
    Sound::From(logorigpos, "stomp");
}

/// Ants can walk through the log meanwhile. If the tongue has met none on this screen, the nearest log is taken.
void FrogBossTongue::BringLog() {
    if (!hitrock) return;
    if (!rock) {
        const auto far = [this](const Object* log) { return SquaredDistance(log->Position(), owner.Position()); };
        const auto logs = Stage::WithTag(frogLog);
        Catch(**std::ranges::min_element(logs, {}, far));
    }
    // Without its collider the log can't block ants while it is dragged along. Withdraw turns it
    // on again.
    rock->Get<Collider>()->SetOn(false);
    rock->SetPosition(owner.Position());
}

/// Only the target's own game counts the damage of the log.
void FrogBossTongue::Swallow(FrogBoss& frog) {
    strands->Flash();
    rock->SetActive(false);
    if (target == Puntos.account.fbid) frog.GettingHit(Puntos.coop.froglogdmg);
    frog.BigHitAnim();
}

void FrogBossTongue::ForceHitRock(std::string_view whose) {
    // The target's own game has decided for itself in Meet, so its report is ignored there. So is
    // a report about somebody other than the current target.
    if (whose == target && whose != Puntos.account.fbid) hitrock = true;
}

// Runs at the normal end of Strike and also when the act is cut short, so it must work at any
// stage. Forgetting `rock` at the end makes a second call leave the log alone.
void FrogBossTongue::Withdraw() {
    arrow->owner.SetActive(false);
    strands->out = false;
    owner.SetLocalPosition({});
    if (rock) {
        rock->SetPosition(logorigpos);
        rock->Get<Collider>()->SetOn(true);
        rock->SetActive(true);
    }
    // This must come before `hitrock` and `target` are cleared, as both decide whether this game
    // has a report to take back.
    if (hitrock && target == Puntos.account.fbid) RoomLink::The()->Tell(RoomRecord::hitLog, 0);
    rock = nullptr;
    hitrock = false;
    target.clear();
}

constinit const FrogAct FrogAct::tongue{.code = Tongue,
                                        .play = Lash,
                                        .clear =
                                            [](FrogBoss& frog) {
                                                // If the act ends in the middle of Shoot, the line
                                                // that lowers this flag is not reached, so it is
                                                // lowered here too.
                                                frog.anim->SetFlag("spray", false);
                                                frog.tongue->Withdraw();
                                            },
                                        .aims = true};
