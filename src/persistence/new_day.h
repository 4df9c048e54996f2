#pragma once

#include "persistence/snapshot.h"

/// Days are counted from 1 January 1900, a Monday.
constexpr bool IsWeekend(int64_t day) { return day >= 1 && day % 7 >= 5; }

/// The day of the load before this one.
int LastDay(const Snapshot& snapshot);

/// What the first load of a day changes, in memory and in the tree. A later one of the same day changes next to
/// nothing. Only after a load without a failure: otherwise the day's gift would be lost.
void BeginDay(const Snapshot& snapshot);
