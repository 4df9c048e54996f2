#include "state/events.h"

#include <chrono>

using namespace std::chrono;

std::string SeasonalEvent::Record(int firstday) const {
    constexpr int in2026 = 4;
    const year_month_day first(sys_days(1900y / January / 1) + std::chrono::days(firstday));
    const int edition = in2026 + static_cast<int>(first.year()) - 2026;
    return edition > in2026 ? std::string(editions) + std::to_string(edition) : std::string(node);
}
