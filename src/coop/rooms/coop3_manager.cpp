#include "coop/rooms/coop3_manager.h"

#include <spdlog/spdlog.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/frog_boss_color.h"
#include "coop/fighters/frog/frog_boss_tongue.h"
#include "coop/fighters/frog/frog_puddles.h"
#include "coop/fighters/frog/frog_shield.h"
#include "coop/fighters/frog/smoke_balls.h"
#include "coop/fighters/frog_devices.h"
#include "coop/fighters/gunner.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/shared_room.h"
#include "coop/rooms/frog_lives.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/statistics.h"
#include "units/steering.h"

static const Behaviour known("Coop3Manager", Behaviour::Adds<Coop3Manager>);

namespace {

const DataNode& Record() { return SharedRoom::The()->Record(); }

/// Takes over the new value. True if it differs from the one known before.
template <class Value>
bool Change(Value& known, const std::optional<Value>& now) {
    return now && std::exchange(known, *now) != *now;
}

}  // namespace

// --- Who fights ---

void Coop3Manager::Entered() {
    if (!SharedRoom::The()->Watches()) Introduce();
    HearFrog();
}

void Coop3Manager::Introduce() {
    Puntos.coop.lives = Puntos.coop.froglives;
    hunters.insert(hunters.begin(), {.id = Puntos.account.fbid, .lives = Puntos.coop.lives});
    Steering::The()->owner.Add<FrogDevices>();
    Steering::The()->owner.Add<Gunner>();
    const SharedRoom& room = *SharedRoom::The();
    room.Tell(RoomRecord::cannon, {});
    room.Tell(RoomRecord::leaf, 0);
    room.Tell(RoomRecord::shade, {});
    room.Tell(RoomRecord::ball, 0);
    room.Tell(RoomRecord::hitLog, 0);
    SendLives();
}

void Coop3Manager::HearFrog() {
    // After a broken connection, the last value may come again.
    const auto listen = [this](const auto& key, auto hear) {
        key.At(Record()).OnValue(this, [&key, hear, last = Data()](const Data& value) mutable {
            const auto told = key.read(value);
            if (!told || value == last || !SharedRoom::The()->IsIn()) return;
            last = value;
            FightCourse::The()->Begin();  // any news of the frog means that the fight is on
            hear(*told);
        });
    };
    listen(RoomRecord::frogMove, [this](const FrogMove& move) {
        if (SharedRoom::The()->Leads()) return;
        if (SharedRoom::The()->Watches()) FightCourse::The()->SetClock(move.seconds);
        Play(move);
    });
    listen(RoomRecord::shield, [](const ShieldLeft& shield) {
        if (!SharedRoom::The()->Leads()) FrogBoss::The()->shield->GetShieldNoLead(shield.left);
    });
    listen(RoomRecord::puddle,
           [](const PuddleReport& puddle) { FrogBoss::The()->puddles->SpawnPoisonPuddle(puddle.place, puddle.large); });
    Record().At("King/sh").OnValue(this, [this](const Data& hits) {
        if (SharedRoom::The()->IsIn()) GetEnemyShield(hits);
    });
}

void Coop3Manager::Frame() { cutOff = cutOff || Online::IsOffline(); }

void Coop3Manager::Came(RoomMate& mate) {
    hunters.push_back({.id = mate.id, .lives = Puntos.coop.froglives});
    if (const int dealt = told[mate.id].shield) FrogShield::ShowDealt(*mate.row, dealt);
}

void Coop3Manager::Left(RoomMate& mate) {
    std::erase_if(hunters, [&](const FrogHunter& hunter) { return hunter.id == mate.id; });
    ShowTaken();
    CheckIfAllAreDead();
}

/// Counts the player's runs; those for practice have a counter of their own.
void Coop3Manager::Began() {
    if (SharedRoom::The()->Watches() || Puntos.coop.frogtestmode) return;
    ++(Puntos.coop.frogpractice ? Puntos.coop.frogpracticecounter : Puntos.statistics.frogattempts);
    Outbox::Save(Writer::Frog);
}

FrogHunter* Coop3Manager::Hunter(std::string_view id) {
    const auto found =
        std::ranges::find(hunters, id, [](const FrogHunter& each) -> std::string_view { return each.id; });
    return found == hunters.end() ? nullptr : &*found;
}
const FrogHunter* Coop3Manager::Find(std::string_view id) const { return const_cast<Coop3Manager*>(this)->Hunter(id); }

Object* Coop3Manager::AntOf(std::string_view id) const {
    if (id == Puntos.account.fbid) return Steering::The() ? &Steering::The()->owner : nullptr;
    const RoomMate* mate = RoomMates::The()->Find(id);
    return mate && mate->ant ? &mate->ant->owner : nullptr;
}

