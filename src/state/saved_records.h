#pragma once

#include <string_view>

#include "state/colony.h"
#include "state/statistics.h"
#include "state/stocks.h"

/// A member of a record in the saved colony. Names and order are part of the stored format: a writer and a loader both
/// walk the record's list.
template <class Topic>
struct SavedMember {
    std::string_view name;
    int Topic::*field;
};

inline constexpr SavedMember<StockState> Resource[] = {
    {"Fungus", &StockState::fungusammount},
    {"Leaves", &StockState::leafammount},
    {"Seeds", &StockState::seedammount},
    {"InsectParts", &StockState::insectammount},
    {"Honeydew", &StockState::honeyammount},
    {"Resine", &StockState::resineammount},
    {"Water", &StockState::waterammount},
    {"Pheromones", &StockState::pheroammount},
    {"Gems", &StockState::gems},
};

inline constexpr SavedMember<StatisticsState> Stats[] = {
    {"PlayerDeaths", &StatisticsState::playerdeaths},
    {"WorkerDeaths", &StatisticsState::workerdeaths},
    {"SoldierDeaths", &StatisticsState::soldierdeaths},
    {"InsectDefeated", &StatisticsState::insectsdefeated},
    {"RedWorkesKilled", &StatisticsState::redworkerskilled},
    {"RedSoldierKilled", &StatisticsState::redsoldierskilled},
    {"RedColoniesDefeated", &StatisticsState::redqueenskilled},
    {"InsectCaptured", &StatisticsState::insectscaptured},
    {"FuseAttempts", &StatisticsState::fuseattempts},
    {"FuseSuccess", &StatisticsState::fusesuccess},
    {"FuseFails", &StatisticsState::fusefails},
    {"PVPBattles", &StatisticsState::pvpbattles},
    {"PVPWins", &StatisticsState::pvpwins},
    {"PVPLoses", &StatisticsState::pvploses},
    {"AphidConq", &StatisticsState::aphidconquered},
    {"FireAntsKilled", &StatisticsState::fireantskilled},
    {"DungAttempts", &StatisticsState::dungattempts},
    {"DungCleared", &StatisticsState::dungcleared},
    {"AphidsGem", &StatisticsState::aphidsgem},
    {"TermitesKilled", &StatisticsState::termiteskilled},
    {"GemFuse25", &StatisticsState::gemfusion25},
    {"GemFuse50", &StatisticsState::gemfusion50},
    {"CoopRewards", &StatisticsState::cooprewards},
    {"CoopRevs", &StatisticsState::cooprevs},
    {"CoopResets", &StatisticsState::coopresets},
    {"CoopBoosts", &StatisticsState::coopboosts},
    {"DRewarded", &StatisticsState::drewarded},
    {"BotWins", &StatisticsState::botwins},
    {"VineGemmed", &StatisticsState::vinegemmed},
    {"VineKilled", &StatisticsState::vinekilled},
    {"BeeMazes", &StatisticsState::beemazes},
    {"GemSpent", &StatisticsState::gemspent},
    {"CrabRewards", &StatisticsState::crabrewards},
    {"CrabsAdded", &StatisticsState::crabsadded},
    {"Day7Rew", &StatisticsState::day7rew},
};

/// Workers by job.
inline constexpr SavedMember<ColonyState> Behavs[] = {
    {"Idle", &ColonyState::idleants},
    {"LeafFood", &ColonyState::behav2ammount},
    {"LeafLeaf", &ColonyState::behav1ammount},
    {"FoodQueen", &ColonyState::behav4ammount},
    {"SeedSeed", &ColonyState::behav6ammount},
    {"InsectInsect", &ColonyState::behav7ammount},
    {"ResinResin", &ColonyState::behav8ammount},
    {"WaterWater", &ColonyState::behav9ammount},
};
