#include "pvp/matching/find_opponent.h"

#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "interface/today.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "pvp/matching/match_rules.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "state/leagues.h"
#include "state/moments.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/limits.h"
#include "texts/raids.h"
#include "texts/shortages.h"

static const Behaviour known("FindOpponent", Behaviour::Adds<FindOpponent>);

namespace {

constexpr double patience = 10, recheck = 0.5, loading = 3;  // real seconds

DataNode Matches() { return Database::Open(Puntos.account.bdm) / "Match"; }
DataNode Colonies() { return Database::Open(Puntos.account.bdp) / "PVP"; }

}  // namespace

void FindOpponent::Created() {
    atkcanvas = owner.Need("battlepanel/atkcanvas");
    findbattlepanel = atkcanvas->Need("findbattlepanel");
    findbt = atkcanvas->Need<Button>("findbt");
    findbt->pressed = [this] { ClickConfirmFind(); };
    atkcanvas->Need<Button>("testbt").pressed = [this] { TestDefense(); };
}

void FindOpponent::Started() {
    ShowOwnRating();
    ShowShield();
    if (Puntos.chambers[Chamber::Queen].level > 1) CheckShield();
}

void FindOpponent::Frame() {
    findbt->pressable = !Puntos.account.guest && !loadingbattle;
    if (shieldends == 0) return;
    if (ServerSecond() >= shieldends) EndShield();
    if (atkcanvas->InScene()) ShowShield();
}

void FindOpponent::ShowOwnRating() {
    const League& league = LeagueOf(Puntos.leagues.elorating);
    atkcanvas->Need<Label>("rank/ranktext").SetText(std::to_string(Puntos.leagues.elorating));
    atkcanvas->Need<Label>("rank/league").SetText(NameOf(league));
    atkcanvas->Need<Image>("rank/rankimg").Show(league.badge);
}

// --- The player's shield ---

Handler FindOpponent::CheckShield() {
    const Reading match = co_await Outbox::Match().Read();
    if (!match || !match.value["sh"].Exists()) co_return;
    const int64_t began = LongOf(match.value["sh"]);
    const int hours = WholeOr(1, match.value["shpr"]);
    const int64_t left = MatchRules::ShieldLeft(began, hours, Puntos.leagues.elorating, ServerSecond());
    if (began == 0 || left <= 1) co_return;
    BeginShield(left);
}

void FindOpponent::BeginShield(int64_t seconds) {
    shieldends = ServerSecond() + seconds;
    ShowShield();
}

void FindOpponent::ShowShield() {
    const bool protects = shieldends > 0;
    atkcanvas->Need<Label>("rank/shieldtext").Say(protects ? "shieldactivated" : "noshield");
    atkcanvas->Need<Label>("rank/shieldtimetext")
        .SetText(protects ? Duration(static_cast<double>(ShieldLeft()), TimeUnit::Day) : "");
}

int64_t FindOpponent::ShieldLeft() const { return std::max<int64_t>(shieldends - ServerSecond(), 0); }

/// While the game was in the background, a raid may have brought a new shield.
Handler FindOpponent::EndShield() {
    shieldends = 0;
    ShowShield();
    const DataNode began = Outbox::Match() / "sh", hours = Outbox::Match() / "shpr";
    const auto clear = [=](const std::vector<Data>& now) -> std::vector<Put> {
        if (!now[0].Exists()) return {};
        const int64_t left =
            MatchRules::ShieldLeft(LongOf(now[0]), WholeOr(1, now[1]), Puntos.leagues.elorating, ServerSecond());
        return left > 1 ? std::vector<Put>() : std::vector<Put>{{began, 0}, {hours, 0}};
    };
    const auto agreed = Database::Agree({began, hours}, clear);
    co_await agreed;
    CheckShield();
}

// --- A search ---

Handler FindOpponent::ClickConfirmFind() {
    SoundFxs::MenuClick();
    if (shieldends == 0) {
        const bool may = co_await MayBegin();
        if (!may) co_return;
        if (shieldends == 0) co_return ClickFindPlayer(false);
        loadingbattle = false;  // the shield was still being bought
    }
    atkcanvas->Need<Question>("confirmpanel").Ask({.text = Lang::confirmbattle, .confirm = [this] {
                                                       return FindAndRemoveShield();
                                                   }});
}

/// False when no raid may begin now, see `MayBegin`.
Answer<bool> FindOpponent::FindAndRemoveShield() {
    const bool may = co_await MayBegin();
    if (may) ClickFindPlayer(true);
    co_return may;
}

void FindOpponent::ClickFindPlayer(bool removeshield) {
    Puntos.raid.currentenemyinactive = false;
    loadingbattle = HasToken();
    if (!loadingbattle) return;
    ShowSearch(true);
    Start(FindPlayerTimeout());
    Start(CheckPVPAvailability(removeshield));
}

void FindOpponent::ShowSearch(bool runs) {
    findbattlepanel->SetActive(runs);
    findbt->owner.SetActive(!runs);
}

void FindOpponent::CallOff() {
    if (SaveData::MapCloses()) return;
    atkcanvas->Need<Widget>("").StandFor(std::to_string(++calledoff));  // no button waits for old answers
    StopRoutines();
    ShowSearch(false);
    loadingbattle = false;
}

void FindOpponent::GiveUp(Text why) {
    CallOff();
    Alerts::ShowAlert(why);
}

