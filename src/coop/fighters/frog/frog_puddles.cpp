#include "coop/fighters/frog/frog_puddles.h"

#include <cmath>

#include "coop/fighters/frog/coop_poison_puddle.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/floors.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "persistence/online.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/widgets/follow.h"
#include "units/landmarks.h"
#include "units/steering.h"

static const Behaviour known("FrogPuddles", Behaviour::Adds<FrogPuddles>);

namespace {

constexpr double marked = 5;  // real seconds

/// Moves a puddle further inside if it would lie where players come in: they would have no chance.
Vec2 OffTheDoorstep(Vec2 place) {
    constexpr float below = 2, clear = 3.2f;
    const Vec2 step = Landmark("roomspawnpointQ") - Vec2{0, below}, away = place - step;
    const Vec2 inside{-std::abs(away.x) - 0.1f, -std::abs(away.y)};
    return away.Length() < clear ? step + inside.Unit() * clear : place;
}

bool Last() { return FrogBoss::The()->Reached() >= FrogBoss::Progress::Smoke; }

}  // namespace

void FrogPuddles::Created() { icon = owner.Need<Follow>("poisonicon"); }

// --- Who gets one ---

void FrogPuddles::Begin() {
    if (!RoomLink::The()->Leads()) return;
    Start(DeathPuddle());
    Start(DeathPuddleSmall());
}

void FrogPuddles::Stop() {
    StopRoutines();
    icon->owner.SetActive(false);
}

/// While offline, the leader alone would see new puddles.
bool FrogPuddles::Pauses() const {
    const FrogBoss& frog = *FrogBoss::The();
    return frog.Doing(FrogAct::Sweep) || frog.Doing(FrogAct::Smoke) || Online::IsOffline();
}

Routine FrogPuddles::DeathPuddle() {
    for (;;) {
        co_await RealSeconds(Last() ? Random::Whole(6, 10) : Random::Whole(13, 20));
        if (!Pauses()) FrogBoss::The()->Attack(FrogAct::DeathPuddle, "0");
    }
}

Routine FrogPuddles::DeathPuddleSmall() {
    constexpr float apart = 3;  // from the frog
    for (;;) {
        co_await RealSeconds(Last() ? 3 : Random::Whole(5, 8));
        if (Pauses()) continue;
        Vec2 place = owner.Position();
        while (Distance(place, owner.Position()) < apart) {
            place = {static_cast<float>(Random::Whole(8, 40)), static_cast<float>(Random::Whole(-33, -15))};
        }
        RoomLink::The()->Tell(RoomRecord::puddle, {place, false});
    }
}

void FrogPuddles::GetDeathPuddle(std::string_view id) {
    Object* ant = Coop3Manager::The()->AntOf(id);
    if (!ant) return;
    ++marks;
    Start(Mark(ant));
}

/// All screens show who is marked. Only the marked player's own game knows where their ant is, and reports it.
Routine FrogPuddles::Mark(Ref<Object> ant) {
    Sound::From(ant->Position(), "warning_frog");
    icon->SetTarget(*ant);
    icon->owner.SetActive(true);
    for (double since = 0; since < marked && ant.SameLife(); since += Clock::RealFrame()) co_await NextFrame();
    icon->owner.SetActive(false);
    const Steering* player = Steering::The();
    if (player && ant == &player->owner) RoomLink::The()->Tell(RoomRecord::puddle, {ant->Position(), true});
}

// --- The puddles ---

/// For each mark only one large puddle counts, since any player can write one into the room's record.
void FrogPuddles::SpawnPoisonPuddle(Vec2 place, bool large) {
    if (large && marks < 1) return;
    if (large) --marks;
    if (!IsInHall(place)) return;  // where ants come back to life, they would die again and again
    Object* puddle = Pool::Take(large ? "poisonpuddle" : "poisonpuddlesmall");
    puddle->SetPosition(OffTheDoorstep(place));
    puddle->SetActive(true);
    large ? puddle->Get<CoopPoisonPuddle>()->Lie(1, 120) : puddle->Get<CoopPoisonPuddle>()->Lie(2, 20);
}

constinit const FrogAct FrogAct::deathPuddle{.code = DeathPuddle,
                                             .play = [](FrogBoss& frog, std::string id) -> Routine {
                                                 frog.puddles->GetDeathPuddle(id);
                                                 co_return;
                                             },
                                             .aims = true,
                                             .beside = true,
                                             .inSecondArena = true};
