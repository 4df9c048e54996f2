#include "coop/framework/ready_check.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/boss_health.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_results.h"
#include "coop/framework/room_rules.h"
#include "economy/till.h"
#include "interface/colours.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "texts/lang.h"
#include "units/landmarks.h"

static const Behaviour known("ReadyCheck", Behaviour::Adds<ReadyCheck>);

namespace {

constexpr double asksAgain = 3;  // real seconds

/// Seconds that somebody gets who keeps the others waiting; 0: as many as he likes.
int Patience(int players, int waitedFor) {
    constexpr int crowd = 10, few = 3;
    const RoomRules& rules = RoomRules::Now();
    if (rules.full) return players == rules.full && waitedFor == 1 ? 10 : 0;
    if (!CoopRoom::The()->OfClan() && players >= crowd && waitedFor <= 2) return 10;
    return players >= few && waitedFor == 1 ? 30 : 0;
}

/// Whoever came in had all of it. Should something be short now, the rest is his.
void PayWhatIsThere(std::vector<Goods> price) {
    for (Goods& part : price) part.amount = std::min(part.amount, Puntos.*part.stock);
    Till::Pay(price);
}

void PayEntry() {
    if (RoomRules::Now().IsFree()) return;
    PayWhatIsThere(RoomRules::Now().entry());
    Puntos.pherobdaily = std::max(0, Puntos.pherobdaily - RoomRules::tokens);
    SaveData::SavePheroDailies();
    SaveData::SaveResForced(false);
}

/// Boosters were only reserved so far.
Routine PayBoosters() {
    co_await RealSeconds(Random::Between(3, 5));
    PayWhatIsThere({{&StockState::gems, std::exchange(Puntos.boostaccgems, 0)}});
    SaveData::SaveGems();
}

void ShowBoss(const char* name, int number) {
    Object* boss = Stage::FindAlsoInactive(name);
    if (!boss) return;
    boss->SetActive(true);
    boss->Need<BossHealth>("").Fill(Puntos.*RoomRules::Now().bosses[number].final);
}

/// Nobody else finds the way in.
void CloseRoom() {
    const CoopRoom& room = *CoopRoom::The();
    constexpr int fights = 99;
    if (room.OfClan()) {
        return (Database::Open(Puntos.cl1) / "Clans" / Puntos.clanname).At("Upds/Dung").Set(fights);
    }
    RoomRecord::open.Put(room.Record(), 0);
    room.Lobby().Remove();
}

}  // namespace

void ReadyCheck::Created() {
    owner.Need<Button>("rdybt").pressed = [this] { ClickRdy(); };
    owner.Need<Button>("publicbt").pressed = [this] {
        owner.Need("publicbt").SetActive(false);
        CoopRoom::The()->MakeItPublic();
    };
}

void ReadyCheck::Entered() {
    const CoopRoom& room = *CoopRoom::The();
    const bool isPrivate = !room.OfClan() && Puntos.coopbd == 0;
    owner.Need("publicbt").SetActive(room.Leads() && isPrivate);
    owner.Need("rdybt").SetActive(true);
    ShowDoor(false);
    RoomRecord::strength.At(room.Record()).OnValue(this, [](const Data& value) {
        const auto strength = RoomRecord::strength.read(value);
        const auto& [first, second] = RoomRules::Now().bosses;
        if (!strength || CoopRoom::The()->Leads()) return;
        Puntos.*first.final = strength->first;
        if (second.final) Puntos.*second.final = strength->second;
    });
}

void ReadyCheck::Leaving() {
    countdown.Stop();
    beginning.Stop();
    StopClock();
    if (fights) Music::Stop();
}

// --- Who is ready ---

void ReadyCheck::Came(RoomMate&) { LookAtDoor(); }
void ReadyCheck::Left(RoomMate& mate) { LookAtDoor(&mate); }

void ReadyCheck::Reported(RoomMate& mate, const Data& dyn) {
    mate.ready = RoomRecord::ready.In(dyn).value_or(mate.ready);
    if (mate.row) ShowMark(*mate.row, mate.ready);
    LookAtDoor();
}

void ReadyCheck::ClickRdy() {
    if (ready || fights || !CoopRoom::The()->IsIn()) return;
    ready = true;
    Sound::Play("ready");
    countdown.Stop();
    ShowOwnMark();
    RoomRecord::ready.Put(CoopRoom::The()->Record(), 1, Puntos.fbid);
    LookAtDoor();
}

void ReadyCheck::ShowOwnMark() const {
    owner.Need("rdybt").SetActive(false);
    owner.Need("idletx").SetActive(false);
    ShowMark(*RoomMates::The()->owner.Get<List>()->Entries().front(), ready);
}

/// In the fight the share of the damage stands in its place.
void ReadyCheck::ShowMark(const Object& row, bool isReady) const { row.Need("rdy").SetActive(isReady && !fights); }