/// Also ends a search whose data could not be read. As long as stored opponents are ruled out, the search goes on: over
/// a slow connection, each of them takes seconds.
Routine FindOpponent::FindPlayerTimeout() {
    size_t before = 0;
    do {
        before = Puntos.raid.opsSaved.size();
        co_await RealSeconds(patience);
    } while (Puntos.raid.opsSaved.size() < before);
    GiveUp(Lang::playernotfound);
}

Routine FindOpponent::CheckPVPAvailability(bool removeshield) {
    const Reading myVars = co_await (Outbox::Shared() / "MyVars").Read();
    if (!myVars) co_return;
    const int pvplimit = WholeOf(myVars.value["pvplimit"]);
    if (WholeOf(myVars.value["EnablePVP"]) != 0) {
        GiveUp(Lang::pvpnotavailable);
        co_return;
    }
    while (Puntos.clan.hasclan && !Puntos.clan.loadedclaninfo) co_await NextFrame();  // it might find a clan mate
    std::shared_ptr<Opponent> opponent;
    // Players found by an earlier search may have joined the clan since.
    std::erase_if(Puntos.raid.opsSaved, [](const auto& saved) { return MatchRules::IsFriend(saved->id); });
    if (Puntos.raid.opsSaved.empty()) {
        // These needn't be checked again, which takes long over a slow connection: the server lists only players who
        // have a colony.
        co_await GetServerData(pvplimit);
        opponent = MatchRules::Nearest(Puntos.raid.opsSaved, Puntos.raid.pvpscore);
    } else {
        co_await ChooseNearest(opponent);
    }
    if (!opponent) {
        GiveUp(Lang::playernotfound);
        co_return;
    }
    if (Puntos.colony.antsoldierpop < 1) {  // the last ones have died during the search
        GiveUp(Lang::nosoldiers);
        co_return;
    }
    std::erase(Puntos.raid.opsSaved, opponent);
    Puntos.raid.currentenemyid = opponent->id;
    Puntos.raid.currentenemyinactive = MatchRules::IsInactive(*opponent, ServerSecond());
    Puntos.raid.endsshield = removeshield;
    SetOut();
}

/// Stores all opponents that can be raided, for this search and the next ones. At most `pvplimit` players are read,
/// from anywhere in the range: many have the same rating, and would hide each other for good.
Routine FindOpponent::GetServerData(int pvplimit) {
    const auto [from, to] = MatchRules::RatingsFor(Puntos.leagues.elorating);
    const Query query{.by = "elo", .from = from, .to = to, .first = pvplimit, .start = Random::Between(0, 1)};
    const Listing found = co_await Matches().Find(query);
    for (const auto& [id, match] : found.children) {
        const std::optional<Opponent> opponent = MatchRules::Read(id, match);
        if (!opponent || MatchRules::IsFriend(id) || !MatchRules::CanBeRaided(*opponent, ServerSecond())) continue;
        Puntos.raid.opsSaved.push_back(std::make_shared<Opponent>(*opponent));
    }
}

/// Checks the stored opponents again: since they were found they may have come online, got a shield or been deleted.
/// Those without a colony are passed over, or the player would leave home for nothing.
Routine FindOpponent::ChooseNearest(std::shared_ptr<Opponent>& opponent) {
    while (!Puntos.raid.opsSaved.empty()) {
        const std::shared_ptr<Opponent> nearest = MatchRules::Nearest(Puntos.raid.opsSaved, Puntos.raid.pvpscore);
        const auto asked = (Matches() / nearest->id).Read(),
                   askedColony = (Colonies() / nearest->id / "DefVars").Read();
        const Reading match = co_await asked, colony = co_await askedColony;
        if (match && colony) {
            const std::optional<Opponent> today = MatchRules::Read(nearest->id, match.value);
            const bool stands = today && colony.value.Exists();
            if (stands && MatchRules::CanBeRaided(*today, ServerSecond(), true)) {
                opponent = nearest;
                co_return;
            }
            std::erase(Puntos.raid.opsSaved, nearest);
            if (!stands) continue;  // there may be many of them
        }
        co_await RealSeconds(recheck);
    }
}

// --- Raids without a search ---

Handler FindOpponent::FriendlyAtk(std::string id) {
    const bool may = co_await MayBegin();
    if (!may) co_return;
    Puntos.raid.testdef = true;
    Puntos.raid.currentenemyid = id;
    SetOut();
}

// --- How all raids begin ---

bool FindOpponent::HasSoldiers() {
    if (Puntos.chambers[Chamber::Queen].level > 1 && Puntos.colony.antsoldierpop > 0) return true;
    Alerts::ShowAlert(Lang::nosoldiers);
    return false;
}

bool FindOpponent::HasToken() {
    if (Puntos.raid.pherobdaily > 0) return true;
    TellLimit(Join({Lang::notenoughbt, " ", Lang::xwatchad, "."}));
    return false;
}

Answer<bool> FindOpponent::MayBegin() {
    if (loadingbattle) co_return false;
    loadingbattle = true;
    const int before = calledoff;
    const bool online = co_await Till::Settle();
    if (calledoff != before) co_return false;  // by now, another raid may be about to begin
    // Meanwhile the last soldiers may have died, or the player may have paid for a run through the fire ants' nest.
    loadingbattle = online && !Puntos.dungeon.dungeon && HasSoldiers();
    co_return loadingbattle;
}

void FindOpponent::SetOut() {
    StopRoutines();
    ShowSearch(false);
    loadingbattle = SaveData::CloseMap();
    if (loadingbattle) Start(LoadNextScene());
}

Routine FindOpponent::LoadNextScene() {
    co_await RealSeconds(loading);
    Stage::OpenScene("PVPScene");
}
