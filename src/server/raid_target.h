#pragma once

#include <cstdint>
#include <optional>

#include "server/data.h"

/// The values that decide whether a player may be raided. The game checks them when it searches for an opponent, the
/// server when a raid begins. Times are in server seconds.
struct RaidTarget {
    int64_t shield = 0;  ///< when the shield began; 0: none
    int hours = 0;       ///< how long the shield lasts
    int64_t seen = 0;    ///< when the player was last seen playing
    int64_t raided = 0;  ///< when the current raid began; 0: nobody is raiding the player

    /// Reads the player's match record; empty if the record is incomplete.
    static std::optional<RaidTarget> Read(const Data& match);
    /// False while the player is playing, has a shield, or is being raided by somebody else. Other raiders don't count
    /// if the player was found by an `earlier` search. Once a player has been away for five days, only a bought shield
    /// protects them.
    bool CanBeRaided(int64_t now, bool earlier = false) const;

    static constexpr int usualShield = 12;   // hours, and the most that a lost raid brings
    static constexpr int64_t longest = 189;  ///< seconds that a raid takes at most, including the way there
};
