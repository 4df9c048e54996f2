/*
 * Ties the stored names of the saved colony's records to the live `int` fields in Puntos, one
 * table for each record. Through a row's pointer a writer reads the current value and a loader
 * sets it, so one table serves both directions and holds no values of its own. The topics are
 * global objects, so the addresses of their fields are constants and the tables can be constexpr.
 * Taking these addresses needs the full topic types, which is why the topics' own headers are
 * included: puntos.h only declares them.
 */
#pragma once

#include <string_view>

#include "state/colony.h"
#include "state/statistics.h"
#include "state/stocks.h"

/// A member of a record in the saved colony. Names and order are part of the stored format: a writer and a loader both
/// walk the record's list.
struct SavedMember {
    // Independent of the C++ name: "RedColoniesDefeated" stands for `redqueenskilled`. Renaming
    // the field leaves the stored format alone, changing this text doesn't.
    std::string_view name;
    // Points into a topic, so a write through it changes the running game at once. Only plain
    // `int` fields fit here.
    int* field;
};

// Of the pheromones, only `pheroammount` has a row; those won in the gold, platinum and diamond
// leagues are in other StockState fields.
inline constexpr SavedMember Resource[] = {
    {"Fungus", &Puntos.stock.fungusammount},
    {"Leaves", &Puntos.stock.leafammount},
    {"Seeds", &Puntos.stock.seedammount},
    {"InsectParts", &Puntos.stock.insectammount},
    {"Honeydew", &Puntos.stock.honeyammount},
    {"Resine", &Puntos.stock.resineammount},
    {"Water", &Puntos.stock.waterammount},
    {"Pheromones", &Puntos.stock.pheroammount},
    {"Gems", &Puntos.stock.gems},
};

// Spellings such as "RedWorkesKilled" are what a stored colony holds, so they have to stay as they
// are.
inline constexpr SavedMember Stats[] = {
    {"PlayerDeaths", &Puntos.statistics.playerdeaths},
    {"WorkerDeaths", &Puntos.statistics.workerdeaths},
    {"SoldierDeaths", &Puntos.statistics.soldierdeaths},
    {"InsectDefeated", &Puntos.statistics.insectsdefeated},
    {"RedWorkesKilled", &Puntos.statistics.redworkerskilled},
    {"RedSoldierKilled", &Puntos.statistics.redsoldierskilled},
    {"RedColoniesDefeated", &Puntos.statistics.redqueenskilled},
    {"InsectCaptured", &Puntos.statistics.insectscaptured},
    {"FuseAttempts", &Puntos.statistics.fuseattempts},
    {"FuseSuccess", &Puntos.statistics.fusesuccess},
    {"FuseFails", &Puntos.statistics.fusefails},
    {"PVPBattles", &Puntos.statistics.pvpbattles},
    {"PVPWins", &Puntos.statistics.pvpwins},
    {"PVPLoses", &Puntos.statistics.pvploses},
    {"AphidConq", &Puntos.statistics.aphidconquered},
    {"FireAntsKilled", &Puntos.statistics.fireantskilled},
    {"DungAttempts", &Puntos.statistics.dungattempts},
    {"DungCleared", &Puntos.statistics.dungcleared},
    {"AphidsGem", &Puntos.statistics.aphidsgem},
    {"TermitesKilled", &Puntos.statistics.termiteskilled},
    {"GemFuse25", &Puntos.statistics.gemfusion25},
    {"GemFuse50", &Puntos.statistics.gemfusion50},
    {"CoopRewards", &Puntos.statistics.cooprewards},
    {"CoopRevs", &Puntos.statistics.cooprevs},
    {"CoopResets", &Puntos.statistics.coopresets},
    {"CoopBoosts", &Puntos.statistics.coopboosts},
    {"DRewarded", &Puntos.statistics.drewarded},
    {"BotWins", &Puntos.statistics.botwins},
    {"VineGemmed", &Puntos.statistics.vinegemmed},
    {"VineKilled", &Puntos.statistics.vinekilled},
    {"BeeMazes", &Puntos.statistics.beemazes},
    {"GemSpent", &Puntos.statistics.gemspent},
    {"CrabRewards", &Puntos.statistics.crabrewards},
    {"CrabsAdded", &Puntos.statistics.crabsadded},
    {"Day7Rew", &Puntos.statistics.day7rew},
};

/// Workers by job.
inline constexpr SavedMember Behavs[] = {
    {"Idle", &Puntos.colony.idleants},
    {"LeafFood", &Puntos.colony.behav2ammount},
    {"LeafLeaf", &Puntos.colony.behav1ammount},
    {"FoodQueen", &Puntos.colony.behav4ammount},
    {"SeedSeed", &Puntos.colony.behav6ammount},
    {"InsectInsect", &Puntos.colony.behav7ammount},
    {"ResinResin", &Puntos.colony.behav8ammount},
    {"WaterWater", &Puntos.colony.behav9ammount},
};
