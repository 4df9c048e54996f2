#include "coop/lobby/lobby.h"

#include <spdlog/fmt/fmt.h>

#include "coop/framework/room_address.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "coop/lobby/extra_speeds.h"
#include "coop/lobby/requirements.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/press.h"
#include "interface/today.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "server/clan_texts.h"
#include "server/epoch.h"
#include "server/room_forms.h"
#include "startup/remote_config.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/events.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/rooms.h"

static const Behaviour known("Lobby", Behaviour::Adds<Lobby>);

namespace {

enum Mode { OfClan = 1, LeadsPublic = 2, LeadsPrivate = 3, Follows = 4 };
enum Rank { Nobody = 0, Leader = 1, Member = 4 };

constexpr float patience = 10, loading = 2;  // real seconds
constexpr int searched = 30;                 // lobbies, at most

std::string DrawCode() { return fmt::format("{:06X}", Random::Whole(0, 0x1000000)); }

DataNode ClansNews() { return Database::Open(Puntos.account.cl1) / "Clans" / Puntos.clan.clanname / "Upds"; }
bool Refuse(Text why) {
    Alerts::ShowAlert(why);
    return false;
}
/// Whether the room's leader has gone silent, as when their game was killed. Always false for a room that this player
/// leads, since they may come back.
bool IsLeft(const Data& room) {
    const std::string& leader = room["Lead"].Text();
    const int64_t now = ServerTime::Milliseconds() - from1900To1970;
    return room.Exists() && leader != Puntos.account.fbid &&
           now - RoomRecord::LastHeard(room["Online"], leader) >= RoomEntry::silentAfter;
}
bool MayOpenClansRoom() {
    const ClanRank* rank = ClanRank::Find(Puntos.clan.clanrank);
    return rank && rank->chief;
}

}  // namespace

bool Lobby::Busy() const { return busy || SaveData::MapCloses(); }

void Lobby::CallOff() {
    if (!busy || SaveData::MapCloses()) return;
    DropHandlers();
    CloseOwnRoom();
}

// --- Found by others, or by its code ---

Handler Lobby::Create(int room, bool isPrivate) {
    const Press press(busy);
    if (!press || !Requirements::Met(room, Requirements::Colony)) co_return;
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const RoomRules& rules = RoomRules::Of(room);
    std::string code;
    for (bool taken = true; taken;) {
        code = DrawCode();
        const auto asked = Within(patience, (RoomAddress::Lobbies(rules) / code).Read());
        const auto askedPrivate = Within(patience, (RoomAddress::Records(rules, RoomAddress::hidden) / code).Read());
        const auto found = co_await asked, foundPrivate = co_await askedPrivate;
        if (!found || !*found || !foundPrivate || !*foundPrivate) co_return;
        taken = found->value.Exists() || foundPrivate->value.Exists();
    }
    const Answer<bool> checked = CheckVars(room);
    const bool open = co_await checked;
    if (!open) co_return;
    const int number = isPrivate ? RoomAddress::hidden : Random::Whole(1, Puntos.coop.coopshards + 1);
    const Way way{&rules, isPrivate ? LeadsPrivate : LeadsPublic, Leader, number, code, Puntos.account.fbid};
    const Handler left = LoadNextScene(way);
    co_await left;
}

Answer<bool> Lobby::JoinByCode(int room, std::string code) {
    const Press press(busy);
    if (!press) co_return true;
    for (char& sign : code) sign = static_cast<char>(std::toupper(static_cast<unsigned char>(sign)));
    if (!IsHex(code)) co_return Refuse(Lang::invalidcode);
    const bool online = co_await Online::Check();
    if (!online) co_return true;
    const RoomRules& rules = RoomRules::Of(room);
    const auto asked = Within(patience, (RoomAddress::Lobbies(rules) / code).Read());
    const auto found = co_await asked;
    if (!found || !*found) co_return true;
    const auto listing = RoomListing::Read(found->value.Text());  // older versions of the game list private rooms too
    const Found lobby{code, listing ? static_cast<int>(listing->number) : RoomAddress::hidden};
    const auto read = Within(patience, (RoomAddress::Records(rules, lobby.number) / code).Read());
    const auto record = co_await read;
    if (!record || !*record) co_return true;
    const Answer<bool> joined = JoinLobby(room, lobby, record->value);
    const bool exists = co_await joined;
    co_return exists;
}

