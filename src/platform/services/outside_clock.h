#pragma once

#include <cstdint>

/// Time as it passes outside the game.
class OutsideClock {
public:
    /// Seconds that only go forward, also while the machine sleeps.
    static double Steady();
    /// The device's clock: milliseconds since 1970.
    static int64_t Now();

    // --- For the script player: both clocks follow the game's real clock, or jump ahead ---
    static void FollowGame(int64_t stamp);
    static bool FollowsGame();
    static void Skip(double seconds);
    static void Reset();
};
