#include "coop/fighters/frog/frog_boss.h"

#include <cmath>

#include <spdlog/spdlog.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/frog_boss_tongue.h"
#include "coop/fighters/frog/frog_looks.h"
#include "coop/fighters/frog/frog_puddles.h"
#include "coop/fighters/frog/frog_shield.h"
#include "coop/fighters/frog/smoke_balls.h"
#include "coop/framework/room_link.h"
#include "homemap/follow_player.h"
#include "persistence/online.h"
#include "platform/picture/animation.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/raid.h"
#include "units/arena.h"
#include "units/landmarks.h"
#include "units/steering.h"

static const Behaviour known("FrogBoss", Behaviour::Adds<FrogBoss>);

namespace {

constexpr float turns = 18;             // degrees a second, while it waits
constexpr float wayOfCannons = -45.4f;  // from the first arena down to the second

}  // namespace

void FrogBoss::Created() {
    fighter = owner.Need<Fighter>("");
    picture = owner.Need("picture");
    anim = picture->Need<Animator>("");
    skin = picture->Need<FrogLooks>("");
    health = owner.Need<BossHealth>("");
    shield = owner.Need<FrogShield>("");
    puddles = owner.Need<FrogPuddles>("");
    smoke = owner.Need<SmokeBalls>("");
    tongue = owner.Need<FrogBossTongue>("tongue");
}

void FrogBoss::Enabled() {
    health->immortal = true;
    FollowPlayer::KeepInSight(owner);
}

/// From the beginning of the fight it turns the same way on all screens.
void FrogBoss::Frame() {
    if (fighter->dead) return;
    const bool hurt = health->IsHurt() || shield->IsHurt();
    if (hurt && !attacks.Running() && RoomLink::The()->Leads()) attacks = Start(Attacks());
    anim->SetFlag("walking", !busy && progress >= Progress::SecondArena);
    if (!busy) owner.SetTurn(owner.Turn() + turns * Clock::Frame());
}

void FrogBoss::Face(Vec2 place) {
    constexpr float agility = 4;
    const float turn = TurnOf(place - owner.Position());
    owner.SetTurn(LerpTurn(owner.Turn(), turn, agility * Clock::Frame()));
}

void FrogBoss::Strike(const std::function<bool(Vec2 place)>& reaches) {
    const Steering* player = Steering::The();
    if (!player || !reaches(player->owner.Position())) return;
    Fighter::Of(player->owner)->HitBy({.way = Weapon::Area, .by = fighter.Get()});
}

// --- Choosing acts ---

/// The time until the next choice also runs during an act. If that isn't over by then, no new one is chosen; if the
/// frog is already resting from it, the new act ends the rest.
Routine FrogBoss::Attacks() {
    constexpr double looks = 0.5, first = 10;
    for (bool begun = false;;) {
        co_await RealSeconds(looks);
        if (course.Running() && !busy) continue;
        co_await RealSeconds(std::exchange(begun, true) ? UntilNext() : first);
        // While offline, it would play alone, and later the others would be sent everything that they have missed. But
        // the connection may only be slow.
        if (Online::IsOffline()) {
            Answer<void> answered;
            Online::WhenAnswered([answered] { answered.Give(); });
            co_await answered;
        }
        if (busy) continue;
        const int next = Choose();
        Attack(next, FrogAct::Of(next)->draw());
    }
}

double FrogBoss::UntilNext() const {
    if (progress < Progress::SecondArena) return 18;
    return progress < Progress::Smoke ? 12 : 6;
}

int FrogBoss::Percent() const {
    return static_cast<int>(
        std::nearbyint(100 * static_cast<float>(health->Left()) / static_cast<float>(health->Full())));
}

int FrogBoss::Choose() {
    constexpr int often = 3;
    const int left = Percent();
    const auto oneInThree = [] { return Random::Whole(0, 3) == 0; };
    if (progress >= Progress::SecondArena) {
        const bool last = progress >= Progress::Smoke;
        if (left <= 25 && !last) return FrogAct::Smoke;
        if (tonguetelecounter < often && (last || oneInThree())) return ++tonguetelecounter, FrogAct::Sweep;
        return Random::Whole(FrogAct::Spreads, FrogAct::Croaks + 1);
    }
    if (left <= 75 && progress < Progress::Leaves) return FrogAct::Leaves;
    if (left <= 53 && progress < Progress::Flies) return FrogAct::Flies;
    if (left <= 51 && progress == Progress::Flies) return FrogAct::Moves;
    const bool aims = left <= 97 && (progress >= Progress::Leaves || oneInThree());
    if (tonguemechcounter < often && aims) return ++tonguemechcounter, FrogAct::Tongue;
    return Random::Whole(FrogAct::Spreads, FrogAct::Spins + 1);
}

