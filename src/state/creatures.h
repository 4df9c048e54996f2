#pragma once

#include <array>
#include <cstdint>

#include "state/level_table.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A tamed creature, in the army or in the storage.
struct DefInsect {
    int stars = 1;
    int type = 0;          // species
    int pos = 0;           // what it defends: 0 nothing, 1 outside the nest, 2 inside, 3 the queen
    bool saveddb = false;  // read from a saved colony
    int skin = 0;          // 1 is golden
    int other = 0;
};

/// What the lab adds at each level, in percent. Several species share a profile.
struct LabProfile {
    LevelTable<float> bonushp;
    LevelTable<float> bonusatksp;  // shorter waits before and after an attack
    LevelTable<float> bonusatkr;   // shorter time between two attacks
    LevelTable<float> bonusspeed;

    // Price of a level, the same for all three qualities: insect parts, and from level 6 on gems as well.
    static constexpr LevelTable<int> price1{0, 500, 1000, 2500, 4000, 5000, 6000, 6500, 7000, 8000, 9500};
    static constexpr LevelTable<int> price2{0, 0, 0, 0, 0, 0, 50, 100, 150, 200, 350};
};

/// How far a species has been upgraded in the lab.
struct Upgrades {
    int cr = 0;  // species
    int lvhp = 0;
    int lvatksp = 0;
    int lvspeed = 0;
    const LabProfile* profile = nullptr;
};

/// The creatures that the player owns or tames.
struct CreatureState {
    ListOf<DefInsect> creatures;    // the army, at most 12
    ListOf<DefInsect> storedins;    // the storage
    int storeplaces = 3;            // in the storage
    ListOf<Upgrades> mejoras;       // upgrades from the lab, one record for each species
    std::array<int, 121> colnew{};  // the collection, by species: 0 never owned, 1 owned, 2 golden

    /// The upgrades of a species; `nullptr` for an unknown one.
    Upgrades* GetCr(int species) const;

    // Taming.
    int tamingspecies = 0;  // 0 for none
    int tamingskin = 0;
    int64_t tamingtime = 0;  // server second at which it began
    float tamedseconds = 0;  // how much of it is done

    // Seconds that taming takes. One of the garden's flowers shortens them all to 1.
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
