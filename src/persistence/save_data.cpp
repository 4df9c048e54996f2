#include "persistence/save_data.h"

#include <spdlog/spdlog.h>

#include "persistence/events.h"
#include "persistence/full_save.h"
#include "persistence/home_map_calls.h"
#include "persistence/new_day.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "persistence/records.h"
#include "persistence/reload.h"
#include "persistence/time_away.h"
#include "platform/picture/window.h"
#include "platform/services/accounts.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "server/epoch.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/dungeon.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "texts/interface.h"
#include "texts/languages.h"
#include "texts/news.h"

namespace {

const Behaviour known("SaveData", Behaviour::Adds<SaveData>);

int Today() { return static_cast<int>(ServerSecond() / 86'400); }
int Rounded(float coordinate) { return static_cast<int>(std::nearbyint(coordinate)); }

/// Whether the vinegaroon, if defeated at this server second, is due back on a Saturday or Sunday.
bool BackAtWeekend(int64_t fell) {
    constexpr int tillItIsNoticed = 300;
    return IsWeekend((fell + Puntos.map.vinetimer + tillItIsNoticed) / 86'400);
}

/// Something that comes back to the map some time after it was defeated. The player then gets a notification.
struct Return {
    int notice;
    Text title, text;
    int64_t* fell;  // server second of its defeat; 0 while it is there
    int* wait;
    bool atWeekends = false;

    int64_t Left() const { return *wait - SecondsSince(*fell); }
    void Announce() const {
        if (atWeekends && !BackAtWeekend(*fell)) return;
        Tell(homeMap.scheduleNotice, notice, title, text, Left());
    }
    void Fell() const {
        *fell = ServerSecond();
        Announce();
    }
    void Came() const {
        *fell = 0;
        Tell(homeMap.cancelNotice, notice);
    }
};
constexpr Return creature{15, Lang::newcreaturetitle, Lang::newcreature, &Puntos.map.creaturetimelast,
                          &Puntos.map.creaturetimer},
    farm{16, Lang::newaphidtitle, Lang::newaphidfarm, &Puntos.map.aphidtimelast, &Puntos.map.aphidtimer},
    redColony{17, Lang::redants, Lang::newredcolony, &Puntos.map.redanttimelast, &Puntos.map.redanttimer},
    vine{18, Lang::vine, Lang::newvine, &Puntos.map.vinetimelast, &Puntos.map.vinetimer, true};

/// Saves stocks, and whatever must be saved along with them.
void SaveStocks(Writers what) {
    if (Outbox::Shut()) return;
    if (Puntos.clan.hasclan) what = what | Writer::ClanAsk | Writer::ClanDons;
    Online::SaveSrvTime();
    Outbox::Save(what);
}

/// Is there while the map closes, and goes with it: so whoever opens a scene needn't know how the player came there.
class Closing : public Single<Closing> {};

/// Waits for the answers to open deals first (see Database::Agree): the player pays when they arrive. The window
/// doesn't wait with it: for the player, the game is closed.
Handler QuitOnceWritten() {
    constexpr float patience = 3;
    Window::Hide();
    Sound::Close();
    const double end = Clock::Real() + patience;
    bool written = false;
    for (bool open = true; open && Clock::Real() < end;) {
        open = Services::Agreeing();
        written = co_await Outbox::Answered(patience);
        open = open || Services::Agreeing();
    }
    if (!written) spdlog::warn("The last save was not confirmed");
    Stage::Quit();
}

/// Enters a creature into the collection. A golden one replaces an ordinary one.
void Collect(const DefInsect& creature) {
    if (creature.type < 0 || creature.type >= static_cast<int>(Puntos.creatures.colnew.size())) return;
    int& owned = Puntos.creatures.colnew[creature.type];
    if (owned == 0 || (owned == 1 && creature.skin >= 1)) owned = creature.skin + 1;
}

}  // namespace

// --- On the home map ---

void SaveData::Started() {
    Puntos.account.cansavenow = false;
    Online::Watch();
    const Account* account = Accounts::Current();
    if (account && !Puntos.account.firstday) {
        Puntos.account.firstday = static_cast<int>((account->created + from1900To1970) / 86'400'000);
    }
    if (NewDayWaits()) {
        Puntos.events.lastday = Today();
        Reload::Ask();
    }
}

void SaveData::Frame() {
    if (leaving) return;
    WelcomeBack();
    if (Puntos.account.firstimer == 1 && std::exchange(Puntos.account.cansavenow, false)) {
        complete = true;
        Puntos.account.alreadysaved = false;  // so opening the next window saves
        FullSave::BeginInterval();
    }
    if (!FullSave::IntervalPassed()) return;
    Puntos.account.alreadysaved = false;
    if (complete) SaveAll(false);
}

/// Does what is due after an absence. What the player is being told about an earlier one stays until it is closed: it
/// is told only once.
void SaveData::WelcomeBack() {
    if ((!Reload::Asked() && !TimeAway::HasToPay()) || Stage::Find("pendatkpanel") || Stage::Find("idlepanel")) return;
    Reload::GoIfAsked();
    Tell(homeMap.gather, 0);
}

// A phone may end the game while it is in the background.
void SaveData::FocusLost() {
    if (complete && !MapCloses() && !Outbox::Shut()) FullSave::Run(FullSave::Periodic);
}

// A player who closes the window a second time doesn't want to wait. The map may also have failed to load because the
// game is offline, while the results of a raid still wait to be sent.
void SaveData::QuitAsked() {
    if (Outbox::Shut() || leaving || Online::HoldsQuit() || (!complete && !Online::IsOffline())) return;
    leaving = true;
    SaveAndQuit();
}

void SaveData::SaveAndQuit() {
    FullSave::Run(The() && The()->complete ? FullSave::Quit : FullSave::QuitElsewhere);
    EndScene();
    Stage::HoldQuit();
    QuitOnceWritten();
}

bool SaveData::AtHome() { return The() && (The()->complete || Puntos.account.cansavenow); }

std::string SaveData::DateStart() {
    const Account* account = Accounts::Current();
    return account ? LongDate((account->created + from1900To1970) / 1000) : "";
}

// --- Everything at once ---

void SaveData::SaveAll(bool force) {
    if (Outbox::Shut() || (!force && Puntos.account.alreadysaved)) return;
    FullSave::Run(force ? FullSave::Forced : FullSave::Periodic);
    if (!force) return;
    // Away from the map, the creature still counts as there.
    Puntos.map.insectinmapwaits = Puntos.map.insectinmapwaits || Puntos.map.insectinmap;
    Clock::scale = 0;  // what ants bring home after this save would be outside again when the map reopens
}

bool SaveData::SaveAfterQuit() {
    if (Outbox::Shut() || Online::IsOffline()) return false;
    SaveAndQuit();
    return true;
}

// --- The map closes ---

bool SaveData::CloseMap() {
    if (Puntos.dungeon.dungeon || MapCloses()) return false;
    if (The() && The()->complete) SaveAll(true);
    EndScene();
    Tell(homeMap.cover);
    return true;
}

bool SaveData::MapCloses() { return Closing::The(); }

void SaveData::EndScene() {
    Clock::scale = 0;  // what is gathered from now on would be lost
    if (!MapCloses()) Stage::Add("closing").Add<Closing>();
}

// --- The nest ---

void SaveData::InitialWrite() {
    if (Outbox::Shut() || Puntos.account.curday) return;
    Puntos.account.firstimer = 1;
    Puntos.account.curday = Puntos.account.firstday = Puntos.events.lastday = Today();
    Puntos.raid.pherobdaily += 3;  // others may have been won already
    Outbox::Save(Writer::First);
    Tell(homeMap.drawDailies);
}

void SaveData::SaveTimes(int chamber, bool starting) {
    if (chamber < 0 || chamber >= static_cast<int>(std::size(chambers))) return;
    const Chamber& row = chambers[chamber];
    const int level = Puntos.chambers[chamber].level;
    if (starting) {
        constexpr int forGuests = 10;
        Puntos.chambers[chamber].start = ServerSecond();
        Tell(homeMap.startCountdown, chamber, Puntos.account.guest ? forGuests : (*row.time)[level]);
    }
    if (Outbox::Shut()) return;
    Online::SaveSrvTime();
    // Level and start are written together: otherwise a game killed in between could lose an upgrade, or give one away.
    const std::string node = "Chambers/" + std::string(row.node);
    Outbox::Write(node + "/level", level);
    Outbox::Write(node + "/time", starting ? ServerSecond() : 0);
}

void SaveData::SaveResources() { SaveStocks(Writer::Resources); }
void SaveData::SaveResForced() { SaveStocks(Writer::ResForced); }

void SaveData::SaveStats() {
    Puntos.statistics.fuseattempts = Puntos.statistics.fusesuccess + Puntos.statistics.fusefails;
    Outbox::Save(Writer::Stats);
}

void SaveData::SaveColonyKilled() {
    if (Outbox::Shut()) return;
    Outbox::Save(Writer::RedAnts);
    redColony.Fell();
    Outbox::Write("RedAnts/LastTimeKilled", ServerSecond());
}

void SaveData::SaveRedColonyAfterRespawn() {
    Outbox::Save(Writer::RedAnts);
    Outbox::Write("RedAnts/LastTimeKilled", 0);
    redColony.Came();
}

// --- Days, quests and looks ---

void SaveData::SaveDailyBonus() {
    if (Outbox::Shut()) return;
    Outbox::Write("Premium/BD", Puntos.events.bonusday);
    Puntos.events.bonusday = 0;
    Outbox::Save(Writer::DailyBonus);
}

void SaveData::SaveSkins(bool newunlocked) {
    if (Puntos.chambers[Chamber::Queen].level >= 2) Outbox::Write(Outbox::Raids() / "Skin", Puntos.skins.skinselected);
    Outbox::Save(newunlocked ? Writer::SkinBought : Writer::SkinChosen);
}

void SaveData::SaveSkins2(bool newunlocked) {
    if (Puntos.chambers[Chamber::Queen].level >= 2)
        Outbox::Write(Outbox::Raids() / "Skin2", Puntos.skins.skin2selected);
    Outbox::Save(newunlocked ? Writer::Skin2Bought : Writer::Skin2Chosen);
}

void SaveData::SaveQuests(int i) {
    if (!Outbox::Shut()) Outbox::Write("QuestsNew/" + std::to_string(i), QuestText(i));
}

// --- What is on the map ---

void SaveData::SaveInsectKilled() {
    if (Outbox::Shut()) return;
    Puntos.map.insectinmapwaits = false;
    Outbox::Save(Writer::Creature);
    creature.Fell();
    Outbox::Write("InsectInMap/LastTimeKilled", ServerSecond());
}

void SaveData::SaveInsectAfterRespawn() {
    if (Outbox::Shut()) return;
    Puntos.map.insectinmapwaits = false;
    Outbox::Write("InsectInMap/LastTimeKilled", 0);
    Outbox::Save(Writer::Creature);
    creature.Came();
}

void SaveData::SaveDayNight(int cycle) { Outbox::Write("Premium/DayCycle", cycle); }

void SaveData::SaveVineAfterSpawn(Vec2 pos) {
    if (Outbox::Shut()) return;
    Outbox::Write("VineInMap/GPrice", Puntos.map.vinegemprice);
    Outbox::Write("VineInMap/LastKilled", 0);
    Outbox::Write("VineInMap/Active", 1);
    Outbox::Write("VineInMap/LocX", Rounded(pos.x));
    Outbox::Write("VineInMap/LocY", Rounded(pos.y));
    vine.Came();
}

void SaveData::SaveVineAfterDead() {
    if (Outbox::Shut()) return;
    Online::SaveSrvTime();
    vine.Fell();
    Outbox::Write("VineInMap/LastKilled", ServerSecond());
    Outbox::Write("VineInMap/Active", 0);
}

void SaveData::AnnounceReturns() {
    for (const Return* who : {&creature, &farm, &redColony, &vine}) {
        if (*who->fell > 0 && who->Left() > 0) who->Announce();
    }
}

void SaveData::SaveAphidFarm() {
    if (Outbox::Shut()) return;
    Outbox::Write("AphidFarm/Active", Puntos.map.aphidfarminmap ? 1 : 0);
    if (Puntos.map.aphidfarminmap) {
        Outbox::Write("AphidFarm/FireAnts", Puntos.map.aphidfarmfireants);
        Outbox::Write("AphidFarm/LocX", std::to_string(Rounded(Puntos.map.aphidfarmpos.x)));
        Outbox::Write("AphidFarm/LocY", std::to_string(Rounded(Puntos.map.aphidfarmpos.y)));
        Outbox::Write("AphidFarm/LastTimeKilled", 0);
        farm.Came();
    }
}

void SaveData::SaveAphidsConquered() {
    if (Outbox::Shut()) return;
    farm.Fell();
    Outbox::Write("AphidFarm/LastTimeKilled", ServerSecond());
    Outbox::Write("AphidFarm/Active", 0);
    Outbox::Write("AphidFarm/FireAnts", 0);
    SaveConvoy();
}

void SaveData::SaveConvoy() {
    Outbox::Write("AphidFarm/Convoy", Puntos.map.aphidworkers);
    Outbox::Write("AphidFarm/Arrived", Puntos.map.aphidworkersarrived);
    SaveResForced();
}

void SaveData::SaveFruitTimer(int type) {
    Outbox::Write("Premium/Fruit/Timer", ServerSecond());
    Outbox::Write("Premium/Fruit/source", 0);
    Outbox::Write("Premium/Fruit/Type", type);
}

// --- Creatures ---

void SaveData::SaveArmy() {
    if (Outbox::Shut()) return;
    for (const auto& creature : Puntos.creatures.creatures) Collect(*creature);
    for (const auto& creature : Puntos.creatures.storedins) Collect(*creature);
    if (Puntos.chambers[Chamber::Creatures].level >= 1 && !Puntos.creatures.tamingspecies)
        Outbox::Remove("InsectArmy/Enslaving");
    Outbox::Save(Writer::Army);
    Outbox::Write(Outbox::Raids().At("DefVars/Army"), WriteList<DefInsect, ArmyToken>(Puntos.creatures.creatures));
}

void SaveData::SaveTaming(int type, bool starting, int skin) {
    if (Outbox::Shut()) return;
    if (!starting) return Outbox::Remove("InsectArmy/Enslaving");
    Puntos.creatures.tamingspecies = type;
    Puntos.creatures.tamingskin = skin;
    Puntos.creatures.tamingtime = ServerSecond();
    Outbox::Save(Writer::Taming);
}

void SaveData::SaveCreatureUpgrades(const Upgrades& c) {
    if (Outbox::Shut()) return;
    const std::string species = std::to_string(c.cr), levels = LabText(c);
    Outbox::Write("InsectArmy/Lab/" + species, levels);
    Outbox::Write(Outbox::Raids().At("DefVars/Lab") / species, levels);
}

// --- Garden ---

void SaveData::SaveFCannons() {
    if (Puntos.chambers[Chamber::Water].level >= 1 && !Puntos.garden.myplants.empty()) Outbox::Save(Writer::DefPlants);
}

// --- The seasonal event that runs ---

void SaveData::SaveEventTimer(bool start) {
    const SeasonalEvent* event = RunningEvent();
    if (!event || Outbox::Shut()) return;
    FeastProgress& feast = event->Progress();
    feast.timer = ServerSecond();
    feast.day = std::max<int64_t>(feast.day, 1);
    Outbox::Write(EventPath(event->timerkey), ServerSecond());
    Outbox::Write(EventPath("Active"), start ? 1 : 0);
    Outbox::Save(Writer::EventTimer);
    SaveResources();
}

void SaveData::SaveEventDaily() {
    const SeasonalEvent* event = RunningEvent();
    if (!event) return;
    ++event->Progress().claimed;
    Outbox::Save(Writer::EventDaily);
    ++event->Progress().ticked;
}

// --- Co-op rooms and the pond ---

void SaveData::SaveTertries() { Outbox::Save(Writer::Tertries); }
void SaveData::SaveCrabtries() { Outbox::Save(Writer::Crabtries); }

void SaveData::SaveTerOff(bool enable) {
    Puntos.map.tertimelast = enable ? ServerSecond() : 0;
    if (!enable) Puntos.map.termitesoff = false;
    Outbox::Write("Premium/TerOff", Puntos.map.tertimelast);
}

// --- Clan ---

void SaveData::SaveClanInfo(bool member, const std::string& name, int rank, const std::string& color) {
    Outbox::Write("Clan/has", member ? 1 : 0);
    if (member) {
        Outbox::Write("Clan/name", name);
        Outbox::Write("Clan/rank", rank);
        Outbox::Write("Clan/color", color);
    } else if (!Puntos.clan.clanskicked.empty()) {
        Outbox::Save(Writer::ClanBans);
    }
}

void SaveData::SaveDayJoinedClan() {
    Puntos.clan.lastdayjoinedclan = Today();
    Outbox::Write("Clan/lastday", Puntos.clan.lastdayjoinedclan);
}

// --- What other players see ---

/// With the time of now, not with `ServerSecond`, which stands still after a long absence (see Online::TellTime).
void SaveData::MarkOnline() {
    if (Online::IsOffline()) return;
    if (Puntos.chambers[Chamber::Queen].level >= 2) Outbox::Write(Outbox::Match() / "log", ServerTime::Seconds());
    if (Puntos.clan.hasclan) Tell(homeMap.clanStillOnline);
}

void SaveData::InitialSavePVPData() {
    if (Puntos.chambers[Chamber::Queen].level >= 2)
        Outbox::Write(Outbox::Raids() / "Nickname", Puntos.account.nickname);
}

void SaveData::SaveShieldFromGemShop(int64_t secs, int shieldhours) {
    Outbox::Write(Outbox::Match() / "sh", secs);
    Outbox::Write(Outbox::Match() / "shpr", shieldhours);
}

void SaveData::SaveMemKickedRanking(const std::string& nick) {
    if (nick.size() >= 3) Outbox::Write(Outbox::Shared() / "Ranking" / nick / "Clan", " ");
}

void SaveData::SavePendAttacks() {
    RaidRecord::ForgetRaids();
    Tell(homeMap.refreshStocks);
}
