/*
 * Holds two fixed tables, the doorways and the rectangles of the map's areas, and answers lookups
 * in them. A point is tested against the rectangles, then against the surface height; a touched
 * object's name is compared with the doorways. Where the player is comes from the saved state
 * instead, not from a position.
 */
#include "units/portals.h"

#include "state/account.h"
#include "state/dungeon.h"
#include "state/home_map.h"

namespace {

constexpr Portal portals[] = {
    {"INanthill", "inanthill", "outanthill", Place::Nest, -2.5f, 0, -3, {0, -2.5f}, {1, 0}},
    {"OUTanthill", "outanthill", "inanthill", Place::Outside, 1, 0, 1.5f, {0, 0}, {2, 2}},
    {"INredanthill", "inredanthill", "outredanthill", Place::RedNest, -2.5f, 0, -3, {0, -2.5f}, {1, 0}},
    {"Outredanthill", "outredanthill", "inredanthill", Place::Outside, 1, 0, 1.5f, {0, 0}, {2, 2}},
    {"upTree", "climbtree", "downtree", Place::Tree, 6, 4, 6.5f, {0, 6}, {2, 0}},
    {"downTree", "downtree", "climbtree", Place::Outside, -6, -4, -6.5f, {0, -6}, {1, 0}},
    {"hiveEntry", "beehiveentrance", "beehiveexit", Place::Hive, -2, 4, -2.5f, {}, {}},
    {"hiveExit", "beehiveexit", "beehiveentrance", Place::Tree, 2, 4, 2.5f, {}, {}},
};

// The areas of the map lie far apart. All else that is below ground belongs to the colony's own nest.
constexpr float surface = -90;
// These don't overlap, so their order doesn't matter.
constexpr struct {
    Place place;
    Vec2 lowest, highest;
} areas[] = {
    {Place::RedNest, {50, -150}, {110, surface}},
    {Place::Hive, {138, 148}, {192, 206}},
    {Place::Tree, {-30, 150}, {90, 280}},
    {Place::Dungeon, {178, -10}, {242, 50}},
};

}  // namespace

// Edges count as inside. (80, -100) lies in the red nest's rectangle; (0, -100) lies in none and
// is below the surface, so Nest; (0, 0) is Outside.
Place PlaceAt(Vec2 point) {
    for (const auto& area : areas) {
        const bool there = point.x >= area.lowest.x && point.x <= area.highest.x && point.y >= area.lowest.y &&
                           point.y <= area.highest.y;
        if (there) return area.place;
    }
    return point.y <= surface ? Place::Nest : Place::Outside;
}

// The hive and the dungeon are asked first, because the stored number can't tell them apart from
// other places.
Place PlaceOfPlayer() {
    if (Puntos.map.beemode) return Place::Hive;
    return Puntos.dungeon.dungeon ? Place::Dungeon : static_cast<Place>(Puntos.account.whereisplayer);
}

// The pointer leads into the constant table: it stays valid, and nobody has to free it.
const Portal* Portal::Of(std::string_view area) {
    for (const Portal& portal : portals) {
        if (portal.area == area) return &portal;
    }
    return nullptr;
}

std::span<const Portal> Portal::All() { return portals; }
