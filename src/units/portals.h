#pragma once

#include <span>
#include <string_view>

#include "platform/stage/vec.h"

/// The places of the home map, in the numbers of `Puntos.account.whereisplayer`. The hive's door is in the tree, so a
/// player in the hive is stored there as up the tree.
enum class Place { Nest = 0, Outside = 1, RedNest = 2, Tree = 4, Hive = 5, Dungeon = 6 };

/// The place that a point of the map belongs to.
Place PlaceAt(Vec2 point);
/// Where the player is; only units in the same place are shown. `Puntos.account.whereisplayer` doesn't tell the dungeon
/// from the nest, nor the hive from the tree.
Place PlaceOfPlayer();

/// A doorway between two places of the map: an ant that touches its area comes out at a marked point elsewhere.
struct Portal {
    std::string_view area;    ///< name of the object that is touched
    std::string_view here;    ///< name of the point that marks it on this side
    std::string_view marker;  ///< and at the other end
    Place to;

    // Offsets from the marker, upward.
    float player;  ///< where the player's ant comes out,
    float camera;  ///< what the camera looks at,
    float onward;  ///< where the ant walks on to
    Vec2 ants;     ///< where the colony's other ants walk once they are through,
    Vec2 aside;    ///< and how far they spread around that point

    /// Null when the area is no portal.
    static const Portal* Of(std::string_view area);
    static std::span<const Portal> All();
};
