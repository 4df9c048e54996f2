#pragma once

#include "state/account.h"

/// By the server's clock, since 1900; 0 while nobody knows the time.
inline int64_t ServerSecond() { return Puntos.account.nettime / 1000; }
inline int ServerDay() { return static_cast<int>(Puntos.account.nettime / 86'400'000); }

/// Seconds that have passed since a server second that was kept; 0 while nobody knows the time.
///
/// A moment that lies ahead was noted while the server's clock was wrong: what began then begins now. More than a day
/// ahead it counts as long past.
inline int64_t SecondsSince(int64_t& kept) {
    constexpr int64_t day = 86'400, longPast = INT32_MAX;
    const int64_t now = ServerSecond();
    if (now < 1) return 0;
    if (kept > now + day) return longPast;
    kept = std::min(kept, now);
    return now - kept;
}
