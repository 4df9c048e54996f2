#pragma once

#include "state/account.h"

/// The server's time, counted from 1900; 0 while it isn't known.
inline int64_t ServerSecond() { return Puntos.account.nettime / 1000; }
inline int ServerDay() { return static_cast<int>(Puntos.account.nettime / 86'400'000); }

/// Seconds that have passed since the saved server second `kept`; 0 while the time isn't known.
///
/// If `kept` lies in the future, it was saved while the server's clock was wrong. Up to a day ahead, it is set to the
/// current time; further ahead, it counts as long past.
inline int64_t SecondsSince(int64_t& kept) {
    constexpr int64_t day = 86'400, longPast = INT32_MAX;
    const int64_t now = ServerSecond();
    if (now < 1) return 0;
    if (kept > now + day) return longPast;
    kept = std::min(kept, now);
    return now - kept;
}
