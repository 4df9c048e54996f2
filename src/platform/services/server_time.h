#pragma once

#include <cstdint>

/// The world's clock: the last stamp that the server gave, and the steady time since.
class ServerTime {
public:
    /// A stamp as the server writes it: milliseconds since 1970.
    static void Learn(int64_t stamp);
    static bool Known();
    static void Forget();

    /// Milliseconds since 1900; 0 while unknown.
    static int64_t Milliseconds();
    static int64_t Seconds() { return Milliseconds() / 1000; }
    /// Days since 1900.
    static int Day() { return static_cast<int>(Milliseconds() / 86'400'000); }

    static constexpr int64_t from1900To1970 = 2'208'988'801'000;
};
