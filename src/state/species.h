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
    Frog,
    Amount  ///< how many there are
};
/// Tables with a row for each family check that none is missing.
constexpr auto familyCount = static_cast<size_t>(Family::Amount);

struct FamilyTraits {
    bool flies = false;
    bool target = true;    // must fall before the queen can be attacked
    bool deserts = false;  // does not defend an owner who has been away for ten days
};

enum class Rarity { Common, Uncommon, Rare, Special, Legendary };

/// A kind of creature. A new one needs only its row in species.cpp, its texts, and its pictures in assets/art.
/// The saved colony stores its id.
struct Species {
    int id;
    // Part of the tags of its objects: "Spider", "DeadSpider", "EnemySpider", in the air "EnemyFDragon". In lower case,
    // part of its pictures' names.
    std::string_view tag;
    Family family;
    Text name;
    Text nameshort;
    Text info;

    // By stars, 1 to 4; a golden creature of a base species has the values of one more star. In seconds and map units.
    LevelTable<int> hp;
    LevelTable<float> speed;
    LevelTable<float> speedwalk{};       // of flying species on the ground
    LevelTable<float> waitatktime{};     // before it charges
    LevelTable<float> backnormaltime{};  // after an attack
    LevelTable<float> healtime{};        // between two healings: butterflies heal instead of attacking
    const LabProfile* lab;

    // Wild creatures on the home map. Crabs and frogs are never wild.
    LevelTable<int> wildhp{};  // by the level of the queen's chamber
    float wildspeed = 0;
    Text motive{};  // message to a player whom it has killed
    Text defeated{};
    Text dead{};  // name of its carcass
    // How likely it is to appear by itself, relative to other species: on dry days, wet days, dry nights, wet nights.
    // The first row applies without a lure, the others when gold, platinum or diamond pheromones lure a creature.
    // Creatures of seasonal events never appear by themselves.
    int visits[4][4]{};

    // Tamed.
    int CreatureState::*tamingtimer = nullptr;
    bool hours = false;  // the countdown shows hours, too
    float wildscale = 1;
    float chamberscale = 0.6;
    Text added;

    // What it does that its family does not, on the map and in raids.
    bool glows = false;      // at night, with pictures of its own: "emp_glow"
    bool nocturnal = false;  // a butterfly that flies at night and settles by day
    bool creeps = false;     // towards its prey before an attack; it never turns back sharply
    bool hides = false;
    bool sprays = false;  // over its tail, whether it has prey or not

    // Its card in the collection.
    int tab;
    int slot;
    Rarity rarity;
    std::string_view scientific;
    int damage;
    int event = 0;  // as in `evento`; 11 for both summers
    std::array<Text, 2> abilities{};

    // Which of several creatures in reach is attacked: the army on the home map chooses the highest `armyorder`, the
    // flytrap the lowest `traporder`, or `trapflyorder` for flying ones. Those with 0 are never attacked.
    int armyorder = 0;
    int traporder = 0;
    int trapflyorder = 0;

    // In a raid, fighters that find several creatures equally near choose the lowest number: `playerorder` among the
    // player's creatures, `enemyorder` among the defenders. The missing numbers belong to ants. Those with 0 are in no
    // list: defence plants, for example, never shoot at them.
    int playerorder;
    int enemyorder;

    const FamilyTraits& Traits() const;
    std::string Icon() const;
    bool ComesByItself() const;
    /// Whether it belongs to no seasonal event. A golden creature of these species is as strong as with one more star;
    /// creatures of events always strike like that.
    bool Base() const { return event == 0; }
    /// Whether it can be golden. It then has a second set of pictures.
    bool TurnsGolden() const { return Base() && !wildhp.Empty(); }
};

/// Sorted by id. There is no 24.
extern const std::span<const Species> allSpecies;

/// By id or by `tag`; `nullptr` if there is no such species.
const Species* FindSpecies(int id);
const Species* FindSpecies(std::string_view tag);