/// Whenever somebody comes, goes or says that he is ready. Who is about to go does not count.
void ReadyCheck::LookAtDoor(const RoomMate* gone) {
    if (fights) return;
    int players = 1, waitedFor = !ready;
    for (const auto& mate : RoomMates::The()->All()) {
        if (mate.get() == gone) continue;
        ++players;
        waitedFor += !mate->ready;
    }
    const int full = RoomRules::Now().full;
    ShowDoor(waitedFor == 0 && (!full || players == full));
    if (ready || countdown.Running() || CoopRoom::The()->Leads()) return;
    if (const int seconds = Patience(players, waitedFor)) countdown = Start(RdyIdle(seconds));
}

Routine ReadyCheck::RdyIdle(int seconds) {
    owner.Need("idletx").SetActive(true);
    for (; seconds > 0; --seconds) {
        owner.Need<Label>("idletx").SetText(std::to_string(seconds));
        co_await RealSeconds(1);
    }
    CoopRoom::The()->Return();
}

// --- Doors ---

void ReadyCheck::ShowDoor(bool open) {
    ShowScenery("doornext", open);
    ShowScenery("blockdoor", !open);
}

void ReadyCheck::ShowSecondDoor(bool open) {
    ShowScenery("doornextQ", open);
    ShowScenery("blockdoorQ", !open);
}

// --- The fight begins ---

void ReadyCheck::EnterTerKingNew() {
    if (!CoopRoom::The()->Leads() || fights || beginning.Running()) return;
    beginning = Start(BeginOnceOnline());
}

/// No way leads back from the boss's hall, so it asks until there is an answer.
Routine ReadyCheck::BeginOnceOnline() {
    for (;;) {
        const int players = RoomMates::The()->Players(), full = RoomRules::Now().full;
        const bool enough = full ? players == full : CoopRoom::The()->OfClan() || players <= Puntos.lobbylimit;
        if (enough) {
            const bool online = co_await SaveData::TestNew3();
            if (online) break;
        }
        co_await RealSeconds(asksAgain);
    }
    BeginAsLeader();
}

void ReadyCheck::BeginAsLeader() {
    const DataNode& record = CoopRoom::The()->Record();
    const RoomRules& rules = RoomRules::Now();
    const auto& [first, second] = rules.bosses;
    rules.Strengthen(RoomMates::The()->Players());
    Begin();
    CloseRoom();
    // In this order: who reads the mark knows how strong the bosses are.
    if (rules.forClan) {
        RoomRecord::strength.Put(record, {Puntos.*first.final, second.final ? Puntos.*second.final : 0});
    }
    RoomRecord::hits.Put(record, -1, Puntos.fbid);
    if (const Object* boss = Stage::Find("boss"); boss && second.final) {
        RoomRecord::bossPlace.Put(record, boss->Position());  // alone, a boss goes from one waypoint to the next
    }
    RoomRecord::move.Put(record, {});
}

void ReadyCheck::BeginAsFollower() {
    if (!fights) Begin();
}

void ReadyCheck::Begin() {
    const RoomRules& rules = RoomRules::Now();
    fights = true;
    countdown.Stop();
    ShowOwnMark();
    for (const auto& mate : RoomMates::The()->All()) ShowMark(*mate->row, mate->ready);
    ShowDoor(true);
    ShowBoss("boss", 0);
    PayEntry();
    if (Puntos.boostaccgems > 0 && rules.Counts()) Start(PayBoosters());
    Music::Play(rules.music);
    for (const char* gone : {"lobbyplate", "publicbt"}) owner.Need(gone).SetActive(false);
    owner.Need("clockplate").SetActive(true);
    timer = Puntos.*rules.seconds;
    clockRuns = true;
    ShowTime();
}

void ReadyCheck::EnterTerQueenRoom() {
    if (!CoopRoom::The()->Leads() || second) return;
    const DataNode& record = CoopRoom::The()->Record();
    RoomRecord::secondHits.Put(record, -1, Puntos.fbid);
    RoomRecord::secondMove.Put(record, {});
    ShowSecondBoss();
}

void ReadyCheck::ShowSecondBoss() {
    if (!std::exchange(second, true)) ShowBoss("secondboss", 1);
}

// --- The clock ---

void ReadyCheck::Frame() {
    if (!clockRuns) return;
    timer = std::max(0.0, timer - Clock::Frame());
    ShowTime();
    if (timer == 0) TimeIsUp();
}

/// It begins with the full time and ends with 0:00.
void ReadyCheck::ShowTime() const {
    constexpr int soon = 30;
    const int left = static_cast<int>(std::ceil(timer));
    auto& label = owner.Need<Label>("clockplate/timeleft");
    label.SetText(Join({Lang.timeleft, fmt::format("{}:{:02}", left / 60, left % 60)}));
    if (left <= soon) label.colour = alarmColour;
}

/// On everybody's own clock; the leader's line is for those whose clock is slow.
void ReadyCheck::TimeIsUp() {
    StopClock();
    const CoopRoom& room = *CoopRoom::The();
    if (room.Leads()) RoomRecord::chat.Put(room.Record(), {.kind = RoomLine::Ended, .code = RoomLine::TimeIsUp});
    RoomResults::The()->ShowResult(RoomResults::TimeIsUp);
}