Handler Lobby::FindPublicLobby(int room) {
    const Press press(busy);
    if (!press || !Requirements::Met(room)) co_return;
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const RoomRules& rules = RoomRules::Of(room);
    // From anywhere in the list: from a random code, thirty rooms with the codes before another one would hide it.
    const Query anywhere{.first = searched, .start = Random::Between(0, 1)};
    const auto asked = Within(patience, RoomAddress::Lobbies(rules).Find(anywhere));
    const auto listed = co_await asked;
    if (!listed || !*listed) co_return;
    std::vector<Found> lobbies = Joinable(listed->children, rules);
    std::ranges::rotate(lobbies, lobbies.begin() + Random::Whole(0, static_cast<int>(lobbies.size())));
    for (const Found& lobby : lobbies) {
        const auto read = Within(patience, (RoomAddress::Records(rules, lobby.number) / lobby.code).Read());
        const auto record = co_await read;
        if (!record || !*record) co_return;
        if (IsLeft(record->value)) continue;
        const Answer<bool> joined = JoinLobby(room, lobby, record->value);
        co_await joined;
        co_return;
    }
    Alerts::ShowAlert(Lang::lobbynotfound);
}

/// Each search takes rooms from one of the databases, chosen at random, and private ones that were opened to everybody.
std::vector<Lobby::Found> Lobby::Joinable(const std::vector<Listing::Entry>& lobbies, const RoomRules& rules) {
    std::vector<Found> joinable;
    const int chosen = Random::Whole(1, Puntos.coop.coopshards + 1);
    for (const auto& [code, text] : lobbies) {
        const auto listing = RoomListing::Read(text.Text());
        if (!listing || !IsHex(code)) continue;
        if (ServerTime::Seconds() - listing->seconds >= RoomListing::keeps) {
            (RoomAddress::Lobbies(rules) / code).Remove();
        } else if (listing->players < rules.Places() &&
                   (listing->number == chosen || listing->number == RoomAddress::listedForAll)) {
            joinable.push_back({code, static_cast<int>(listing->number)});
        }
    }
    return joinable;
}

/// If the room is gone, full or already fighting, takes its lobby off the list instead.
Answer<bool> Lobby::JoinLobby(int room, Found lobby, Data record) {
    const RoomRules& rules = RoomRules::Of(room);
    const auto accepts = record["Open"].Whole();
    if (accepts != 1) {
        (RoomAddress::Lobbies(rules) / lobby.code).Remove();
        Alerts::ShowAlert(accepts ? Lang::lobbyfull : Lang::invalidlobby);
        co_return accepts.has_value();
    }
    const Answer<bool> checked = CheckVars(room);
    const bool open = co_await checked;
    if (!open) co_return true;
    // A player whose own room this is, e.g. after their game was killed, comes back as its leader.
    const std::string leader = record["Lead"].Text();
    const bool leads = leader == Puntos.account.fbid;
    const Way way{&rules, leads ? LeadsPublic : Follows, leads ? Leader : Member, lobby.number, lobby.code, leader};
    const Handler left = LoadNextScene(way);
    co_await left;
    co_return true;
}

// --- The clan's own ---

void Lobby::Started() { HearClan(); }

void Lobby::HearClan() {
    clan.Detach();
    clansNews = {};
    if (!Puntos.clan.hasclan) return;
    clan = ClansNews().OnValue(this, [this](const Data& news) {
        const int64_t open = news["Dung"].Whole().value_or(0);
        const bool known = open == std::exchange(clansNews, news)["Dung"].Whole().value_or(0);
        if (Busy() || CloseOwnRoom()) return;
        if (!known && (open == 1 || open == 2)) CallToRoom(open);
    });
}

bool Lobby::CloseOwnRoom() const {
    const bool leads = clansNews["Dung"].Whole().value_or(0) && clansNews["Cooplead"].Text() == Puntos.account.fbid;
    if (leads) (ClansNews() / "Dung").Set(0);
    return leads;
}

/// Not to a room whose leader's game has died: that is closed instead.
Handler Lobby::CallToRoom(int64_t room) {
    const Answer<Ended> asked = CloseUnledRoom();
    const Ended closed = co_await asked;
    if (closed.how != Ended::Refused || Busy() || clansNews["Dung"].Whole() != room) co_return;
    Device::Vibrate();
    Alerts::ShowAlert(room == 1 ? Lang::terlobbyopen : Lang::crablobbyopen);
}

