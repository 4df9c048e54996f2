#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "state/level_table.h"
#include "state/puntos.h"
#include "state/stocks.h"
#include "texts/text.h"

/// One chamber of the player's nest.
struct ChamberProgress {
    int level = 0;
    int64_t start = 0;  ///< server second at which its upgrade began
};

/// The ten chambers, by their numbers: `Puntos.chambers[Chamber::Queen].level`.
struct ChamberState {
    ChamberProgress all[10]{{.level = 1}};  // the queen has hers from the beginning

    constexpr ChamberProgress& operator[](int chamber) { return all[chamber]; }

    // How much can be stored, by the level of the chamber.
    static constexpr LevelTable<int> fungusmaxammount{0,    50,   100,  200,  300,  500, 1000,
                                                      1500, 2000, 3000, 4000, 5000, 9999};
    static constexpr LevelTable<int> leafmaxammount = fungusmaxammount;
    static constexpr LevelTable<int> seedmaxammount = fungusmaxammount;
    static constexpr LevelTable<int> insectmaxammount = fungusmaxammount;
    static constexpr LevelTable<int> honeymaxammount = fungusmaxammount;
    static constexpr LevelTable<int> resinemaxammount{0,     3000,  6000,  9000,  12000, 20000, 25000,
                                                      40000, 50000, 60000, 70000, 80000, 99999};
    static constexpr LevelTable<int> watermaxammount = fungusmaxammount;

    // Most workers, by the level of the fungus chamber.
    static constexpr LevelTable<int> maxantlimit{0, 5, 10, 15, 20, 25, 40, 55, 70, 90, 110, 130, 150};
    static constexpr LevelTable<int> eggmaxeggs{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13};  // by the nursery's level

    // How much a full source on the map holds: leaves by the fungus chamber's level, the others by their own chamber's.
    static constexpr LevelTable<int> leafsourceamm{300, 300, 325, 350, 400, 500, 600, 700, 800, 900, 1000, 1100, 1500};
    static constexpr LevelTable<int> seedsourceamm{200, 200, 225, 250, 275, 300, 350, 400, 500, 600, 700, 850, 1000};
    static constexpr LevelTable<int> resinesourceamm{2000, 2000, 2250, 2500, 2750, 3000, 3250,
                                                     3500, 4000, 4500, 5000, 5500, 6000};
    // Termites on the resin tree, by the level of the resin chamber.
    static constexpr LevelTable<int> resinemaxter{10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70};

    // Price of the next level, by the current one. The digit tells what is paid:
    // 1 fungus, 2 leaves, 3 seeds, 4 insect parts, 5 resin, 6 honeydew.
    static constexpr LevelTable<int> queenupgradecost3{0, 15, 75, 150, 350, 750, 1000, 2500, 4000, 6000, 8000, 9900};
    static constexpr LevelTable<int> queenupgradecost5{0, 0, 0, 0, 0, 7500, 10000, 25000, 40000, 60000, 80000, 99000};
    static constexpr LevelTable<int> leafupgradecost1{10, 25, 50, 100, 200, 300, 400, 500, 1000, 2000, 3000, 6000};
    static constexpr LevelTable<int> foodupgradecost2{0, 10, 25, 50, 100, 200, 300, 400, 500, 1000, 2000, 3000};
    static constexpr LevelTable<int> seedupgradecost1{25, 50, 75, 100, 150, 200, 250, 300, 350, 500, 1000, 2500};
    static constexpr LevelTable<int> seedupgradecost2 = seedupgradecost1;
    static constexpr LevelTable<int> eggupgradecost3{25, 50, 75, 100, 150, 200, 300, 400, 500, 1000, 2500, 6000};
    static constexpr LevelTable<int> insectupgradecost2{50, 75, 100, 150, 200, 250, 300, 350, 500, 1000, 2500, 6000};
    static constexpr LevelTable<int> insectupgradecost3 = insectupgradecost2;
    static constexpr LevelTable<int> creatureupgradecost4{25,   750,  2500, 5000, 5500, 6000,
                                                          6500, 7000, 7500, 8000, 8500, 9900};
    static constexpr LevelTable<int> honeyupgradecost1{25, 50, 75, 100, 200, 350, 500, 750, 1000, 2500, 5000, 8000};
    static constexpr LevelTable<int> honeyupgradecost3 = honeyupgradecost1;
    static constexpr LevelTable<int> resineupgradecost2{50, 75, 100, 200, 350, 500, 750, 1000, 2500, 5000, 7500, 9500};
    static constexpr LevelTable<int> resineupgradecost4 = resineupgradecost2;
    static constexpr LevelTable<int> waterupgradecost5{1000,  2500,  5000,  10000, 20000, 30000,
                                                       40000, 50000, 60000, 70000, 80000, 99000};
    static constexpr LevelTable<int> waterupgradecost6{100,  250,  500,  1000, 2000, 3000,
                                                       4000, 5000, 6000, 7000, 8000, 9900};

    // Seconds that the upgrade to the next level takes.
    static constexpr LevelTable<int> queenupgradetime{0,     180,    3600,   10800,  21600,   43200,
                                                      86400, 172800, 259200, 604800, 1209600, 2419200};
    static constexpr LevelTable<int> leafupgradetime{30,   180,   300,   600,   1800,  3600,
                                                     7200, 10800, 21600, 43200, 86400, 259200};
    static constexpr LevelTable<int> foodupgradetime{15,   60,   180,   300,   600,   1800,
                                                     3600, 7200, 10800, 21600, 43200, 86400};
    static constexpr LevelTable<int> seedupgradetime{60,    300,   600,   1800,  3600,   7200,
                                                     10800, 21600, 43200, 86400, 259200, 604800};
    static constexpr LevelTable<int> eggupgradetime{60,    300,   600,   1800,   3600,   10800,
                                                    21600, 43200, 86400, 259200, 604800, 1209600};
    static constexpr LevelTable<int> insectupgradetime{60,    600,   3600,   7200,   10800,  21600,
                                                       43200, 86400, 172800, 259200, 604800, 1209600};
    static constexpr LevelTable<int> creatureupgradetime{300,    21600,  43200,  86400,   172800,  259200,
                                                         432000, 604800, 864000, 1209600, 1728000, 2419200};
    static constexpr LevelTable<int> honeyupgradetime{60,    1800,  3600,   7200,   10800,  21600,
                                                      43200, 86400, 172800, 259200, 604800, 1209600};
    static constexpr LevelTable<int> resineupgradetime = honeyupgradetime;
    static constexpr LevelTable<int> waterupgradetime = creatureupgradetime;
};

/// One of the goods that a chamber's upgrades cost.
struct ChamberCost {
    int* stock = nullptr;
    const LevelTable<int>* price = nullptr;
};

/// One of the ten chambers. Its number is its index in `chambers`, and the id of its notification.
struct Chamber {
    enum Number { Queen, Leaf, Food, Seed, Nursery, Parts, Creatures, Honeydew, Resin, Water };

    std::string_view node;  // its name in the saved colony
    const LevelTable<int>* time;
    Text name;
    Text info;
    std::array<ChamberCost, 2> costs;
    // What it stores; `nullptr` if it stores nothing.
    int* stock = nullptr;
    const LevelTable<int>* capacity = nullptr;

    int Level() const;  ///< in the player's nest
    int TopLevel() const { return time->Top() + 1; }
};

extern const Chamber chambers[10];
