#include "interface/homecoming.h"

#include "colony/tree_handler.h"
#include "coop/framework/room_rules.h"
#include "coop/lobby/clan_manager.h"
#include "economy/deeds.h"
#include "economy/quests.h"
#include "economy/skin_manager.h"
#include "economy/till.h"
#include "events/christmas_crab.h"
#include "garden/flower_seeds.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/stage/layout.h"
#include "state/feasts.h"
#include "state/moments.h"
#include "state/puntos.h"

static const Behaviour known("Homecoming", Behaviour::Adds<Homecoming>);

namespace {

bool LedClansRoom() {
    constexpr int clanRoom = 1, leader = 1;
    return Puntos.coopmode == clanRoom && Puntos.cooprank == leader;
}

void TermitesBeaten() {
    ++Puntos.cooprewards;
    SaveData::SaveTertries();
    SaveData::SaveTerOff(true);
    if (LedClansRoom()) ClanManager::SaveClanDungDay();
}

void CrabBeaten() {
    ++Puntos.crabrewards;
    if (Puntos.crabbar < Puntos.crabmaxbar) {
        ++Puntos.crabbar;
        SaveData::SaveCrabPts();
    }
    SaveData::SaveCrabtries();
    if (LedClansRoom()) ClanManager::SaveClanCrabDay();
}

void FeastCrabBeaten() {
    const bool counts = std::exchange(Puntos.xcrabcoop, false) && Puntos.evento == Feast::christmas;
    if (!counts) return;
    Puntos.xcrabbar = std::min(Puntos.xcrabbar + 1, ChristmasCrab::xprogress);
    SaveData::SaveEventOthers();
}

void FrogBeaten() {
    ++Puntos.frogrewards;
    if (Puntos.frogbar < Puntos.frogmaxbar) ++Puntos.frogbar;
    if (Puntos.frogpond == 2) Puntos.frogpond = 1;
    SaveData::SaveFrog();
    FlowerSeeds::AddRedSageSeed(1, false, true);
}

/// Today's win is used up in the same moment in which it pays: whoever ends the game before that has lost neither.
void TakeRoom(int number, void (*counted)()) {
    const RoomRules& room = RoomRules::Of(number);
    if (!std::exchange(Puntos.*room.won, false) || !room.Counts()) return;
    counted();
    Till::Credit(room.Prize());
    SaveData::SaveResources();
    if (Puntos.*room.costumeWon) SkinManager::ComeHome();
}

void TakeRooms() {
    TakeRoom(1, TermitesBeaten);
    TakeRoom(2, CrabBeaten);
    TakeRoom(3, FrogBeaten);
    if (std::exchange(Puntos.returnfromxcrabwin, false)) FeastCrabBeaten();
}

/// Also a win that pays nothing sends the termites of the tree to rest. A rest may have ended while the player was
/// away.
void LetTermitesRest() {
    if (!Puntos.termitesoff) return;
    if (Puntos.tertimelast < 1) return SaveData::SaveTerOff(true);
    if (SecondsSince(Puntos.tertimelast) < Puntos.tertimer) return;
    SaveData::SaveTerOff(false);
    if (TreeHandler::The()) TreeHandler::The()->EnableTermites();
}

void TakeRaid() {
    constexpr int most = 3, winBattles = 1;
    if (!std::exchange(Puntos.returnfrompvpwin, false)) return;
    const int held = Puntos.pheroammount + Puntos.pherogoldammount + Puntos.pheroplatammount + Puntos.pherodiaammount;
    const int won = std::min(held - Puntos.pvppherotemp, most);
    for (int i = 0; i < won; ++i) Happened(Deed::PheromoneWon);
    if (won > 0) {
        Quests::UpdateDaily(winBattles);
        if (Puntos.hasclan) ClanManager::RaisePoints(won, true);
    }
    Happened(Deed::RaidWon);
}

// --- What only concerned the fight ---

constexpr bool GameState::*marks[] = {&GameState::botbattle,           &GameState::pvpfinishloading,
                                      &GameState::returnfrompvp,       &GameState::pvpfinishpopulating,
                                      &GameState::pvpqueenunderattack, &GameState::dungeon,
                                      &GameState::alreadysaved,        &GameState::currentenemyinactive,
                                      &GameState::xcrabcoop,           &GameState::frogpractice};
constexpr int GameState::*numbers[] = {
    &GameState::soldiersbreeding, &GameState::eggsinmap,          &GameState::eggssoldierinmap,
    &GameState::playerarmy,       &GameState::pvpenemyflytrap,    &GameState::playerunits,
    &GameState::pvpenemyunits,    &GameState::pvpworkers,         &GameState::pvpsoldiers,
    &GameState::bonusday,         &GameState::enemyskinselected,  &GameState::currentenemyvhp,
    &GameState::currentenemyvatk, &GameState::currentenemyvrange, &GameState::gottenfungus,
    &GameState::gottenleaf,       &GameState::gottenseed,         &GameState::gotteninsectpart,
    &GameState::coopdmg,          &GameState::coopmode,           &GameState::cooprank,
    &GameState::whereisplayer};
constexpr bool GameState::*boosters[] = {&GameState::boostspit,    &GameState::boostspeed,  &GameState::boostextra,
                                         &GameState::boostplsp,    &GameState::boostcannon, &GameState::boostaphid,
                                         &GameState::frogentergems};

void ForgetTheFight() {
    for (const auto mark : marks) Puntos.*mark = false;
    for (const auto number : numbers) Puntos.*number = 0;
    Puntos.enemyskin2selected = -1;
    Puntos.enemymejoras.clear();
    Puntos.pvpinsects.clear();
    Puntos.pendattacks.clear();
    Puntos.enemyplants.clear();
    Puntos.coopname = Puntos.coopleaderid = Puntos.coopclanleaderid = "temp";
    Puntos.coopcolor = "000000";
    if (std::ranges::any_of(boosters, [](auto booster) { return Puntos.*booster; })) ++Puntos.coopboosts;
    for (const auto booster : boosters) Puntos.*booster = false;
    Puntos.boostaccgems = 0;
}

/// Where the player has put the controls of the other scenes.
void KeepPlaces() {
    const std::tuple<Vec2, const char*, const char*> places[] = {{Puntos.atkpospvp, "ppvpposx", "ppvpposy"},
                                                                 {Puntos.recpospvp, "rrecpvpposx", "rrecpvpposy"},
                                                                 {Puntos.atkposcoop1, "ccoop1posx", "ccoop1posy"},
                                                                 {Puntos.atkposcoop2, "ccoop2posx", "ccoop2posy"},
                                                                 {Puntos.atkposcoop3, "ccoop3posx", "ccoop3posy"}};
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
    if (Puntos.returnfrompvp) ForgetTheFight();
    TakeRaid();
}
