#pragma once

#include <chrono>

#include "state/events.h"

/// Who plays in a world of one's own has no operator who would name the feast: there the calendar does.
class FeastOfTheDay {
public:
    /// The feast of a date, or null. It may have begun in the year before.
    static const SeasonalEvent* On(std::chrono::sys_days date);

    /// From now on in this process. Tests and scripts do without: they play at any time of the year.
    static void Follow() { followed = true; }
    /// Into `Puntos`, in place of no feast.
    static void Take();
    /// Which picture the title has today.
    static int Title();

private:
    static const SeasonalEvent* Today();
    static bool followed;
};
