#pragma once

#include <cstdint>

#include "platform/services/outside_clock.h"

/// The world's clock: the last stamp that the server gave, and the steady time since.
class ServerTime {
public:
    /// A stamp as the server writes it, in milliseconds since 1970, and when that was on the steady clock.
    static void Learn(int64_t stamp, double when = OutsideClock::Steady());
    static bool Known();
    static void Forget();

    /// Milliseconds since 1900; 0 while unknown.
    static int64_t Milliseconds();
    static int64_t Seconds() { return Milliseconds() / 1000; }
    /// Days since 1900.
    static int Day() { return static_cast<int>(Milliseconds() / 86'400'000); }

    static constexpr int64_t from1900To1970 = 2'208'988'801'000;
};
