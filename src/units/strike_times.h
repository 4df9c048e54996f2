#pragma once

/// How long it takes somebody who is struck to strike back at all around: seconds, one after the other.
struct StrikeTimes {
    float wakes = 1;   ///< from the first blow on; in a raid it stares as long as its species does
    float stands = 1;  ///< here it begins anew for who has been struck while it waited
    float windsUp = 1.5f;
    float strikes = 0.8f;
    float recovers = 0;  ///< 0: as long as its species rests after an attack
    float waits = 1;     ///< for another blow; 0: it is calm at once
};

inline constexpr StrikeTimes beetleInMeadow{.strikes = 1, .recovers = 3};
inline constexpr StrikeTimes beetleInRaid{};
inline constexpr StrikeTimes beetleInFireNest{.waits = 0};
inline constexpr StrikeTimes fireQueen{.windsUp = 2.2f, .strikes = 1, .recovers = 3};
