#include "coop/framework/ready_check.h"

#include "clans/clan_places.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/floors.h"
#include "coop/framework/presence.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_results.h"
#include "coop/framework/room_rules.h"
#include "economy/till.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "server/clan_texts.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/raid.h"
#include "state/stocks.h"

static const Behaviour known("ReadyCheck", Behaviour::Adds<ReadyCheck>);

namespace {

constexpr double looksAgain = 3;  // real seconds

/// Seconds that a player who keeps the others waiting has left to get ready; 0: no limit.
int Patience(int players, int waitedFor) {
    constexpr int crowd = 10, few = 3;
    const RoomRules& rules = RoomRules::Now();
    if (waitedFor > 0 && ReadyCheck::The()->Begins()) return 10;  // the leader can't go back, and nobody else can come
    if (rules.full) return players == CoopRoom::The()->Places() && waitedFor == 1 ? 10 : 0;
    if (!CoopRoom::The()->OfClan() && players >= crowd && waitedFor <= 2) return 10;
    return players >= few && waitedFor == 1 ? 30 : 0;
}

bool EnoughAreHere() {
    const CoopRoom& room = *CoopRoom::The();
    const int players = RoomMates::The()->Players(), places = room.Places();
    return room.Rules().full ? players == places : room.OfClan() || players <= places;
}

/// Somebody may have come while the leader went through the door.
bool AllAreReady() {
    return EnoughAreHere() &&
           std::ranges::all_of(RoomMates::The()->All(), [](const auto& mate) { return mate->ready; });
}

std::vector<Goods> Entry() {
    if (RoomRules::Now().IsFree()) return {};
    std::vector<Goods> price = RoomRules::Now().entry();
    price.push_back({&Puntos.raid.pherobdaily, RoomRules::tokens});
    return price;
}

/// Nobody else can enter, unless somebody leaves whom the fight needs.
void CloseRoom() {
    const CoopRoom& room = *CoopRoom::The();
    room.OfClan() ? (ClanPlaces::Clan() / "Upds" / "Dung").Set(ClanRecords::fights) : room.UpdateLobby();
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
    const bool isPrivate = !room.OfClan() && Puntos.coop.coopbd == 0;
    owner.Need("publicbt").SetActive(room.Leads() && isPrivate);
    owner.Need("rdybt").SetActive(true);
}

void ReadyCheck::Leaving() {
    countdown.Stop();
    beginning.Stop();
}

// --- Who is ready ---

void ReadyCheck::ClickRdy() {
    if (ready || FightCourse::The()->Fights() || !CoopRoom::The()->IsIn()) return;
    ready = true;
    Sound::Play("ready");
    ShowOwnMark();
    CoopRoom::The()->Tell(RoomRecord::ready, 1);
    FightCourse::The()->LookAtDoor();
    LookWhoWaits();
}

void ReadyCheck::ShowOwnMark() const {
    owner.Need("rdybt").SetActive(false);
    owner.Need("idletx").SetActive(false);
    FightCourse::The()->ShowMark(*RoomMates::The()->OwnRow(), ready);
}

/// A newcomer gets only the ant's last report, which needn't be the one of its step through the door. So its place
/// counts.
void ReadyCheck::Reported(RoomMate& mate, const Data& dyn) {
    const auto ant = RoomRecord::place.In(dyn);
    if (mate.leads && ant && IsInHall(ant->place)) LeaderIsThrough();
    LookWhoWaits();
}

/// Late players have less time from now on, also those whose countdown runs already.
void ReadyCheck::LeaderIsThrough() {
    if (!std::exchange(leaderIsThrough, true)) countdown.Stop();
}

/// A countdown goes on when somebody else comes who isn't ready either. It ends when too few are left.
void ReadyCheck::LookWhoWaits() {
    const FightCourse& course = *FightCourse::The();
    if (course.Fights()) return;
    const bool leads = CoopRoom::The()->Leads();
    const int players = RoomMates::The()->Players(), seconds = Patience(players, course.WaitedFor());
    const bool anybodyMustHurry = Patience(players, 1) > 0;
    if ((ready && !leads) || !anybodyMustHurry) {
        countdown.Stop();
    } else if (seconds && !countdown.Running()) {
        countdown = Start(leads ? SendLateOnesAway() : RdyIdle(seconds));
    }
    owner.Need("idletx").SetActive(countdown.Running() && !leads);
}

Routine ReadyCheck::RdyIdle(int seconds) {
    for (; seconds > 0; --seconds) {
        owner.Need<Label>("idletx").SetText(std::to_string(seconds));
        co_await RealSeconds(1);
    }
    CoopRoom::The()->Return();
}

Routine ReadyCheck::SendLateOnesAway() {
    constexpr double later = 5, gone = 1;  // real seconds: the others' countdowns may have begun after this one
    const RoomMates& mates = *RoomMates::The();
    while (const int seconds = Patience(mates.Players(), FightCourse::The()->WaitedFor())) {
        std::vector<Ref<RoomMate>> late;  // a player who leaves and comes back gets a new countdown
        for (const auto& mate : mates.All()) {
            if (!mate->ready) late.emplace_back(*mate);
        }
        co_await RealSeconds(seconds + later);
        for (const Ref<RoomMate>& mate : late) {
            if (mate && !mate->ready) co_await Presence::The()->Drop(mate->id);
        }
        co_await RealSeconds(gone);
    }
}

// --- The fight begins ---

void ReadyCheck::EnterTerKingNew() {
    if (!CoopRoom::The()->Leads() || leaderIsThrough) return;
    LeaderIsThrough();
    beginning = Start(BeginOnceOnline());
    CloseRoom();
    LookWhoWaits();
}

bool ReadyCheck::Begins() const { return leaderIsThrough && EnoughAreHere(); }

/// The leader can't go back from the boss's hall, so this waits for the server's answer, however long it takes. Players
/// may leave meanwhile.
Routine ReadyCheck::BeginOnceOnline() {
    do {
        while (!AllAreReady()) co_await RealSeconds(looksAgain);
        Answer<void> answered;
        Online::WhenAnswered([answered] { answered.Give(); });
        co_await Online::Check();  // warns the player after a few seconds without an answer
        co_await answered;
    } while (!AllAreReady() || SaveData::MapCloses());
    BeginAsLeader();
}

void ReadyCheck::BeginAsLeader() {
    const DataNode& record = CoopRoom::The()->Record();
    const RoomRules& rules = RoomRules::Now();
    const auto& [first, second] = rules.bosses;
    rules.Strengthen(RoomMates::The()->Players());
    FightCourse::The()->Begin();
    // In this order, so that a client that reads the mark, -1, already knows how strong the bosses are.
    if (rules.forClan) {
        RoomRecord::strength.Put(record, {*first.final, second.final ? *second.final : 0});
    }
    CoopRoom::The()->Tell(RoomRecord::hits, -1);
    if (const Object* boss = Stage::Find("boss"); boss && second.final) {
        RoomRecord::bossPlace.Put(record, boss->Position());  // where there is only one boss, this key holds a waypoint
    }
    RoomRecord::move.Put(record, {});
}

void ReadyCheck::Began() {
    countdown.Stop();
    ShowOwnMark();
    owner.Need("publicbt").SetActive(false);
    Start(Pay());
}

/// A player who was dropped while their machine slept doesn't pay for the others' fight. Neither does one who hears of
/// it only when it is over, nor one who never was ready, as a modified game can begin without waiting. The leader is
/// never dropped.
Routine ReadyCheck::Pay() {
    if (!CoopRoom::The()->Leads()) {
        const bool wasOffline = FightCourse::The()->HearsOldNews();
        const auto asked = (CoopRoom::The()->Record() / "Stat" / Puntos.account.fbid).Read();
        const Reading own = co_await asked;
        const bool dropped = own && !own.value.Exists();
        // A modified game can beat the boss before the answer comes. Whoever was here still pays, and wins.
        const RoomResults& results = *RoomResults::The();
        const bool missedIt = results.IsWon() ? wasOffline : results.Shown();
        if (!ready || dropped || missedIt) co_return;
    }
    paid = true;
    Charge(Entry());
    RoomResults::The()->BookPrize();
    if (Puntos.coop.boostaccgems == 0 || !RoomRules::Now().Counts()) co_return;
    co_await RealSeconds(Random::Between(3, 5));
    Charge({{&Puntos.stock.gems, std::exchange(Puntos.coop.boostaccgems, 0)}});  // they were only reserved so far
}

/// Players could afford the price when they entered. If something is missing by now, they pay what they have.
void ReadyCheck::Charge(const std::vector<Goods>& price) {
    for (Goods part : price) {
        part.amount = std::min(part.amount, *part.stock);
        if (Till::Pay({&part, 1})) spent.push_back(part);
    }
    SaveStocks();
}

void ReadyCheck::CutShort() {
    constexpr int soon = 90;  // seconds: it takes over a minute until everybody has noticed that the leader is gone
    const bool late = *RoomRules::Now().seconds - FightCourse::The()->SecondsLeft() > soon;
    if (late || RoomResults::The()->IsWon()) return;
    Puntos.coop.boostaccgems = 0;
    Till::GiveBack(std::exchange(spent, {}));
    SaveStocks();
}

void ReadyCheck::SaveStocks() {
    Outbox::Save(Writer::PheroDailies | Writer::Gems);
    SaveData::SaveResForced();
}

void ReadyCheck::EnterTerQueenRoom() {
    if (!RoomRules::Now().bosses[1].final) return;
    if (!CoopRoom::The()->Leads() || std::exchange(second, true)) return;
    CoopRoom::The()->Tell(RoomRecord::secondHits, -1);
    RoomRecord::secondMove.Put(CoopRoom::The()->Record(), {});
    FightCourse::The()->ShowSecondBoss();
}
