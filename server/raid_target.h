#pragma once

#include <cstdint>
#include <optional>

#include "server/data.h"

/// What tells whether a player may be raided: the game searches by it, and the world looks at it when a raid begins.
/// Times are server seconds.
struct RaidTarget {
    int64_t shield = 0;  ///< when it began; 0: none
    int hours = 0;       ///< how long it lasts
    int64_t seen = 0;    ///< playing
    int64_t raided = 0;  ///< when somebody began; 0: nobody raids him

    /// From the player's match record; none when that is not whole.
    static std::optional<RaidTarget> Read(const Data& match);
    /// Neither playing nor under a shield nor, unless it was found `earlier`, raided by somebody else. Whoever has been
    /// away for five days can always be raided.
    bool CanBeRaided(int64_t now, bool earlier = false) const;

    static constexpr int usualShield = 12;  // hours
};
