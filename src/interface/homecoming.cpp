#include "interface/homecoming.h"

#include "economy/deeds.h"
#include "economy/quests.h"
#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/stage/layout.h"
#include "state/puntos.h"
#include "units/bonuses.h"

static const Behaviour known("Homecoming", Behaviour::Adds<Homecoming>);

namespace {

constexpr int crabsForACreature = 15, feastCrabs = 3, christmas = 2;

/// The clan's share, when it was its leader's room.
void PayClan() {
    constexpr int clanRoom = 1, leader = 1;
    if (Puntos.coopmode == clanRoom && Puntos.cooprank == leader) Unbuilt("clans: the share of a won room");
}

void TermitesBeaten() {
    ++Puntos.cooprewards;
    SaveData::SaveTertries();
    SaveData::SaveTerOff(true);
    PayClan();
}

void CrabBeaten() {
    ++Puntos.crabrewards;
    if (Puntos.crabbar < crabsForACreature) {
        ++Puntos.crabbar;
        SaveData::SaveCrabPts();
    }
    SaveData::SaveCrabtries();
    PayClan();
}

void FeastCrabBeaten() {
    const bool counts = std::exchange(Puntos.xcrabcoop, false) && Puntos.evento == christmas;
    if (!counts || Puntos.xcrabbar >= feastCrabs) return;
    ++Puntos.xcrabbar;
    Unbuilt("events: a crab beaten at Christmas");
}

void FrogBeaten() {
    if (Puntos.frogpond == 2) Puntos.frogpond = 1;
    SaveData::SaveFrog();
    FlowerSeeds::AddRedSageSeed(1, false, true);
}

/// A room that was won: its mark, what it counts, and what it pays.
struct Room {
    bool GameState::*won;
    void (*counted)();
    int StockState::*stock = nullptr;
    int CoopState::*reward = nullptr;
    int perPetLevel = 0;
};
constexpr Room rooms[] = {
    {&GameState::returnfromcoopwin, TermitesBeaten, &StockState::resineammount, &CoopState::coopresinwin, 25},
    {&GameState::returnfromcrabwin, CrabBeaten, &StockState::insectammount, &CoopState::cooplegswin, 5},
    {&GameState::returnfromxcrabwin, FeastCrabBeaten},
    {&GameState::returnfromfrogwin, FrogBeaten, &StockState::honeyammount, &CoopState::honwin, 5},
};

void Take(const Room& room) {
    const bool practice = room.won == &GameState::returnfromfrogwin && (Puntos.frogtestmode || Puntos.frogpractice);
    if (practice || !std::exchange(Puntos.*room.won, false)) return;
    room.counted();
    if (!room.stock) return;
    const int pets = static_cast<int>(PetLevelWith(PetStat::RoomRewards)) * room.perPetLevel;
    Till::Credit({room.stock, Puntos.*room.reward + pets});
    SaveData::SaveResources(false);
}

void TakeRaid() {
    constexpr int most = 3, winBattles = 1;
    if (!std::exchange(Puntos.returnfrompvpwin, false)) return;
    const int held = Puntos.pheroammount + Puntos.pherogoldammount + Puntos.pheroplatammount + Puntos.pherodiaammount;
    const int won = std::min(held - Puntos.pvppherotemp, most);
    for (int i = 0; i < won; ++i) Happened(Deed::PheromoneWon);
    if (won > 0) {
        Quests::UpdateDaily(winBattles);
        if (Puntos.evento || Puntos.eventcr > 0) Unbuilt("events: activity for a raid");
        if (Puntos.hasclan) Unbuilt("clans: points for a raid");
    }
    Happened(Deed::RaidWon);
}

// --- What only concerned the fight ---

constexpr bool GameState::*marks[] = {
    &GameState::botbattle,           &GameState::pvpfinishloading,     &GameState::returnfrompvp,
    &GameState::pvpfinishpopulating, &GameState::pvpqueenunderattack,  &GameState::dungeon,
    &GameState::alreadysaved,        &GameState::currentenemyinactive, &GameState::xcrabcoop};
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
    for (const Room& room : rooms) Take(room);
    if (Puntos.returnfrompvp) ForgetTheFight();
    TakeRaid();
}
