#pragma once

#include <string>
#include <string_view>

#include "state/events.h"

/// The seasonal event that runs, or null.
const SeasonalEvent* RunningEvent();
/// A key of this year's record: "Event/Hal4/Points".
std::string EventPath(std::string_view key);

/// What its calendar of gifts does when the colony is loaded: a new day opens the next one, if all before it were
/// taken.
void OpenCalendar(bool newDay);
