#pragma once

#include <array>
#include <cstdint>

#include "state/level_table.h"
#include "state/puntos.h"

/// The colony's ants and eggs, their jobs, and how long their work takes.
struct ColonyState {
    int antworkerpop = 0;
    int antsoldierpop = 0;
    int eggsinmap = 0;  // workers still in the egg
    int eggssoldierinmap = 0;
    int soldiersbreeding = 0;            // ordered, not yet hatched
    std::array<int, 13> eggposfilled{};  // 0 beside the queen, 1 to 12 in the nursery

    // Workers by job.
    int idleants = 0;
    int behav1ammount = 0;  // leaves to the leaf chamber
    int behav2ammount = 0;  // leaves to the fungus
    int behav4ammount = 0;  // fungus to the queen
    int behav6ammount = 0;  // seeds
    int behav7ammount = 0;  // insect parts
    int behav8ammount = 0;  // resin
    int behav9ammount = 0;  // water

    // Seconds.
    float queenEggTimer = 1.5;
    float bornEggTimer = 8;
    float bornSoldierEggTimer = 30;
    float processFoodTimer = 4;
    float storeLeafTimer = 4;  // water takes as long
    float storeSeedTimer = 4;
    float storeInsectTimer = 4;
    float storeHoneyTimer = 3;
    float storeResineTimer = 4;
    float feedQueenTimer = 2;

    // Soldiers, by the level of the queen's chamber.
    static constexpr int antsoldierbreedcost = 15;  // fungus
    // Seconds between two bites.
    static constexpr LevelTable<float> soldierattackrate{0,   2, 1.8, 1.6, 1.4, 1.3, 1.2,
                                                         1.1, 1, 0.9, 0.8, 0.7, 0.6, 0.5};
    static constexpr LevelTable<int> soldierhp{0, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80};

    int64_t secsoff = 0;  // seconds that the player was away; 0 once the workers' harvest of that time is stored
    int redenemies = 0;   // red ants that the workers may have met in that time
};