void Coop3Manager::SendLives() {
    if (!SharedRoom::The()->IsIn()) return;
    Hunter(Puntos.account.fbid)->lives = Puntos.coop.lives;
    FrogLives::ShowLives(*RoomMates::The()->OwnRow(), Puntos.coop.lives);
    SharedRoom::The()->Tell(RoomRecord::lives, Puntos.coop.lives);
    CheckIfAllAreDead();
}

void Coop3Manager::CheckIfAllAreDead() {
    if (!SharedRoom::The()->Leads() || ending.Running() || !FrogChecks::AllAreDead(hunters)) return;
    ending = Start(EndUnlessRevived());
}

/// A friend with a slow connection may have paid for a revival before hearing that all others are dead. And while this
/// game is offline, it can't know.
Routine Coop3Manager::EndUnlessRevived() {
    constexpr double longest = 4;  // real seconds until a friend has heard of a death, and this game of a revival
    const auto asked = RoomRecord::lead.At(Record()).Read();
    co_await asked;
    co_await RealSeconds(longest);
    if (FrogChecks::AllAreDead(hunters)) EndRun(RoomLine::Failed);
}

// --- What friends report ---

/// Every step of a friend's ant sends all of `dyn` again, so most of it is no news.
void Coop3Manager::Reported(RoomMate& mate, const Data& dyn) {
    FrogHunter& hunter = *Hunter(mate.id);
    Told& last = told[mate.id];
    const bool knownBefore = last.place.has_value();
    const auto read = [&](const auto& key) {
        const auto value = key.In(dyn);
        const bool odd = !value && dyn[key.path.substr(key.path.rfind('/') + 1)].Exists();
        if (odd && !std::exchange(last.odd, true))
            spdlog::warn("{} sent an impossible report: {}", mate.id, dyn.Json());
        return value;
    };
    if (const auto lives = read(RoomRecord::lives)) hunter.lives = *lives;
    FrogLives::ShowLives(*mate.row, hunter.lives);
    CheckIfAllAreDead();
    if (const auto cannon = read(RoomRecord::cannon)) hunter.cannon = cannon->holds ? cannon->cannon : 0;
    ShowTaken();
    if (Change(last.leaf, read(RoomRecord::leaf)) && FrogBoss::The()->Doing(FrogAct::Leaves)) {
        hunter.result = last.leaf;
    }
    if (const auto shade = read(RoomRecord::shade); shade && shade->frog != last.shade.frog) {
        last.shade = *shade;
        Meets(*shade, mate.id);
    }
    if (Change(last.ball, read(RoomRecord::ball)) && last.ball) Stops(last.ball, mate.id);
    if (Change(last.hitLog, read(RoomRecord::hitLog)) && last.hitLog && FrogBoss::The()->Doing(FrogAct::Tongue)) {
        FrogBoss::The()->tongue->ForceHitRock(mate.id);
    }
    const auto place = read(RoomRecord::place);
    const bool fires = place && place->code >= AntReport::FiresCannon && last.place != place;
    if (fires && knownBefore) CoopCannon::Of(place->code - AntReport::FiresCannon + 1).FireOthers();
    if (place) last.place = place;
}

/// A cannon charges while a player holds it. A player who leaves the room lets go of it.
void Coop3Manager::ShowTaken() const {
    for (int cannon = 1; cannon <= CoopCannon::amount; ++cannon) {
        CoopCannon::Of(cannon).Charge(std::ranges::count(hunters, cannon, &FrogHunter::cannon) > 0);
    }
}

bool Coop3Manager::IsTaken(int cannon) const {
    return std::ranges::any_of(
        hunters, [&](const FrogHunter& hunter) { return hunter.cannon == cannon && hunter.id != Puntos.account.fbid; });
}

/// The player's fly is gone in any case; the small frog leaves only with a fly of its shade.
void Coop3Manager::Meets(const ShadeReport& shade, std::string_view id) {
    if (shade.frog < 1) return;
    const size_t frog = static_cast<size_t>(shade.frog) - 1;
    if (shade.matches && matched[frog]) return;
    if (shade.matches) matched.set(frog);
    if (id != Puntos.account.fbid) FrogBossColor::Of(shade.frog).ShowFlashOthers(shade.matches, AntOf(id));
}

void Coop3Manager::Stops(int ball, std::string_view id) {
    if (!SmokeBalls::Exists(ball)) return spdlog::warn("{} reported a ball that does not exist: {}", id, ball);
    if (FrogBoss::The()->Reached() < FrogBoss::Progress::Smoke) return;
    Hunter(id)->result = ball;
    FrogBoss::The()->smoke->M3CollidewithSmoke(ball, AntOf(id));
}

// --- What the player's ant reports ---

void Coop3Manager::SendPlayerCannon(int cannon, bool holds) {
    Hunter(Puntos.account.fbid)->cannon = holds ? cannon : 0;
    ShowTaken();
    SharedRoom::The()->Tell(RoomRecord::cannon, {cannon, holds});
}

