#include "pvp/arena/enemy_colony.h"

#include <cmath>

#include "persistence/records.h"
#include "platform/services/database.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "pvp/raid_kind.h"
#include "server/raid_report.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/species.h"
#include "state/statistics.h"
#include "texts/typed.h"

static const Behaviour known("EnemyColony", Behaviour::Adds<EnemyColony>);

namespace {

constexpr double patience = 10;  // real seconds
constexpr int mostWorkers = 50, mostSoldiers = 80, mostStars = 4, mostStake = 3000, mostParts = 1000;
constexpr int mostPoints = 1'000'000;
constexpr int mostShopLevels = 15, mostLabLevels = 10, mostChamberLevels = 12;
constexpr size_t mostCreatures = 12, plantSpots = 4;

void Clear() {
    const RaidState fresh;
    const auto reset = [&](auto... fields) { ((Puntos.raid.*fields = fresh.*fields), ...); };
    reset(&RaidState::currentenemynick, &RaidState::enemyhasname, &RaidState::currentenemyclan,
          &RaidState::currentenemypvpscore, &RaidState::currentenemyelorating,
          &RaidState::currentenemybattlelogammount);
    reset(&RaidState::pvpworkers, &RaidState::pvpsoldiers, &RaidState::pvpsoldierslevel, &RaidState::pvpsoldiersdefout,
          &RaidState::pvpsoldiersdefin, &RaidState::pvpsoldiersdefqueen, &RaidState::pvpinsects,
          &RaidState::enemymejoras, &RaidState::enemyplants);
    reset(&RaidState::currentenemywspeed, &RaidState::currentenemysspeed, &RaidState::currentenemyshp,
          &RaidState::currentenemyvhp, &RaidState::currentenemyvatk, &RaidState::currentenemyvrange);
    reset(&RaidState::pvpresvarfood, &RaidState::pvpresvarleaf, &RaidState::pvpresvarseed, &RaidState::pvpresvarinsectp,
          &RaidState::pvpfungus, &RaidState::pvpleaf, &RaidState::pvpseed, &RaidState::pvpinsectpart);
    reset(&RaidState::pvpfinishloading, &RaidState::pvpenemyunits, &RaidState::pvpenemytargets,
          &RaidState::pvpenemyflytrap);
    Puntos.skins.enemyskinselected = Puntos.skins.enemyskin2selected = 0;
}

/// Counts the defenders that can die, including the queen.
void Count() {
    Puntos.raid.pvpenemyflytrap = Puntos.raid.currentenemyvhp > 0 ? 1 : 0;
    const auto targets = std::ranges::count_if(
        Puntos.raid.pvpinsects, [](const auto& creature) { return FindSpecies(creature->type)->Traits().target; });
    Puntos.raid.pvpenemytargets = static_cast<int>(targets) + Puntos.raid.pvpenemyflytrap;
    Puntos.raid.pvpenemyunits = Puntos.raid.pvpsoldiers + Puntos.raid.pvpworkers + 1 +
                                static_cast<int>(Puntos.raid.pvpinsects.size()) + Puntos.raid.pvpenemyflytrap;
}

// --- Another player's colony ---

/// Empty if the value is missing or not a number.
std::optional<int> Number(const Data& value) try {
    return value.Exists() ? std::optional(WholeOf(value)) : std::nullopt;
} catch (const Unreadable&) {
    return {};
}

int Within(int lowest, const Data& value, int highest) {
    return std::clamp(Number(value).value_or(std::max(lowest, 0)), lowest, highest);
}

std::string Name(const Data& value) {
    const std::string name = value.IsText() ? PlainText(value) : std::string();
    return Decoder(name);
}

/// If the owner has been away for long, half the amount, except that 1 stays 1.
int Halved(int amount) { return Puntos.raid.currentenemyinactive && amount > 1 ? amount / 2 : amount; }

void ReadSoldiers(const Data& soldiers) {
    Puntos.raid.pvpsoldiers = Halved(Within(0, soldiers["Total"], mostSoldiers));
    Puntos.raid.pvpsoldierslevel = Halved(Within(0, soldiers["level"], mostChamberLevels));
    int free = Puntos.raid.pvpsoldiers;
    const auto post = [&](const char* name) {
        const int there = Within(0, soldiers[name], free);
        free -= there;
        return there;
    };
    Puntos.raid.pvpsoldiersdefout = post("defendingEntrance");
    Puntos.raid.pvpsoldiersdefin = post("defendingAnthill");
    Puntos.raid.pvpsoldiersdefqueen = post("defendingQueen");
}

void AddCreature(DefInsect creature, bool mayDesert) {
    const Species* species = FindSpecies(creature.type);
    if (!species || Puntos.raid.pvpinsects.size() == mostCreatures) return;
    if (mayDesert && Puntos.raid.currentenemyinactive) {
        if (species->Traits().deserts) return;
        creature.stars = Halved(creature.stars);
    }
    creature.stars = std::clamp(creature.stars, 1, mostStars);
    creature.skin = std::clamp(creature.skin, 0, 1);
    creature.pos = std::clamp(creature.pos, 0, 3);
    Puntos.raid.pvpinsects.push_back(std::make_shared<DefInsect>(creature));
}

/// Calls `read` for each record of a list that is stored as one string, and skips those that are unreadable.
template <class Read>
void ForEach(const Data& list, char between, Read read) {
    if (!list.IsText() && !list.IsNumber()) return;
    std::string text = PlainText(list);
    if (text.starts_with('!')) text.erase(0, 1);
    if (text.size() < 2) return;
    const Cells cells(text, between);
    for (size_t i = 0; i < cells.Count(); ++i) {
        try {
            read(cells.Text(i));
        } catch (const Unreadable&) {
        }
    }
}

void ReadArmy(const Data& defence) {
    if (defence["Army"].Exists()) {
        return ForEach(defence["Army"], ArmyToken::between, [](std::string_view text) {
            DefInsect creature = ArmyToken::Read(text);
            creature.saveddb = true;
            AddCreature(creature, true);
        });
    }
    // The old format, still found in colonies that haven't been played for a long time.
    for (const auto& [list, type] : {std::pair{"Spiders", 1}, {"Mantis", 2}}) {
        for (const auto& [key, creature] : defence[list].Children()) {
            AddCreature({.stars = Within(1, creature["stars"], mostStars),
                         .type = type,
                         .pos = Within(0, creature["defplace"], 3),
                         .skin = Within(0, creature["skin"], 1)},
                        false);
        }
    }
}

void ReadLab(const Data& lab) {
    for (const auto& [key, levels] : lab.Children()) {
        const Species* species = FindSpecies(Number(Data(key)).value_or(0));
        if (!species || !levels.IsText()) continue;
        const std::string text = PlainText(levels);
        const Cells cells(text, '_');
        const auto level = [&](size_t i) {
            return i < cells.Count() ? Within(0, Data(cells.Text(i)), mostLabLevels) : 0;
        };
        Puntos.raid.enemymejoras.push_back(std::make_shared<Upgrades>(Upgrades{
            .cr = species->id, .lvhp = level(0), .lvatksp = level(1), .lvspeed = level(2), .profile = species->lab}));
    }
}

/// Reads only as many records as there are spots, even if some of those plants aren't placed.
void ReadPlants(const Data& plants) {
    size_t seen = 0;
    ForEach(plants, '!', [&](std::string_view text) {
        if (seen++ >= plantSpots) return;
        Defplant plant;
        FromText(text, plant);
        if (plant.pos > 0) Puntos.raid.enemyplants.push_back(std::make_shared<Defplant>(plant));
    });
}

void ReadStakes(const Data& stakes) {
    const auto half = [](int stake) { return stake < 0 ? stake : (stake + 1) / 2; };
    Puntos.raid.pvpfungus = half(Puntos.raid.pvpresvarfood = Within(0, stakes["Fungus"], mostStake));
    Puntos.raid.pvpleaf = half(Puntos.raid.pvpresvarleaf = Within(0, stakes["Leaves"], mostStake));
    Puntos.raid.pvpseed = half(Puntos.raid.pvpresvarseed = Within(0, stakes["Seeds"], mostStake));
    Puntos.raid.pvpinsectpart = half(Puntos.raid.pvpresvarinsectp = Within(-1, stakes["InsectParts"], mostParts));
}

}  // namespace

