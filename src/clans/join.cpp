#include "clans/join.h"

#include "clans/clan_chat.h"
#include "clans/clan_places.h"
#include "clans/clan_start.h"
#include "interface/press.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/services/server_time.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "texts/clans.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/news.h"

namespace {

int PlacesOf(int64_t level) {
    return ClanState::cllevelmember[static_cast<int>(std::clamp<int64_t>(level, 1, ClanState::topLevel))];
}

// --- The doors ---

struct Test {
    bool (*passes)(const ClanInvite& clan);
    Text why;
};
constexpr Test alone{[](auto&) { return !Puntos.clan.hasclan; }, Lang::alreadyinclan},
    chamber{[](auto&clan) { return Puntos.chambers[Chamber::Queen].level >= clan.minqc; }, Lang::reqnotmet},
    rating{[](auto&clan) { return Puntos.leagues.elorating >= clan.minelo; }, Lang::reqnotmet},
    place{[](auto&clan) { return clan.mn < PlacesOf(clan.lv); }, Lang::clanfull},
    stays{[](auto&clan) { return clan.any != 0 || !ClanStart::The()->RecentlyLeft(); }, Lang::recentlyleft},
    wanted{[](auto&clan) { return !std::ranges::count(Puntos.clan.clanskicked, clan.name); }, Lang::kickedclan};
constexpr const Test *inList[] = {&alone, &chamber, &rating, &place, &stays, &wanted},
                     *inSearch[] = {&alone, &chamber, &rating, &stays, &place, &wanted};

struct Row {
    std::span<const Test* const> tests;
    const char* notice;  ///< an officer's notice that lets the player in; null: the clan has to be open
    bool pressed;        ///< the player has pressed a button, so they are told if the game is offline
};
constexpr Row doors[] = {
    {inList, nullptr, true},
    {inSearch, nullptr, true},
    {{}, "reqaccepted", false},
    {{}, "invite", true},
};

// --- Joining or asking to ---

/// Gets the clan's public "Any". Makes no changes if the clan no longer exists or isn't open any more. Whether it is
/// full is left to the server: members change all the time, and each change would make the attempt late.
Database::Decide Joins(const std::string& name, bool onlyOpen) {
    const DataNode record = ClanPlaces::Clan(name) / "Membs" / Puntos.account.fbid, notices = ClanPlaces::Notices();
    return [=, me = ClanRecords::Written(Joining::Newcomer())](const std::vector<Data>& now) -> std::vector<Put> {
        const bool open = now[0].Exists() && (!onlyOpen || now[0].Whole() == 0);
        if (!open) return {};
        // The notices are removed last, since the server may only let the player in because of one.
        return {{record, me}, {notices / "hasclan", 1}, {notices / "invite", {}}, {notices / "reqaccepted", {}}};
    };
}

Text WhyNot(const Data& shown, bool onlyOpen) {
    if (!shown.Exists()) return Lang::invalidclan;
    return onlyOpen && shown["Any"].Whole() != 0 ? Lang::reqnotmet : Lang::clanfull;
}

/// False if the server refuses the request, or if the game is offline.
Answer<bool> Ask(std::string clan) {
    const ClanMember asks = Joining::Newcomer(0, "");
    const auto sent = (ClanPlaces::Clan(clan) / "Reqs" / Puntos.account.fbid).SetAndWait(ClanRecords::Written(asks));
    const Ended ended = co_await sent;
    if (ended.how != Ended::Failed) ClanStart::ShowMessage(ended ? Lang::reqsent : Lang::clanfull);
    co_return bool(ended);
}

}  // namespace

Answer<bool> Joining::Through(Door door, ClanInvite clan) {
    const Row& row = doors[door];
    // If no button has started this attempt, nobody can repeat it, so it waits for the one that is running.
    while (!row.pressed && underWay) {
        const Handler waited = AfterRealSeconds(0.1f);
        co_await waited;
    }
    const Press press(underWay);
    if (!press) {
        // The first attempt may be waiting for a broken connection. This tells the player so.
        if (row.pressed) Online::Check();
        co_return false;
    }
    for (const Test* test : row.tests) {
        if (test->passes(clan)) continue;
        ClanStart::ShowMessage(test->why);
        co_return false;
    }
    if (row.pressed) {
        const bool online = co_await Online::Check();
        if (!online) co_return false;
    }
    if (Puntos.clan.hasclan) co_return false;
    if (!row.notice && clan.any != 0) {
        const Answer<bool> asked = Ask(clan.name);
        const bool sent = co_await asked;
        co_return sent;
    }
    const DataNode shown = ClanPlaces::Public(clan.name);
    const auto agreed = Enter({.clan = clan.name}, {shown / "Any"}, Joins(clan.name, !row.notice));
    const Ended ended = co_await agreed;
    if (ended) {
        SaveData::SaveDayJoinedClan();
        ClanChat::Tell({ClanNews::Joined, Puntos.account.nickname});
        ClanStart::ShowMessage(Fill(Lang::youjoined, {{"$name", clan.name}}));
        if (ClanStart::The()) ClanStart::The()->Init();
        co_return true;
    }
    if (ended.how == Ended::Failed) {
        if (row.pressed) ClanStart::ShowMessage(Lang::netstatus);
        co_return false;
    }
    const auto asked = shown.Read();
    const Reading now = co_await asked;
    if (!now) co_return false;
    ClanStart::ShowMessage(WhyNot(now.value, !row.notice));
    // An invitation to a full clan is kept until there is a place.
    if (door == Accepted || (row.notice && !now.value.Exists())) {
        (ClanPlaces::Notices() / row.notice / clan.name).Remove();
    }
    co_return false;
}

// The answer may come after the map has closed, or never. Then ClanStart checks at the next start.
Answer<Ended> Joining::Enter(Place place, std::vector<DataNode> places, Database::Decide decide) {
    SaveData::SaveClanInfo(true, place.clan, place.rank, place.colour);
    const Answer<Ended> agreed = Database::Agree(std::move(places), std::move(decide));
    agreed.Then([place = std::move(place), player = Puntos.account.fbid](const Ended& ended) {
        if (Puntos.account.fbid != player) return;
        if (!ended) return SaveData::SaveClanInfo(false);
        Puntos.clan.hasclan = true;
        Puntos.clan.clanname = place.clan;
        Puntos.clan.clanrank = place.rank;
        Puntos.clan.clancolor = place.colour;
    });
    return agreed;
}

ClanMember Joining::Newcomer(int rank, std::string colour) {
    return {.id = Puntos.account.fbid,
            .nick = Puntos.account.nickname,
            .rank = rank,
            .elo = Puntos.leagues.elorating,
            .qc = Puntos.chambers[Chamber::Queen].level,
            .col = std::move(colour),
            .last = ServerTime::Seconds()};
}
