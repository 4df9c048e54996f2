#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "state/creatures.h"
#include "state/level_table.h"
#include "texts/text.h"

/// Species of a family move and fight alike.
enum class Family {
    Spider,
    Mantis,
    TigerBeetle,
    Bombardier,
    Scorpion,
    RhinoBeetle,
    Dragonfly,
    Butterfly,
    Centipede,
    Crab,
    Frog
};

struct FamilyTraits {
    bool flies = false;
    bool target = true;    // must fall before the queen can be attacked
    bool deserts = false;  // does not defend an owner who has been away for ten days
};

enum class Rarity { Common, Uncommon, Rare, Special, Legendary };

/// A kind of creature, wherever it appears: its row, its texts and its pictures in assets/art are all that it takes.
/// The saved colony knows it by its id.
struct Species {
    int id;
    // The word in tags: "Spider" makes "DeadSpider" and "EnemySpider", in the air "EnemyFDragon". In small letters its
    // pictures have it.
    std::string_view tag;
    Family family;
    Text name;
    Text nameshort;
    Text info;

    // Strength by stars, 1 to 4; a base kind with a skin is as strong as with one star more. Seconds and map units.
    LevelTable<int> hp;
    LevelTable<float> speed;
    LevelTable<float> speedwalk{};       // of those who fly
    LevelTable<float> waitatktime{};     // before it charges
    LevelTable<float> backnormaltime{};  // after an attack
    LevelTable<float> healtime{};        // butterflies heal and do not attack
    const LabProfile* lab;

    // Wild, on the home map. Crabs and frogs never are.
    LevelTable<int> wildhp{};  // by the level of the queen's chamber
    float wildspeed = 0;
    Text motive{};  // what the player reads who dies of it
    Text defeated{};
    Text dead{};  // its carcass
    // How often it comes by itself, beside the others that do: by day, on wet days, at night, in wet nights. The first
    // row is for nothing that lures it, the others for pheromones of gold, platinum and diamond. Guests of the feasts
    // never do.
    int visits[4][4]{};

    // Tamed.
    int CreatureState::*tamingtimer = nullptr;
    bool hours = false;  // that time is told with hours
    float wildscale = 1;
    float chamberscale = 0.6;
    Text added;

    // What it does that its family does not, on the map and in raids.
    bool glows = false;      // at night; its pictures then are those of "emp_glow"
    bool nocturnal = false;  // a butterfly that flies at night and settles by day
    bool creeps = false;     // towards its prey while it stares, and never turns back sharply
    bool hides = false;
    bool sprays = false;  // over its tail, prey or not

    // Its card in the collection.
    int tab;
    int slot;
    Rarity rarity;
    std::string_view scientific;
    int damage;
    int event = 0;  // as in `evento`; 11 for both summers
    std::array<Text, 2> abilities{};

    // Of several creatures in reach the army takes the last in this order, the flytrap the first; flying ones have
    // a place of their own there. 0 is never taken.
    int armyorder = 0;
    int traporder = 0;
    int trapflyorder = 0;

    // Of two that are equally near, a raid's fighters find the first in this order: among the player's, among the
    // defenders. The numbers that are left out belong to ants.
    int playerorder;
    int enemyorder;

    const FamilyTraits& Traits() const;
    std::string Icon() const;
    bool ComesByItself() const;
    /// No guest of a feast. A golden one of these is as strong as with one star more, as guests always are.
    bool Base() const { return event == 0; }
    /// Its pictures in gold stand beside its own.
    bool TurnsGolden() const { return Base() && !wildhp.Empty(); }
};

/// By id. There is no 24.
extern const std::span<const Species> allSpecies;

/// By id or by the word in tags; null for one that there is none of.
const Species* FindSpecies(int id);
const Species* FindSpecies(std::string_view tag);
