#pragma once

#include <array>
#include <cstdint>

#include "state/level_table.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A tamed creature, in the army or in the storage.
struct DefInsect {
    int stars = 1;
    int type = 0;  // species
    int pos = 0;   // defends: 0 nothing, 1 outside, 2 inside the nest, 3 the queen
    bool saveddb = false;
    int skin = 0;  // 1 is golden
    int other = 0;
};

/// What the lab adds at each level, in percent. Species share it.
struct LabProfile {
    LevelTable<float> bonushp;
    LevelTable<float> bonusatksp;  // shorter waits before and after an attack
    LevelTable<float> bonusatkr;   // shorter time between two attacks
    LevelTable<float> bonusspeed;

    // Each of the three qualities costs the same: insect parts, and from level 6 on gems too.
    static constexpr LevelTable<int> price1{0, 500, 1000, 2500, 4000, 5000, 6000, 6500, 7000, 8000, 9500};
    static constexpr LevelTable<int> price2{0, 0, 0, 0, 0, 0, 50, 100, 150, 200, 350};
};

/// How far the lab has brought a species. An opponent's record has levels only.
struct Upgrades {
    int cr = 0;  // species
    int lvhp = 0;
    int lvatksp = 0;
    int lvspeed = 0;
    const LabProfile* profile = nullptr;
};

/// The creatures that the player owns or tames.
struct CreatureState {
    ListOf<DefInsect> creatures;  // the army, at most 12
    ListOf<DefInsect> storedins;
    int storeplaces = 3;
    ListOf<Upgrades> mejoras;       // the lab
    std::array<int, 121> colnew{};  // by species: 0 never owned, else the skin of the first one plus 1

    /// The lab's record of a species; null for one that it does not know.
    Upgrades* GetCr(int species) const;

    // Taming.
    int tamingspecies = 0;    // 0 for none
    int tamingskin = 0;
    int64_t tamingtime = 0;   // server second at which it began
    float tamedseconds = 0;   // already done

    // How long taming takes. A flower shortens all of them to a second.
    int spiderTamingTimer = 30;
    int mantisTamingTimer = 30;
    int tbeetleTamingTimer = 60;
    int fbeetleTamingTimer = 60;
    int bombardierTamingTimer = 120;
    int flangTamingTimer = 120;
    int rbeetleTamingTimer = 120;
    int ghostTamingTimer = 60;
    int jewelTamingTimer = 60;
    int hornetTamingTimer = 60;
    int butterTamingTimer = 120;
    int scorpionTamingTimer = 60;
    int dragonTamingTimer = 120;
    int centTamingTimer = 120;

    // The chance to fuse two creatures of one, two or three stars, by the level of the creatures' chamber.
    static constexpr LevelTable<int> fuse1{0, 75, 80, 85, 90, 90, 90, 90, 90, 90, 90, 90, 90};
    static constexpr LevelTable<int> fuse2{0, 35, 40, 45, 50, 50, 50, 50, 50, 50, 50, 50, 50};
    static constexpr LevelTable<int> fuse3{0, 1, 5, 10, 15, 15, 15, 15, 15, 15, 15, 15, 15};
    static constexpr LevelTable<int> fusecost{0, 15, 30, 50};  // insect parts, by stars
};