/// Counted and reported as soon as the fly touches the frog: a moment later the time may be over.
void Coop3Manager::SendPlayerM2color(int frog, bool matches) {
    Meets({frog, matches}, Puntos.account.fbid);
    SharedRoom::The()->Tell(RoomRecord::shade, {frog, matches});
}

void Coop3Manager::SendPlayerM3poison(int ball) {
    SharedRoom::The()->Tell(RoomRecord::ball, ball);
    Stops(ball, Puntos.account.fbid);
}

// --- The frog's moves ---

void Coop3Manager::SendKingAtk(int attack, std::string_view variant) {
    const FrogAct* act = FrogAct::Of(attack);
    if (!act) return;
    FrogMove move{attack, std::string(variant), FightCourse::The()->SecondsLeft()};
    if (act->aims && !Find(variant)) {
        const FrogHunter* target = FrogChecks::GetRandomPlayer(hunters);
        move.variant = target ? target->id : "null";
    }
    SharedRoom::The()->Tell(RoomRecord::frogMove, move);
    Play(move);
}

void Coop3Manager::Play(const FrogMove& move) {
    const FrogAct* act = FrogAct::Of(move.attack);
    if (act && act->Together()) ResetPlsToTarget();
    FrogBoss::The()->GetAtk(move.attack, move.variant, FightCourse::The()->LateBy(move.seconds));
}

void Coop3Manager::ResetPlsToTarget() {
    for (FrogHunter& hunter : hunters) hunter.result = 0;
    cutOff = false;
}

// --- Its shield ---

void Coop3Manager::SendKingShieldHp(int amount, int total) const {
    FrogShield::ShowDealt(*RoomMates::The()->OwnRow(), total);
    SharedRoom::The()->Tell(RoomRecord::shieldHits, {.amount = amount, .total = total});
}

/// Each report comes with everybody's last ones again: only what a player's total has grown by is new. The leader's
/// game alone takes it off the shield.
void Coop3Manager::GetEnemyShield(const Data& hits) {
    for (const auto& [id, value] : hits.Children()) {
        const auto hit = RoomRecord::shieldHits.read(value);
        if (!hit || hit->amount < 1) continue;
        FightCourse::The()->Begin();
        const int before = std::exchange(told[id].shield, std::max(told[id].shield, hit->total));
        if (const RoomMate* mate = RoomMates::The()->Find(id)) FrogShield::ShowDealt(*mate->row, hit->total);
        if (SharedRoom::The()->Leads() && hit->total > before) FrogBoss::The()->shield->GetShield(hit->total - before);
    }
}

// --- Cannons ---

void Coop3Manager::HideShowCannons(bool shown) const {
    for (int cannon = 1; cannon <= CoopCannon::amount; ++cannon) CoopCannon::Of(cannon).Show(shown);
}

bool Coop3Manager::Canshoot() { return FrogBoss::The()->owner.InScene(); }

// --- Judging what all do together ---

bool Coop3Manager::CheckIfIDiedMecha1(int leaf) const {
    return FrogChecks::CheckIfIDiedMecha1(hunters, Puntos.account.fbid, leaf);
}

void Coop3Manager::CheckIfMecha2IsSuccess() {
    const auto fails = [this] {
        const int left = static_cast<int>(matched.size() - matched.count());
        spdlog::info("fails: {}", left);
        return !FrogChecks::CheckIfMecha2IsSuccess(left);
    };
    Start(JudgeAsLeader(RoomLine::Failed, fails));
}

void Coop3Manager::CheckIfMecha3IsSuccess() {
    const auto fails = [this] { return !FrogChecks::CheckIfMecha3IsSuccess(hunters); };
    Start(JudgeAsLeader(RoomLine::Poisoned, fails));
}

/// Friends with a slow connection see a task begin and end later, and get a little time for that. It can't be longer:
/// soon after the smoke the frog is mortal on all screens.
Routine Coop3Manager::JudgeAsLeader(int why, std::function<bool()> fails) {
    constexpr double later = 2;  // real seconds
    if (!SharedRoom::The()->Leads() || !fails()) co_return;
    co_await RealSeconds(later);
    co_await Judge(why, fails);
}

/// On a slow connection, the friends' last reports are known only once the server has answered. A client that was
/// offline has played alone and must not fail everybody: the reports that it misses may only be late, and a friend may
/// already have stopped the ball that was one too many for its ant.
Routine Coop3Manager::Judge(int why, std::function<bool()> fails) {
    if (cutOff) co_return;
    const auto asked = RoomRecord::lead.At(Record()).Read();
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const Reading answered = co_await asked;
    if (answered && !cutOff && fails()) EndRun(why);
}

/// Once the frog is dead, the run can't fail any more, even if the last ant dies before the win is announced.
void Coop3Manager::EndRun(int why) {
    if (!SharedRoom::The()->IsIn() || BossHealth::Of(1)->Dead()) return;
    RoomRecord::chat.Put(Record(), {.kind = RoomLine::Ended, .code = why});
}