void EnemyColony::LoadPVPPuntos(const Data& record) {
    Clear();
    const std::string nick = Name(record["Nickname"]);
    Puntos.raid.enemyhasname = !nick.empty();
    Puntos.raid.currentenemynick = nick.empty() ? "Enemy" : nick;
    Puntos.raid.currentenemyclan = Name(record["Clan"]);
    Puntos.skins.enemyskinselected = Within(0, record["Skin"], SkinState::lastcolour);
    const int costume = Number(record["Skin2"]).value_or(-1);
    const bool sewn = costume >= 0 && costume < static_cast<int>(Puntos.skins.skins2unlocked.size());
    Puntos.skins.enemyskin2selected = sewn ? costume : -1;
    Puntos.raid.currentenemypvpscore = Within(0, record["PVPScore"], mostPoints);
    Puntos.raid.currentenemyelorating = Within(0, record["Rating"], mostPoints);

    const Data& defence = record["DefVars"];
    Puntos.raid.pvpworkers = Within(0, defence["Workers"], mostWorkers);
    ReadSoldiers(defence["Soldiers"]);
    ReadArmy(defence);
    const Data &honey = record["Bonus"], &resin = record["BonusR"];
    Puntos.raid.currentenemywspeed = Within(0, honey["wspeed"], mostShopLevels);
    Puntos.raid.currentenemysspeed = Within(0, honey["sspeed"], mostShopLevels);
    Puntos.raid.currentenemyshp = Halved(Within(0, honey["shp"], mostShopLevels));
    if (!Puntos.raid.currentenemyinactive) {
        ReadLab(defence["Lab"]);
        ReadPlants(defence["DefPlants"]);
        Puntos.raid.currentenemyvhp = Within(0, resin["vhp"], RaidState::venushp.Top());
        Puntos.raid.currentenemyvatk = Within(0, resin["vatk"], RaidState::venusatkspeed.Top());
        Puntos.raid.currentenemyvrange = Within(0, resin["vrange"], RaidState::venusrange.Top());
    }
    ReadStakes(record["ResVars"]);
    Puntos.raid.currentenemybattlelogammount = static_cast<int>(RaidReport::NextNumber(record["PendAttacks"]));
    Count();
    Puntos.raid.pvpfinishloading = true;
}

