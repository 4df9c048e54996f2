#pragma once

#include <chrono>

#include "state/events.h"

/// In the player's own world there is no operator to choose the seasonal event, so the calendar does.
class FeastOfTheDay {
public:
    /// The event on a date, or null. It may have begun in the year before.
    static const SeasonalEvent* On(std::chrono::sys_days date);

    /// Lets events follow the calendar from now on. Tests and scripts don't call it, since they run all year round.
    static void Follow() { followed = true; }
    /// Enters today's event into `Puntos`, if there is one.
    static void Take();
    /// Which picture the title has today.
    static int Title();

private:
    static const SeasonalEvent* Today();
    static bool followed;
};