bool Lobby::ClansRoomIsFor(int room) const {
    if (!Puntos.clan.hasclan) return false;
    const int64_t open = clansNews["Dung"].Whole().value_or(0);
    return open ? open == room : MayOpenClansRoom();
}

Answer<Ended> Lobby::CloseUnledRoom() { return (ClansNews() / "Dung").SetAndWait(0); }

Handler Lobby::EnterClansRoom(int room) {
    const Press press(busy);
    if (!press || !Requirements::Met(room, Requirements::Colony)) co_return;
    const RoomRules& rules = RoomRules::Of(room);
    const int today = ServerTime::Day();
    const int64_t won = clansNews[room == 1 ? "DungDay" : "CrabDay"].Whole().value_or(0);
    if (*rules.clantries != 0 || ClanRecords::IsWon(won, today)) co_return TellLimit(Lang::limitreached);
    if (Puntos.clan.lastdayjoinedclan == today) co_return Alerts::ShowAlert(Lang::recentlyjoined);
    if (!Requirements::Met(room, Requirements::Price)) co_return;
    const bool online = co_await Online::Check();
    if (!online) co_return;
    const Answer<bool> checked = CheckVars(room);
    const bool open = co_await checked;
    if (!open) co_return;
    const Answer<bool> met = MeetClan(room);
    const bool together = co_await met;
    if (!together) co_return Alerts::ShowAlert(Lang::lobbyfull);
    const std::string leader = clansNews["Cooplead"].Text();
    const Way way{&rules,
                  OfClan,
                  leader == Puntos.account.fbid ? Leader : Nobody,
                  0,
                  Puntos.clan.clanname + '_' + clansNews["NewCode"].Text(),
                  leader};
    const Handler left = LoadNextScene(way);
    co_await left;
}

Answer<bool> Lobby::MeetClan(int room) {
    const DataNode news = ClansNews();
    const auto closed = Within(patience, CloseUnledRoom());
    co_await closed;
    if (MayOpenClansRoom()) {
        const auto open = [=, code = DrawCode(), leader = Puntos.account.fbid](const std::vector<Data>& now) {
            if (now[0].Whole().value_or(0) != 0) return std::vector<Put>();
            return std::vector<Put>{{news / "NewCode", code}, {news / "Cooplead", leader}, {news / "Dung", room}};
        };
        const auto asked = Within(patience, Database::Agree({news / "Dung"}, open));
        co_await asked;
    }
    const auto asked = Within(patience, news.Read());
    const auto found = co_await asked;
    if (!found || !*found) co_return false;
    clansNews = found->value;
    const bool open = clansNews["Dung"].Whole() == room;
    co_return open&& IsHex(clansNews["NewCode"].Text());
}

// --- On the way ---

Answer<bool> Lobby::CheckVars(int room) {
    const Answer<bool> settled = Till::Settle();
    const auto asked = Within(patience, (Outbox::Shared() / "MyVars").Read());
    const auto found = co_await asked;
    if (!found || !*found) co_return false;
    const bool known = RemoteConfig::TakeRooms(found->value);
    if (!known || !RoomRules::Of(room).IsOpen()) co_return Refuse(Lang::coopnotavailable);
    const bool online = co_await settled;
    co_return online&& Requirements::Met(room, Requirements::Price);
}

Handler Lobby::LoadNextScene(Way way) {
    if (!SaveData::CloseMap()) co_return;
    CalculateExtraSpeeds();
    Puntos.coop.cooproom = way.rules->number;
    Puntos.events.xcrabcoop = way.rules->IsChristmas();
    Puntos.coop.coopmode = way.mode;
    Puntos.coop.cooprank = way.rank;
    Puntos.coop.coopbd = way.number;
    Puntos.coop.coopname = way.name;
    Puntos.coop.coopleaderid = Puntos.coop.coopclanleaderid = way.leader;
    if (way.mode == OfClan) Puntos.coop.coopcolor = Puntos.clan.clancolor;
    const Handler waited = AfterRealSeconds(loading);
    co_await waited;
    Stage::OpenScene(way.rules->scene);
}