// --- Dr.Quorril's colony ---

namespace {

constexpr DefInsect first[] = {{1, 1, 1}, {1, 2, 2}, {1, 3, 3}};
constexpr DefInsect second[] = {{1, 1, 1}, {1, 2, 2}, {1, 3, 3}, {1, 5, 1}, {1, 3, 2}, {1, 2, 3}};
constexpr DefInsect third[] = {{2, 7, 1}, {2, 2, 2}, {2, 1, 3}, {2, 9, 1}, {2, 5, 2}, {2, 6, 3}, {2, 3, 2}, {2, 11, 1}};

struct MadeUp {
    int captured;  // for players who have tamed at most this many creatures
    int workers, soldiers, out, in, queen;
    std::span<const DefInsect> creatures;
    bool plants = false;  // one that shoots, and a flytrap
};
constexpr MadeUp madeUp[] = {
    {2, 10, 15, 5, 5, 5, {}},
    {20, 15, 20, 5, 8, 7, first},
    {100, 15, 30, 10, 10, 10, second},
    {INT32_MAX, 25, 50, 15, 15, 20, third, true},
};

}  // namespace

void EnemyColony::LoadBotPuntos() {
    constexpr int stake = 10, parts = 3;
    Clear();
    const MadeUp& colony = *std::ranges::find_if(
        madeUp, [](const MadeUp& each) { return Puntos.statistics.insectscaptured <= each.captured; });
    Puntos.raid.currentenemynick = "Dr.Quorril";
    Puntos.raid.currentenemypvpscore = 200;
    Puntos.raid.currentenemyelorating = 1000;
    Puntos.raid.pvpworkers = colony.workers;
    Puntos.raid.pvpsoldiers = colony.soldiers;
    Puntos.raid.pvpsoldierslevel = Puntos.chambers[Chamber::Queen].level;
    Puntos.raid.pvpsoldiersdefout = colony.out;
    Puntos.raid.pvpsoldiersdefin = colony.in;
    Puntos.raid.pvpsoldiersdefqueen = colony.queen;
    for (const DefInsect& creature : colony.creatures) {
        Puntos.raid.pvpinsects.push_back(std::make_shared<DefInsect>(creature));
    }
    if (colony.plants) {
        Puntos.raid.enemyplants.push_back(std::make_shared<Defplant>(
            Defplant{.type = 1, .level = 5, .dmg = 15, .atkrate = 15, .range = 15, .hp = 15, .pos = 1}));
        Puntos.raid.currentenemyvhp = 1;
    }
    for (const auto good : {&Puntos.raid.pvpresvarfood, &Puntos.raid.pvpresvarleaf, &Puntos.raid.pvpresvarseed,
                            &Puntos.raid.pvpfungus, &Puntos.raid.pvpleaf, &Puntos.raid.pvpseed}) {
        *good = stake;
    }
    Puntos.raid.pvpresvarinsectp = Puntos.raid.pvpinsectpart = Puntos.chambers[Chamber::Parts].level >= 1 ? parts : 0;
    Count();
    // His butterfly isn't counted, although it can be killed.
    Puntos.raid.pvpenemyunits = colony.soldiers + colony.workers + Puntos.raid.pvpenemytargets + 1;
    Puntos.raid.pvpfinishloading = true;
}

// --- The scene opens ---

void EnemyColony::Started() {
    if (RaidKind::Now().invented) return LoadBotPuntos();
    Clear();
    Start(LosePatience());
    Start(Fetch());
}

Routine EnemyColony::Fetch() {
    const DataNode place = Database::Open(Puntos.account.bdp) / "PVP" / Puntos.raid.currentenemyid;
    const Reading record = co_await place.Read();
    if (!record || !record.value.Exists()) co_return GoHome();
    LoadPVPPuntos(record.value);
    StopRoutines();
}

Routine EnemyColony::LosePatience() {
    co_await RealSeconds(patience);
    GoHome();
}

void EnemyColony::GoHome() {
    StopRoutines();
    Puntos.raid.returnfrompvp = Puntos.quests.dontshowtut = Puntos.raid.enemymissing = true;
    Stage::OpenScene("Scene01");
}