bool FrogBoss::Attack(int code, std::string_view variant) {
    const FrogAct* next = FrogAct::Of(code);
    if (!next || fighter->dead || !next->knows(variant)) return false;
    RoomLink::The()->SendKingAtk(code, variant);
    return true;
}

// --- What it does ---

void FrogBoss::GetAtk(int code, std::string_view variant, double lateBy) {
    const FrogAct* next = FrogAct::Of(code);
    if (!owner.InScene() || fighter->dead) return;
    if (!next || !next->knows(variant)) return spdlog::warn("The great frog cannot do {} {}", code, variant);
    if (next->inSecondArena) EnterSecondArena();
    // Attacks that began while the connection was broken are skipped: played late, they could kill this player with a
    // blow that nobody else sees. Tasks for all players together are joined late.
    if (lateBy > 0 && !next->Together()) return;
    if (next->beside) return void(Start(next->play(*this, std::string(variant))));
    EndAct();
    act = next;
    busy = true;
    late = lateBy;
    began = Clock::Real() - late;
    if (code == FrogAct::Leaves) Reach(Progress::Leaves);
    if (code == FrogAct::Flies) Reach(Progress::Flies);
    if (code == FrogAct::Smoke) Reach(Progress::Smoke);
    course = Start(ToTheEnd(*next, std::string(variant)));
}

Routine FrogBoss::ToTheEnd(const FrogAct& next, std::string variant) {
    co_await next.play(*this, std::move(variant));
    EndAct();
}

double FrogBoss::Since() const { return Clock::Real() - began; }

Routine FrogBoss::Until(double second) const { co_await RealSeconds(std::max(second - Since(), 0.0)); }

Routine FrogBoss::Rest(double seconds) {
    busy = false;
    co_await RealSeconds(seconds);
}

void FrogBoss::EndAct() {
    course.Stop();
    busy = false;
    if (const FrogAct* last = std::exchange(act, nullptr)) last->clear(*this);
}

void FrogBoss::Reach(Progress next) {
    progress = std::max(progress, next);
    if (progress == Progress::Mortal) health->immortal = false;
}

void FrogBoss::EnterSecondArena() {
    if (progress >= Progress::SecondArena) return;
    Reach(Progress::SecondArena);
    owner.SetPosition(Landmark("phase2spawnpoint"));
    owner.SetTurn(0);
    owner.SetLocalScale({0.9f, 0.9f});
    FollowPlayer::KeepInSight(owner, 12);  // some cannons stand far away here
    skin->GoAfloat();
    Stage::Find("canns")->SetPosition({0, wayOfCannons});
    ShowScenery("rockbarrier", false);
    ShowScenery("doornext2", true);
    // From now on the first door leads there too.
    if (Object* door = Stage::Find("doornext")) door->SetName("doornext2");
    puddles->Begin();
}

// --- What is done to it ---

void FrogBoss::GettingHit(int damage) { health->GettingHit(damage); }

void FrogBoss::GettingBall() { shield->Share() < 0.5f ? BigHitAnim() : skin->Ring(); }

void FrogBoss::BigHitAnim() {
    if (shaking.Running() || health->Dead()) return;
    Sound::From(owner.Position(), "strike_frog");
    shaking = Start(Shake());
}

Routine FrogBoss::Shake() {
    constexpr float far = 0.2f;
    for (int step = 0; step < 5; ++step) {
        picture->SetPosition(owner.Position() + Vec2{step % 2 ? 0 : far, 0});
        co_await RealSeconds(0.05);
    }
    picture->SetLocalPosition({});
}

/// Spit only wears down the shield. Only cannons and logs cost hit points.
void FrogBoss::Struck(Fighter* by) {
    if (shield->Share() > 0) skin->Ring();
    const int dealt = fighter->hitpoints - std::exchange(fighter->currenthitpoints, fighter->hitpoints);
    if (by && &by->What() == &Kind::Player) shield->GettingShot(dealt);
}

void FrogBoss::Stop() {
    attacks.Stop();
    puddles->Stop();
    EndAct();
}
