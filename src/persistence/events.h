#pragma once

#include <string>
#include <string_view>

#include "state/events.h"

/// The seasonal event that runs, or `nullptr`.
const SeasonalEvent* RunningEvent();
/// The path of a key in this year's record: "Event/Hal4/Points".
std::string EventPath(std::string_view key);

/// Updates the event's calendar when the colony is loaded: a new day unlocks the next gift if all earlier ones were
/// claimed.
void OpenCalendar(bool newDay);
