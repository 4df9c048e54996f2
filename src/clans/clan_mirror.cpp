#include "clans/clan_mirror.h"

#include "clans/clan_part.h"
#include "clans/clan_places.h"
#include "clans/clan_start.h"
#include "interface/alerts.h"
#include "persistence/save_data.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/leagues.h"
#include "texts/clans.h"
#include "texts/lang.h"

static const Behaviour known("ClanMirror", Behaviour::Adds<ClanMirror>);

namespace {

constexpr int64_t month = 30 * 86'400, silentAfter = 300;  // seconds
constexpr int forgotten = 1000;                            // the rating of members who were away for a month

/// What a member's rating adds to the clan's score. The server calculates it in the same way.
int64_t Counted(int64_t rating) { return std::clamp<int64_t>(rating, 0, Puntos.leagues.maxrank); }
int ScoreOf(int64_t ratings, int level) { return static_cast<int>(std::clamp<int64_t>(ratings * level, 0, INT32_MAX)); }

template <class Entry>
void Drop(std::vector<Entry>& entries, const std::string& id) {
    std::erase_if(entries, [&](const Entry& entry) { return entry.id == id; });
}

}  // namespace

// --- The clan's current state ---

void ClanMirror::Terms::Take(std::string_view key, const Data& value) {
    const auto within = [&](int lowest, int highest) {
        return static_cast<int>(std::clamp<int64_t>(value.Whole().value_or(lowest), lowest, highest));
    };
    if (key == "MinQC") qc = within(1, ClanLimits::highestChamber);
    if (key == "MinElo") elo = within(ClanLimits::lowestElo, ClanLimits::highestElo);
    if (key == "Any") byRequest = within(0, 1) == 1;
}

ClanMember* ClanMirror::Find(std::string_view id) {
    const auto found = std::ranges::find(Puntos.clan.clmembers, id, [](const auto& member) { return member->id; });
    return found == Puntos.clan.clmembers.end() ? nullptr : found->get();
}

bool ClanMirror::IsOnline(std::string_view id) const { return id == Puntos.account.fbid || online.contains(id); }

int ClanMirror::Level() const { return static_cast<int>(std::clamp<int64_t>(Number("Lv"), 1, ClanState::topLevel)); }
bool ClanMirror::Full() const { return std::ssize(Puntos.clan.clmembers) >= Places(); }

int ClanMirror::Score() const {
    int64_t ratings = 0;
    for (const auto& member : Puntos.clan.clmembers) ratings += Counted(member->elo);
    return ScoreOf(ratings, Level());
}

void ClanMirror::Foresee(std::string_view key, Data value) {
    upds.Put(key, std::move(value));
    Touch();
}

// --- Entering and leaving a clan ---

template <class Call>
void ClanMirror::TellParts(const Call& call) const {
    for (Component* component : owner.Components()) {
        if (auto* part = dynamic_cast<ClanPart*>(component)) call(*part);
    }
}

void ClanMirror::Begin(const Data& now, const Terms& asked) {
    Forget();
    Puntos.clan.loadedclaninfo = false;  // until the members are known
    terms = asked;
    upds = now;
    loaded = true;
    TakeUpds(now);
    TellParts([](ClanPart& part) { part.Entered(); });
    Start(Hear());
}

void ClanMirror::End() {
    Forget();
    TellParts([](ClanPart& part) { part.Alone(); });
}

void ClanMirror::Forget() {
    StopRoutines();
    for (Listener& listener : std::exchange(listeners, {})) listener.Detach();
    loaded = heard = inIt = false;
    upds = {};
    online.clear();
    requests.clear();
    askers.clear();
    Puntos.clan.clmembers.clear();
    counted = {};
    Touch();
}

void ClanMirror::Frame() {
    if (std::exchange(told, changes) == changes || !loaded) return;
    if (heard && !inIt) return ClanStart::The()->Gone();
    Publish();
    TellParts([](ClanPart& part) { part.Changed(); });
}

// --- Listening ---

/// Adds the listeners in steps, beginning with what players see first: at its start, the game has enough else to load.
Routine ClanMirror::Hear() {
    HearMembers();
    co_await RealSeconds(2);
    HearTogether();
    Puntos.clan.loadedclaninfo = true;
    co_await RealSeconds(3);
    HearRank();
    HearRequests();
    co_await DropSilent();
}

void ClanMirror::HearMembers() {
    const auto joined = [this](const std::string& id, const Data& record) {
        heard = true;
        if (id == Puntos.account.fbid) inIt = true;
        AddMember(id, record);
    };
    const auto left = [this](const std::string& id, const Data&) {
        heard = true;
        if (id == Puntos.account.fbid) inIt = false;
        counted = {};  // an unreadable record isn't in `clmembers`, but was counted in the public entry
        std::erase_if(Puntos.clan.clmembers, [&](const auto& member) { return member->id == id; });
        Touch();
    };
    listeners.push_back((ClanPlaces::Clan() / "Membs").OnChildren(this, joined, left));
}

/// A member whose record can't be read is left out.
void ClanMirror::AddMember(const std::string& id, const Data& record) {
    Touch();
    auto member = ClanRecords::ReadMember(record);
    if (!member || Find(id)) return;
    member->id = id;
    const bool away = ServerTime::Seconds() - member->last >= month;
    if (Puntos.clan.clanrank == ClanRank::Queen && id != Puntos.account.fbid && away && member->elo != forgotten) {
        member->elo = forgotten;
        (ClanPlaces::Member(id) / "elo").Set(forgotten);
    }
    Puntos.clan.clmembers.push_back(std::make_shared<ClanMember>(*member));
    Puntos.clan.loadedclaninfo = true;
}

