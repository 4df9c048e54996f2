#include "coop/framework/presence.h"

#include "coop/framework/coop_room.h"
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

constexpr double heartbeat = 15;                         // real seconds
constexpr int64_t leaderMissed = 41'000, lost = 42'000;  // milliseconds without a heartbeat
constexpr std::string_view roomClock = "Time";           // a key among the players': the last heartbeat of anybody

const DataNode& Record() { return CoopRoom::The()->Record(); }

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
    if (CoopRoom::The()->Leads()) return CoopRoom::The()->Return();
    // If all others are gone too, they missed the leader before this player did, and removed the room.
    if (RoomMates::The()->All().empty()) return RoomResults::The()->ShowResult(RoomResults::LeaderLost);
    CoopRoom::The()->GoHome();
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
    CoopRoom::The()->Leads() ? DropSilent(online.value, *now) : LookForLeader(online.value, *now);
    before = online.value;
}

/// After an outage or a sleeping machine, this player may be the first who is back. The others get until the next look
/// to be heard again.
bool Presence::LookedLately(int64_t now) const {
    constexpr int64_t twoBeats = 30'000;
    return now - before[roomClock].Whole().value_or(0) < twoBeats;
}

/// Drops at most one player at a time, as the chat names them and holds only one message. A player who has sent a
/// heartbeat since the last look is there, whatever the clock says: it may have jumped.
void Presence::DropSilent(const Data& online, int64_t now) const {
    if (!LookedLately(now)) return;
    for (const auto& [key, heard] : online.Children()) {
        const bool silent = now - heard.Whole().value_or(0) >= lost && heard == before[key];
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
    for (const DataNode& node : {Record() / "Online" / key, Record() / "Dyn" / id, Record() / "Stat" / id}) {
        node.Remove();
    }
}

/// A leader without an entry is missed too, as they may have opened another room meanwhile. Here too, one look isn't
/// enough: the leader must have sent nothing since the last one.
void Presence::LookForLeader(const Data& online, int64_t now) {
    const std::string& leader = CoopRoom::The()->OfClan() ? Puntos.coop.coopclanleaderid : Puntos.coop.coopleaderid;
    int64_t last = RoomRecord::LastHeard(online, leader);
    if (last == 0) last = leaderHeard ? leaderHeard : now;
    missesLeader = LookedLately(now) && now - last >= leaderMissed && last == leaderHeard;
    leaderHeard = last;
    RoomRecord::missesLeader.Put(Record(), missesLeader, Puntos.account.fbid);
}

/// The others' votes count only if this game misses the leader too, and only if the voters still send heartbeats.
void Presence::CheckleadAfk() const {
    if (!missesLeader || CoopRoom::The()->Leads()) return;
    const int64_t now = before[roomClock].Whole().value_or(0);
    int friends = 1, votes = 1;  // this player
    for (const auto& mate : RoomMates::The()->All()) {
        if (mate->leads || now - RoomRecord::LastHeard(before, mate->id) >= leaderMissed) continue;
        ++friends;
        votes += mate->missesLeader;
    }
    if (friends == 1 || votes * 2 > friends + 1) RoomResults::The()->ShowResult(RoomResults::LeaderLost);
}
