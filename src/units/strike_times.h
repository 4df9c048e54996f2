#pragma once

/// The timing of a creature that strikes at everyone around it when it is struck: its phases in order, in seconds.
struct StrikeTimes {
    float wakes = 1;   ///< after the first blow; in a raid, the species' stare counts instead
    float stands = 1;  ///< before it winds up; if it is struck again while it waits, it goes on from here
    float windsUp = 1.5f;
    float strikes = 0.8f;
    float recovers = 0;  ///< 0: as long as its species rests after an attack
    float waits = 1;     ///< for another blow; 0: it is calm at once
};

inline constexpr StrikeTimes beetleInMeadow{.strikes = 1, .recovers = 3};
inline constexpr StrikeTimes beetleInRaid{};
inline constexpr StrikeTimes beetleInFireNest{.waits = 0};
inline constexpr StrikeTimes fireQueen{.windsUp = 2.2f, .strikes = 1, .recovers = 3};
