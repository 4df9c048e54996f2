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
    int64_t shield = 0;  // server second at which it began
    int shieldprem = 0;  // hours
    int64_t login = 0;
    int64_t underatk = 0;
    int elo = 0;
    int pvpscore = 0;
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

/// A raid from the choice of an opponent to the way home, and the defence of the own nest.
struct RaidState {
    ListOf<Opponent> opsSaved;  // found by the last search and not yet raided

    // The opponent.
    std::string currentenemyid;
    std::string currentenemynick;
    bool enemyhasname = false;  // else it is called "Enemy", like nobody in particular
    std::string currentenemyclan;
    bool currentenemyinactive = false;  // away for ten days: half defended
    bool endsshield = false;            // the player has agreed to that
    int currentenemypvpscore = 0;
    int currentenemyelorating = 0;
    int currentenemybattlelogammount = 0;
    int pvpworkers = 0;
    int pvpsoldiers = 0;
    int pvpsoldierslevel = 0;
    int pvpsoldiersdefout = 0;
    int pvpsoldiersdefin = 0;
    int pvpsoldiersdefqueen = 0;
    ListOf<DefInsect> pvpinsects;
    ListOf<Upgrades> enemymejoras;
    ListOf<Defplant> enemyplants;
    // Its levels in the shops.
    int currentenemywspeed = 0;
    int currentenemysspeed = 0;
    int currentenemyshp = 0;
    int currentenemyvhp = 0;
    int currentenemyvatk = 0;
    int currentenemyvrange = 0;

    // Loot: what the opponent offers, what is left of it, what is ours.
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
    int pvpenemyfcannons = 0;
    bool pvpqueenunderattack = false;
    int playerunits = 0;
    int playerarmy = 0;  // soldiers called to follow
    bool botbattle = false;
    bool testdef = false;  // against the own nest or a clan mate: nobody really dies

    // The way home.
    bool returnfrompvp = false;
    bool enemymissing = false;  // the opponent's colony did not come: the player reads so at home
    int pherobdaily = 0;        // raids left today

    // The own defence.
    int pvpscore = 0;
    int defsoldierout = 0;  // soldiers in percent
    int defsoldierin = 0;
    int defsoldierqueen = 0;
    std::array<int, 12> defposout{};  // places taken by creatures
    std::array<int, 12> defposin{};
    std::array<int, 12> defpos{};
    bool defchanged = false;
    int defpherolimit = 0;  // pheromones got for raids that failed

    // Raids suffered.
    ListOf<Attacks> pendattacks;
    bool pendattackexist = false;
    int pendattackelo = 0;

    // The flytrap, by its levels.
    static constexpr LevelTable<int> venushp{2000, 2000, 3000, 5000, 7500, 10000};
    static constexpr LevelTable<float> venusatkspeed{4.5, 4, 3.5, 3, 2.5, 2};      // seconds before it snaps
    static constexpr LevelTable<float> venuseatspeed{3.5, 3, 2.75, 2.5, 2.25, 2};  // and after
    static constexpr LevelTable<float> venusrange{20, 23, 26, 30, 35, 40};

    // Plants that defend, per level and before their own strengths.
    static constexpr int pvpcnormalhp = 200;
    static constexpr int pvpchighhp = 300;
    static constexpr int pvpcnormaldmg = 10;
    static constexpr int pvpclowdmg = 3;
    static constexpr int pvpcnormalrange = 100;
    static constexpr int pvpchighrange = 200;
    static constexpr float pvpcnormalatkrate = 3;  // seconds
};
