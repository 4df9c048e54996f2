#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "state/creatures.h"
#include "state/garden.h"
#include "state/level_table.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A colony that could be raided.
struct Opponent {
    std::string id;
    int64_t shield = 0;    // server second at which it began
    int shieldprem = 0;    // hours that the shield lasts
    int64_t login = 0;     // server second at which the owner last played
    int64_t underatk = 0;  // server second at which a raid on it began; 0 for none
    int elo = 0;
    int pvpscore = 0;  // strength of its army
};

/// A raid that the colony suffered while the player was away.
struct Attacks {
    std::string nick;
    float percdestroyed = 0;
    uint64_t timestamp = 0;
    int elochange = 0;
    int funguslost = 0;
    int leaflost = 0;
    int seedlost = 0;
    int insectplost = 0;
    std::string clan;
};

/// The current raid, from the choice of an opponent to the way home, and the defence of the player's own nest.
struct RaidState {
    ListOf<Opponent> opsSaved;  // found by the last search and not yet raided

    // The opponent.
    std::string currentenemyid;
    std::string currentenemynick;
    bool enemyhasname = false;  // if not, `currentenemynick` is just "Enemy"
    std::string currentenemyclan;
    bool currentenemyinactive = false;  // the owner has been away for ten days: half the defence
    bool endsshield = false;            // the player has agreed to lose their own shield
    int currentenemypvpscore = 0;
    int currentenemyelorating = 0;
    int currentenemybattlelogammount = 0;  // number for the report that the raid leaves there
    int pvpworkers = 0;
    int pvpsoldiers = 0;
    int pvpsoldierslevel = 0;
    int pvpsoldiersdefout = 0;    // soldiers outside the nest,
    int pvpsoldiersdefin = 0;     // inside,
    int pvpsoldiersdefqueen = 0;  // and with the queen
    ListOf<DefInsect> pvpinsects;
    ListOf<Upgrades> enemymejoras;  // from the opponent's lab
    ListOf<Defplant> enemyplants;
    // Its levels in the shops.
    int currentenemywspeed = 0;  // workers' speed
    int currentenemysspeed = 0;  // soldiers' speed
    int currentenemyshp = 0;     // soldiers' strength
    int currentenemyvhp = 0;     // flytrap's health
    int currentenemyvatk = 0;    // flytrap's speed
    int currentenemyvrange = 0;  // flytrap's range

    // Loot: what the opponent has at stake, what can still be taken, what the player has taken.
    int pvpresvarfood = 0;
    int pvpresvarleaf = 0;
    int pvpresvarseed = 0;
    int pvpresvarinsectp = 0;
    int pvpfungus = 0;
    int pvpleaf = 0;
    int pvpseed = 0;
    int pvpinsectpart = 0;
    int gottenfungus = 0;
    int gottenleaf = 0;
    int gottenseed = 0;
    int gotteninsectpart = 0;

    // The fight.
    bool pvpfinishloading = false;
    bool pvpfinishpopulating = false;
    int pvpenemyunits = 0;
    int pvpenemytargets = 0;  // creatures and the flytrap
    int pvpenemyflytrap = 0;
    int pvpenemyfcannons = 0;  // plants that defend the nest
    bool pvpqueenunderattack = false;
    int playerunits = 0;
    int playerarmy = 0;      // soldiers called to follow
    bool botbattle = false;  // against Dr.Quorril
    bool testdef = false;    // a test against the player's own nest or a clan mate's: no losses are kept

    // The way home.
    bool returnfrompvp = false;
    bool enemymissing = false;  // the opponent's colony couldn't be loaded: the player is told at home
    int pherobdaily = 0;        // battle tokens: each raid costs one

    // The player's own defence.
    int pvpscore = 0;       // strength of the army, for finding equally strong opponents
    int defsoldierout = 0;  // percent of the soldiers
    int defsoldierin = 0;
    int defsoldierqueen = 0;
    std::array<int, 12> defposout{};  // 1 for each place that a creature has taken
    std::array<int, 12> defposin{};
    std::array<int, 12> defpos{};  // with the queen
    bool defchanged = false;       // by the player, who hasn't confirmed it yet
    int defpherolimit = 0;         // pheromones earned by holding out against raids

    // Raids suffered.
    ListOf<Attacks> pendattacks;
    bool pendattackexist = false;
    int pendattackelo = 0;  // the rating after them; 0: add up their changes

    // The flytrap, by its levels.
    static constexpr LevelTable<int> venushp{2000, 2000, 3000, 5000, 7500, 10000};
    static constexpr LevelTable<float> venusatkspeed{4.5, 4, 3.5, 3, 2.5, 2};      // seconds before it snaps
    static constexpr LevelTable<float> venuseatspeed{3.5, 3, 2.75, 2.5, 2.25, 2};  // and afterwards
    static constexpr LevelTable<float> venusrange{20, 23, 26, 30, 35, 40};

    // Plants that defend the nest. Their level and their own qualities improve these.
    static constexpr int pvpcnormalhp = 200;
    static constexpr int pvpchighhp = 300;
    static constexpr int pvpcnormaldmg = 10;
    static constexpr int pvpclowdmg = 3;
    static constexpr int pvpcnormalrange = 100;
    static constexpr int pvpchighrange = 200;
    static constexpr float pvpcnormalatkrate = 3;  // seconds
};
