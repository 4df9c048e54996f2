#pragma once

#include <array>
#include <string_view>

#include "platform/stage/colour.h"

/// One of the fifteen chambers of the fire ants' nest. They all use the same hall, and differ only in who lives there,
/// in their light and in their scenery ("chamber1" and so on).
struct DungeonChamber {
    int fireants;
    std::string_view creature = {};  ///< the word of its species; empty: fire ants alone
    int creatures = 0, stars = 0;
    int honeydew;                         ///< the reward for clearing it
    Colour tint = Colour::Hex(0xffffff);  ///< of floor, wall and rock
};

inline constexpr std::array<DungeonChamber, 15> dungeonChambers{{
    {.fireants = 8, .honeydew = 1},
    {.fireants = 15, .honeydew = 1},
    {5, "Spider", 2, 1, 2, Colour::Hex(0xfafafa)},
    {8, "Spider", 5, 1, 2, Colour::Hex(0xf5f5f5)},
    {5, "Mantis", 3, 2, 3, Colour::Hex(0xf0f0f0)},
    {8, "Mantis", 5, 1, 3, Colour::Hex(0xebebeb)},
    {5, "Beetle", 3, 2, 3, Colour::Hex(0xe6e6e6)},
    {8, "Beetle", 5, 1, 3, Colour::Hex(0xe1e1e1)},
    {5, "Scorpion", 3, 2, 4, Colour::Hex(0xdcdcdc)},
    {5, "Scorpion", 5, 1, 4, Colour::Hex(0xd7d7d7)},
    {5, "RBeetle", 2, 2, 4, Colour::Hex(0xd2d2d2)},
    {8, "RBeetle", 3, 2, 4, Colour::Hex(0xcdcdcd)},
    {5, "Bombardier", 2, 1, 10, Colour::Hex(0xc8c8c8)},
    {8, "Bombardier", 2, 3, 10, Colour::Hex(0xc3c3c3)},
    {.fireants = 8, .honeydew = 96, .tint = Colour::Hex(0xbebebe)},  // and their queen
}};
constexpr int queensChamber = static_cast<int>(dungeonChambers.size());
