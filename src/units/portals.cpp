#include "units/portals.h"

namespace {

// The red colony, the hive and the dungeon still have nobody in them: their doors are shut.
constexpr Portal portals[] = {
    {"INanthill", "inanthill", "outanthill", Place::Nest, -2.5f, 0, -3, {0, -2.5f}, {1, 0}},
    {"OUTanthill", "outanthill", "inanthill", Place::Outside, 1, 0, 1.5f, {0, 0}, {2, 2}},
    {"INredanthill", "inredanthill", "outredanthill", Place::RedNest, -2.5f, 0, -3, {0, -2.5f}, {1, 0}, false},
    {"Outredanthill", "outredanthill", "inredanthill", Place::Outside, 1, 0, 1.5f, {0, 0}, {2, 2}, false},
    {"upTree", "climbtree", "downtree", Place::Tree, 6, 4, 6.5f, {0, 6}, {2, 0}},
    {"downTree", "downtree", "climbtree", Place::Outside, -6, -4, -6.5f, {0, -6}, {1, 0}},
    {"hiveEntry", "beehiveentrance", "beehiveexit", Place::Hive, -2, 4, -2.5f, {}, {}, false},
    {"hiveExit", "beehiveexit", "beehiveentrance", Place::Tree, 2, 4, 2.5f, {}, {}, false},
};

}  // namespace

const Portal* Portal::Of(std::string_view area) {
    for (const Portal& portal : portals) {
        if (portal.area == area) return portal.open ? &portal : nullptr;
    }
    return nullptr;
}

std::span<const Portal> Portal::All() { return portals; }
