/*
 * Checks which seasonal event a date falls on, at the first and last days of some feasts and just
 * outside them.
 */
#include "startup/feast_of_the_day.h"

#include <gtest/gtest.h>

#include "state/events.h"

namespace {

using namespace std::chrono;

TEST(FeastOfTheDay, GoesByTheCalendar) {
    const struct {
        year_month_day date;
        int event;
    } cases[] = {{2026y / December / 7, 0},  {2026y / December / 8, 2}, {2027y / January / 5, 2},
                 {2027y / January / 6, 0},   {2027y / January / 31, 3}, {2028y / February / 28, 3},
                 {2028y / February / 29, 0}, {2026y / July / 19, 11},   {2026y / August / 1, 17}};
    for (const auto& row : cases) {
        const SeasonalEvent* event = FeastOfTheDay::On(row.date);
        // On returns null on a day without an event, which the table writes as 0; a failure prints
        // the days since 1970.
        EXPECT_EQ(event ? event->evento : 0, row.event) << sys_days(row.date).time_since_epoch().count();
    }
}

}  // namespace
