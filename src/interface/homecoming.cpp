#include "interface/homecoming.h"

#include "clans/pool.h"
#include "colony/tree_handler.h"
#include "coop/framework/room_rules.h"
#include "economy/deeds.h"
#include "economy/skin_manager.h"
#include "economy/till.h"
#include "events/christmas_crab.h"
#include "garden/flower_seeds.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/dungeon.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/raid.h"
#include "state/settings.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"

static const Behaviour known("Homecoming", Behaviour::Adds<Homecoming>);

namespace {

bool LedClansRoom() {
    constexpr int clanRoom = 1, leader = 1;
    return Puntos.coop.coopmode == clanRoom && Puntos.coop.cooprank == leader;
}

void TermitesBeaten() {
    ++Puntos.statistics.cooprewards;
    SaveData::SaveTertries();
    SaveData::SaveTerOff(true);
    if (LedClansRoom()) ClanPool::WinRoom(1);
}

void CrabBeaten() {
    ++Puntos.statistics.crabrewards;
    if (Puntos.coop.crabbar < Puntos.coop.crabmaxbar) {
        ++Puntos.coop.crabbar;
        Outbox::Save(Writer::CrabPts);
    }
    SaveData::SaveCrabtries();
    if (LedClansRoom()) ClanPool::WinRoom(2);
}

void FeastCrabBeaten() {
    const bool counts = std::exchange(Puntos.events.xcrabcoop, false) && Puntos.events.evento == Feast::christmas;
    if (!counts) return;
    Puntos.events.xcrabbar = std::min(Puntos.events.xcrabbar + 1, ChristmasCrab::xprogress);
    Outbox::Save(Writer::EventOthers);
}

void FrogBeaten() {
    ++Puntos.statistics.frogrewards;
    if (Puntos.coop.frogbar < Puntos.coop.frogmaxbar) ++Puntos.coop.frogbar;
    if (Puntos.map.frogpond == 2) Puntos.map.frogpond = 1;
    Outbox::Save(Writer::Frog);
    FlowerSeeds::AddRedSageSeed(1, false, true);
}

/// Today's win is used up in the same moment in which it pays: whoever ends the game before that has lost neither.
void TakeRoom(int number, void (*counted)()) {
    const RoomRules& room = RoomRules::Of(number);
    if (!std::exchange(*room.won, false) || !room.Counts()) return;
    counted();
    Till::Credit(room.Prize());
    SaveData::SaveResources();
    if (*room.costumeWon) SkinManager::ComeHome();
}

void TakeRooms() {
    TakeRoom(1, TermitesBeaten);
    TakeRoom(2, CrabBeaten);
    TakeRoom(3, FrogBeaten);
    if (std::exchange(Puntos.events.returnfromxcrabwin, false)) FeastCrabBeaten();
}

/// Also a win that pays nothing sends the termites of the tree to rest. A rest may have ended while the player was
/// away.
void LetTermitesRest() {
    if (!Puntos.map.termitesoff) return;
    if (Puntos.map.tertimelast < 1) return SaveData::SaveTerOff(true);
    if (SecondsSince(Puntos.map.tertimelast) < Puntos.map.tertimer) return;
    SaveData::SaveTerOff(false);
    if (TreeHandler::The()) TreeHandler::The()->EnableTermites();
}

void TakeRaid() {
    constexpr int most = 3;
    if (!std::exchange(Puntos.raid.returnfrompvpwin, false)) return;
    const int held = Puntos.stock.pheroammount + Puntos.stock.pherogoldammount + Puntos.stock.pheroplatammount +
                     Puntos.stock.pherodiaammount;
    const int won = std::min(held - Puntos.raid.pvppherotemp, most);
    for (int i = 0; i < won; ++i) Happened(Deed::PheromoneWon);
    if (won > 0) {
        Happened(Deed::RaidPaid);
        if (Puntos.clan.hasclan) ClanPool::RaisePoints(won, true);
    }
    Happened(Deed::RaidWon);
}

// --- What only concerned the fight ---

constexpr bool* marks[] = {&Puntos.raid.botbattle,           &Puntos.raid.pvpfinishloading,
                           &Puntos.raid.returnfrompvp,       &Puntos.raid.pvpfinishpopulating,
                           &Puntos.raid.pvpqueenunderattack, &Puntos.dungeon.dungeon,
                           &Puntos.account.alreadysaved,     &Puntos.raid.currentenemyinactive,
                           &Puntos.events.xcrabcoop,         &Puntos.coop.frogpractice};
constexpr int* numbers[] = {&Puntos.colony.soldiersbreeding,
                            &Puntos.colony.eggsinmap,
                            &Puntos.colony.eggssoldierinmap,
                            &Puntos.raid.playerarmy,
                            &Puntos.raid.pvpenemyflytrap,
                            &Puntos.raid.playerunits,
                            &Puntos.raid.pvpenemyunits,
                            &Puntos.raid.pvpworkers,
                            &Puntos.raid.pvpsoldiers,
                            &Puntos.events.bonusday,
                            &Puntos.skins.enemyskinselected,
                            &Puntos.raid.currentenemyvhp,
                            &Puntos.raid.currentenemyvatk,
                            &Puntos.raid.currentenemyvrange,
                            &Puntos.raid.gottenfungus,
                            &Puntos.raid.gottenleaf,
                            &Puntos.raid.gottenseed,
                            &Puntos.raid.gotteninsectpart,
                            &Puntos.coop.coopdmg,
                            &Puntos.coop.coopmode,
                            &Puntos.coop.cooprank,
                            &Puntos.account.whereisplayer};
constexpr bool* boosters[] = {&Puntos.coop.boostspit,    &Puntos.coop.boostspeed,  &Puntos.coop.boostextra,
                              &Puntos.coop.boostplsp,    &Puntos.coop.boostcannon, &Puntos.coop.boostaphid,
                              &Puntos.coop.frogentergems};

void ForgetTheFight() {
    for (const auto mark : marks) *mark = false;
    for (const auto number : numbers) *number = 0;
    Puntos.skins.enemyskin2selected = -1;
    Puntos.raid.enemymejoras.clear();
    Puntos.raid.pvpinsects.clear();
    Puntos.raid.pendattacks.clear();
    Puntos.raid.enemyplants.clear();
    Puntos.coop.coopname = Puntos.coop.coopleaderid = Puntos.coop.coopclanleaderid = "temp";
    Puntos.coop.coopcolor = "000000";
    if (std::ranges::any_of(boosters, [](auto booster) { return *booster; })) ++Puntos.statistics.coopboosts;
    for (const auto booster : boosters) *booster = false;
    Puntos.coop.boostaccgems = 0;
}

/// Where the player has put the controls of the other scenes.
void KeepPlaces() {
    const std::tuple<Vec2, const char*, const char*> places[] = {
        {Puntos.settings.atkpospvp, "ppvpposx", "ppvpposy"},
        {Puntos.settings.recpospvp, "rrecpvpposx", "rrecpvpposy"},
        {Puntos.settings.atkposcoop1, "ccoop1posx", "ccoop1posy"},
        {Puntos.settings.atkposcoop2, "ccoop2posx", "ccoop2posy"},
        {Puntos.settings.atkposcoop3, "ccoop3posx", "ccoop3posy"}};
    for (const auto& [place, x, y] : places) {
        if (place == Vec2{}) continue;
        Settings::Set(x, place.x);
        Settings::Set(y, place.y);
    }
}

}  // namespace

void Homecoming::Started() {
    KeepPlaces();
    TakeRooms();
    LetTermitesRest();
    if (Puntos.raid.returnfrompvp) ForgetTheFight();
    TakeRaid();
}
