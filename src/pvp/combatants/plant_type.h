#pragma once

#include <vector>

class Fighter;

/// What the five plants that shoot in raids differ in: a row each.
struct PlantType {
    // Factors of what all have.
    float hp;      ///< hit points of each level
    float damage;  ///< of each level
    float pace;    ///< seconds between two shots

    float range;  ///< squared, at level 0
    float blind;  ///< squared: whoever is nearer is not seen
    float speed;  ///< of its shots, in map units a second

    std::vector<Fighter*> (*aims)();  ///< at the nearest of these
    /// Its shots pass through all others. Dragonflies and butterflies are too light for most, also on the ground.
    enum : uint8_t { AntsAndCreatures, Creatures, Flyers } meets;

    /// From 1 on; null for a type that there is none of.
    static const PlantType* Of(int type);
    /// From 1 on.
    int Number() const;

    bool Hits(const Fighter& unit) const;
};
