/*
 * Finds the seasonal event for a date from the yearly first and last days of each feast, including
 * feasts that run across New Year. The search goes backwards: first the next end, then the
 * beginning that belongs to it. `Take` and `Title` find nothing until `Follow` has been called.
 */
#include "startup/feast_of_the_day.h"

#include "platform/services/outside_clock.h"
#include "state/events.h"

using namespace std::chrono;

namespace {

// The day changes at midnight UTC, wherever the player is.
sys_days Now() { return floor<days>(sys_time<milliseconds>(milliseconds(OutsideClock::Now()))); }

/// When the feast ends next: its last day, on or after `date`.
sys_days EndAfter(const FeastDays& feast, sys_days date) {
    const month_day last = month(feast.last.month) / feast.last.day;
    const year thisYear = year_month_day(date).year();
    const sys_days end = thisYear / last;
    // For a feast from 20 December to 5 January, asked on 25 December 2024, 5 January 2024 is
    // already past, so the end is 5 January 2025. `BeginningBefore` then rejects 20 December 2025
    // and returns 20 December 2024.
    return end < date ? sys_days((thisYear + years(1)) / last) : end;
}

sys_days BeginningBefore(const FeastDays& feast, sys_days end) {
    const month_day first = month(feast.first.month) / feast.first.day;
    const year itsYear = year_month_day(end).year();
    const sys_days beginning = itsYear / first;
    return beginning > end ? sys_days((itsYear - years(1)) / first) : beginning;
}

/// Days since 1900, as the server counts them.
int DayNumber(sys_days date) { return static_cast<int>((date - sys_days(1900y / January / 1)).count()); }

}  // namespace

bool FeastOfTheDay::followed = false;

const SeasonalEvent* FeastOfTheDay::On(sys_days date) {
    const auto runs = [date](const SeasonalEvent& event) {
        // The end is never before `date`, so comparing the beginning is enough. If two events
        // overlap, the earlier one in the table wins.
        return BeginningBefore(event.days, EndAfter(event.days, date)) <= date;
    };
    const auto found = std::ranges::find_if(seasonalEvents, runs);
    return found == std::end(seasonalEvents) ? nullptr : &*found;
}

const SeasonalEvent* FeastOfTheDay::Today() { return followed ? On(Now()) : nullptr; }

void FeastOfTheDay::Take() {
    const SeasonalEvent* event = Today();
    if (!event) return;
    const sys_days end = EndAfter(event->days, Now());
    Puntos.events.evento = event->evento;
    Puntos.events.firsteventday = DayNumber(BeginningBefore(event->days, end));
    Puntos.events.lasteventday = DayNumber(end) + 1;  // it ends when that day begins
}

int FeastOfTheDay::Title() {
    const SeasonalEvent* event = Today();
    return event ? event->days.title : 0;
}
