#pragma once

#include "state/account.h"

/// Seconds that have passed since a server second that was kept; 0 while nobody knows the time.
///
/// A moment more than a day ahead was noted while the server's clock was wrong. It counts as long past: what waits for
/// it would else stay away until then.
inline int64_t SecondsSince(int64_t kept) {
    constexpr int64_t day = 86'400, longPast = INT32_MAX;
    const int64_t now = Puntos.account.nettime / 1000;
    if (now < 1) return 0;
    return kept > now + day ? longPast : now - kept;
}
