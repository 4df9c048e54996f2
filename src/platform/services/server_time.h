#pragma once

#include <cstdint>

#include "platform/services/outside_clock.h"

/// The server's clock: its last timestamp, plus the time that has passed since on the steady clock.
class ServerTime {
public:
    /// Takes a timestamp of the server, in milliseconds since 1970, and what the steady clock showed at that time.
    static void Learn(int64_t stamp, double when = OutsideClock::Steady());
    static bool Known();
    static void Forget();

    /// Milliseconds since 1900; 0 while unknown.
    static int64_t Milliseconds();
    static int64_t Seconds() { return Milliseconds() / 1000; }
    /// Days since 1900.
    static int Day() { return static_cast<int>(Milliseconds() / 86'400'000); }
};
