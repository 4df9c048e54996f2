#include "coop/framework/presence.h"

#include "coop/fighters/boss_health.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_results.h"
#include "coop/framework/room_rules.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/coop.h"

static const Behaviour known("Presence", Behaviour::Adds<Presence>);

namespace {

constexpr double heartbeat = 15;  // real seconds
constexpr auto roomClock = RoomEntry::clock;

const DataNode& Record() { return CoopRoom::The()->Record(); }
bool IsSilent(int64_t lastHeard, int64_t now) { return now - lastHeard >= RoomEntry::silentAfter; }

}  // namespace

void Presence::Entered() {
    Start(AfkPlayers());
    Start(StillOnline());
    if (CoopRoom::The()->Leads() && CoopRoom::The()->Rules().leadersHeartbeat > 0) Start(LeadStillOnline());
}

void Presence::Reported(RoomMate& mate, const Data& dyn) {
    if (const auto misses = RoomRecord::missesLeader.In(dyn)) mate.missesLeader = *misses == 1;
    CheckleadAfk();
}

Routine Presence::StillOnline() {
    for (;;) {
        co_await RealSeconds(heartbeat);
        // This comes first: if the player was dropped, a heartbeat would bring them back as a name without an ant.
        const auto asked = (Record() / "Stat" / Puntos.account.fbid).Read();
        const Reading own = co_await asked;
        if (own && !own.value.Exists()) co_return WasDropped();
        CoopRoom::The()->OwnEntry().Set(Data::ServerTime());
        (Record() / "Online" / roomClock).Set(Data::ServerTime());
        Online::SaveSrvTime();
        SaveData::MarkOnline();
        co_await AfkPlayers();
        CheckleadAfk();
    }
}

void Presence::WasDropped() {
    CoopRoom& room = *CoopRoom::The();
    // If all others are gone too, they missed the leader before this player did, and removed the room.
    const bool leaderLost = !room.Leads() && RoomMates::The()->All().empty();
    if (leaderLost) return RoomResults::The()->ShowResult(RoomResults::LeaderLost);
    Puntos.coop.dropped = true;
    if (room.Leads()) return room.Return();
    ReadyCheck::The()->CutShort();
    room.GoHome();
}

Routine Presence::LeadStillOnline() {
    for (;;) {
        co_await RealSeconds(CoopRoom::The()->Rules().leadersHeartbeat);
        CoopRoom::The()->OwnEntry().Set(Data::ServerTime());
    }
}

Routine Presence::AfkPlayers() {
    const auto asked = (Record() / "Online").Read();
    const Reading online = co_await asked;
    const auto now = online.value[roomClock].Whole();
    if (!online || !now) co_return;
    // After an outage or a sleeping machine, this player may be the first who is back. The others get until the next
    // look to be heard again.
    constexpr int64_t twoBeats = 30'000;
    const bool lookedLately = *now - heard[roomClock].Whole().value_or(0) < twoBeats;
    heard = online.value;
    if (CoopRoom::The()->Leads()) {
        if (lookedLately) DropSilent(*now);
        co_return;
    }
    LookForLeader(*now);
    const bool misses = lookedLately && IsSilent(leaderHeard, *now);
    co_await Vote(misses);
}

/// Drops at most one player at a time, as the chat names them and holds only one message.
void Presence::DropSilent(int64_t now) const {
    constexpr int64_t later = 1000;  // so that the server agrees
    for (const auto& [key, last] : heard.Children()) {
        const bool silent = IsSilent(last.Whole().value_or(0) + later, now);
        if (silent && key != roomClock && RoomEntry::Read(key).id != Puntos.account.fbid) return DropEntry(key);
    }
}

Routine Presence::Drop(std::string id) {
    const auto asked = (Record() / "Online").Read();
    const Reading online = co_await asked;
    for (const auto& [key, heard] : online.value.Children()) {
        if (RoomEntry::Read(key).id == id) co_return DropEntry(key);
    }
}

void Presence::DropEntry(const std::string& key) {
    const std::string id = RoomEntry::Read(key).id;
    if (const RoomMate* mate = RoomMates::The()->Find(id)) {
        RoomRecord::chat.Put(Record(), {.kind = RoomLine::News, .code = RoomLine::Dropped, .nick = mate->nick});
    }
    CoopRoom::The()->RemovePlayer(key);
}

/// A leader without an entry is missed too, as they may have opened another room meanwhile.
void Presence::LookForLeader(int64_t now) {
    const std::string& leader = CoopRoom::The()->OfClan() ? Puntos.coop.coopclanleaderid : Puntos.coop.coopleaderid;
    if (const int64_t last = RoomRecord::LastHeard(heard, leader)) leaderHeard = last;
    if (leaderHeard == 0) leaderHeard = now;
}

/// The vote counts only once the server has it. All blows that fell before are known here by then, so the games agree
/// on whether the boss fell first.
Routine Presence::Vote(bool misses) {
    const auto told = RoomRecord::missesLeader.At(Record(), Puntos.account.fbid).SetAndWait(int{misses});
    co_await told;
    // Without its leader a boss stands still. If that could happen early in a fight, ending the leader's game would
    // win.
    if (misses && !missesLeader) finishes = BossHealth::Last().HalfBeaten();
    missesLeader = misses;
}

/// The others' votes count only if this game misses the leader too, and only if the voters still send heartbeats.
void Presence::CheckleadAfk() const {
    if (!missesLeader || CoopRoom::The()->Leads()) return;
    const int64_t now = heard[roomClock].Whole().value_or(0);
    int friends = 1, votes = 1;  // this player
    for (const auto& mate : RoomMates::The()->All()) {
        if (mate->leads || IsSilent(RoomRecord::LastHeard(heard, mate->id), now)) continue;
        ++friends;
        votes += mate->missesLeader;
    }
    const bool ends = friends == 1 ? !finishes : votes * 2 > friends + 1;
    if (ends) RoomResults::The()->ShowResult(RoomResults::LeaderLost);
}
