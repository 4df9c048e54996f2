#include "platform/services/outside_clock.h"

#include <ctime>

#include "platform/stage/clock.h"

namespace {

double skipped = 0;
int64_t followedFrom = 0;  // milliseconds since 1970 when the game's clock was at 0; 0: the system's clocks are used

double Read(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

}  // namespace

double OutsideClock::Steady() { return (followedFrom ? Clock::Real() : Read(CLOCK_BOOTTIME)) + skipped; }

int64_t OutsideClock::Now() {
    const double seconds = followedFrom ? Clock::Real() : Read(CLOCK_REALTIME);
    return followedFrom + static_cast<int64_t>((seconds + skipped) * 1000);
}

void OutsideClock::FollowGame(int64_t stamp) {
    skipped = 0;
    followedFrom = stamp - static_cast<int64_t>(Clock::Real() * 1000);
}

bool OutsideClock::FollowsGame() { return followedFrom != 0; }

void OutsideClock::Skip(double seconds) { skipped += seconds; }

void OutsideClock::Reset() {
    skipped = 0;
    followedFrom = 0;
}