Handler ClanMirror::ReadMembers() {
    const auto asked = (ClanPlaces::Clan() / "Membs").Read();
    const Reading now = co_await asked;
    for (const auto& [id, record] : now.value.Children()) {
        ClanMember* known = Find(id);
        const auto member = ClanRecords::ReadMember(record);
        if (!known || !member) continue;
        *known = *member;
        known->id = id;
    }
    Touch();
}

void ClanMirror::HearTogether() {
    const DataNode clan = ClanPlaces::Clan(), present = clan / "Online", asked = clan / "Dons";
    listeners.push_back((clan / "Upds").OnValue(this, [this](const Data& now) { TakeUpds(now); }));
    for (const char* key : Terms::keys) {
        listeners.push_back((clan / key).OnValue(this, [this, key](const Data& now) {
            terms.Take(key, now);
            Touch();
        }));
    }
    listeners.push_back(present.OnChildren(
        this, [this](const std::string& id, const Data& since) { GoOnline(id, since); },
        [this](const std::string& id, const Data&) {
            online.erase(id);
            Touch();
        }));
    // Listeners for children wouldn't do: a gift changes a request, but neither adds nor removes one.
    listeners.push_back(asked.OnValue(this, [this](const Data& now) {
        askers.clear();
        for (const auto& [id, text] : now.Children()) {
            if (const auto request = GiftRequest::Read(text.Text())) askers.push_back({id, *request});
        }
        Touch();
    }));
}

/// A member whose game has died couldn't remove their entry, so the first client that notices it does.
void ClanMirror::GoOnline(const std::string& id, const Data& since) {
    if (id != Puntos.account.fbid && ServerTime::Seconds() - since.Whole().value_or(0) > silentAfter) {
        return (ClanPlaces::Clan() / "Online" / id).Remove();
    }
    if (online.insert(id).second) Touch();
}

/// Looks again from time to time who has fallen silent. A listener would hear every sign of life of every member.
Routine ClanMirror::DropSilent() {
    constexpr double pause = 60;
    for (;;) {
        co_await RealSeconds(pause);
        const auto asked = (ClanPlaces::Clan() / "Online").Read();
        const Reading present = co_await asked;
        for (const auto& [id, since] : present.value.Children()) GoOnline(id, since);
    }
}

void ClanMirror::TakeUpds(const Data& now) {
    if (!now.Exists()) return;
    if (now["Info"] != upds["Info"]) Alerts::ShowAlert(Lang::clanmsg);
    upds = now;
    Puntos.clan.tempclanlv = Level();
    Puntos.clan.perkindex = ClanState::TierOf(Level());
    Puntos.clan.tempoints = static_cast<int>(std::clamp<int64_t>(Number("Points"), 0, ClanState::clmaxpoints[Level()]));
    Puntos.coop.coopclanruns = static_cast<int>(std::clamp<int64_t>(Number("DClear"), 0, INT32_MAX));
    for (const auto& member : Puntos.clan.clmembers) {
        if (member->id == upds["Leader"].Text()) {
            member->rank = ClanRank::Queen;
        } else if (member->rank == ClanRank::Queen) {
            member->rank = ClanRank::Major;  // the former queen, who has handed over the clan
        }
    }
    Touch();
}

void ClanMirror::HearRank() {
    const DataNode rank = ClanPlaces::Member() / "rank";
    listeners.push_back(rank.OnValue(this, [this](const Data& now) {
        const auto* known = ClanRank::Find(now.Whole().value_or(0));
        if (!known || known->number == Puntos.clan.clanrank) return;
        Puntos.clan.clanrank = known->number;
        if (ClanMember* me = Find(Puntos.account.fbid)) me->rank = known->number;
        SaveData::SaveClanInfo(true, Puntos.clan.clanname, Puntos.clan.clanrank, Puntos.clan.clancolor);
        Touch();
    }));
}

void ClanMirror::HearRequests() {
    const auto asks = [this](const std::string& id, const Data& record) {
        auto player = ClanRecords::ReadMember(record);
        if (!player) return;
        player->id = id;
        Drop(requests, id);
        requests.push_back(*player);
        Touch();
    };
    const auto answered = [this](const std::string& id, const Data&) {
        Drop(requests, id);
        Touch();
    };
    listeners.push_back((ClanPlaces::Clan() / "Reqs").OnChildren(this, asks, answered));
}

// --- The clan's public entry ---

/// Updates the public number of members and score. Only the first client that notices a change writes them.
void ClanMirror::Publish() {
    const std::pair now{Puntos.clan.clmembers.size(), Score()};
    if (!heard || std::exchange(counted, now) == now) return;
    const DataNode clan = ClanPlaces::Clan(), shown = ClanPlaces::Public();
    Database::Agree({clan / "Membs", shown}, [=, level = Level()](const auto& stands) -> std::vector<Put> {
        const DataMap& members = stands[0].Children();
        int64_t ratings = 0;
        for (const auto& [id, record] : members) ratings += Counted(record["elo"].Whole().value_or(0));
        const Data amount = members.size(), score = ScoreOf(ratings, level);
        if (!stands[1].Exists() || (stands[1]["Numm"] == amount && stands[1]["Score"] == score)) return {};
        return {{clan / "Numm", amount}, {clan / "Score", score}, {shown / "Numm", amount}, {shown / "Score", score}};
    });
}
