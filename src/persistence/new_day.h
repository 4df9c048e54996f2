#pragma once

#include "persistence/snapshot.h"

/// Days are counted from 1 January 1900, a Monday.
constexpr bool IsWeekend(int64_t day) { return day >= 1 && day % 7 >= 5; }

/// The server day on which the colony was last loaded before.
int LastDay(const Snapshot& snapshot);

/// Whether the day on which the colony was loaded is over. The next one only begins when it is loaded again.
bool DayIsOver();
/// Whether the player can still claim something for the day's quests, which are replaced when the next day begins.
bool QuestsToClaim();
/// Whether to load the colony again, for the new day, when the player comes back.
inline bool NewDayWaits() { return DayIsOver() && !QuestsToClaim(); }

/// Makes the changes of a new day, in memory and in the saved tree, if this is the first load of the day. Only call it
/// after loading without errors: otherwise the day's gift would be lost.
void BeginDay(const Snapshot& snapshot);
