#pragma once

#include <vector>

class Fighter;

/// The values in which the five plants that shoot in raids differ: a row for each type.
struct PlantType {
    // Factors: see PVPCannon::Initialize.
    float hp;      ///< hit points per level
    float damage;  ///< per level
    float pace;    ///< of the seconds between two shots

    float range;  ///< squared, at level 0
    float blind;  ///< squared: it doesn't see units that are nearer than this
    float speed;  ///< of its shots, in map units a second

    std::vector<Fighter*> (*aims)();  ///< it aims at the nearest of these
    /// What its shots hit; they pass through everything else. Only shots at flyers hit dragonflies and butterflies,
    /// even when these are on the ground.
    enum : uint8_t { AntsAndCreatures, Creatures, Flyers } meets;

    /// Types count from 1. Null if there is no such type.
    static const PlantType* Of(int type);
    /// From 1 on.
    int Number() const;

    bool Hits(const Fighter& unit) const;
};
