#include "platform/stage/clock.h"

#include <algorithm>

float Clock::scale = 1;
bool Clock::frozen = false;
float Clock::physicsStep = 0.02f;
double Clock::game = 0, Clock::real = 0;
float Clock::frame = 0, Clock::realFrame = 0;
uint64_t Clock::count = 0;

void Clock::Advance(double realSeconds, bool standsStill) {
    const double counted = frozen || standsStill ? 0 : std::clamp(realSeconds, 0.0, 0.1) * scale;
    real += realSeconds;
    game += counted;
    realFrame = static_cast<float>(realSeconds);
    frame = static_cast<float>(counted);
    ++count;
}

void Clock::Reset() {
    scale = 1;
    frozen = false;
    physicsStep = 0.02f;
    game = real = 0;
    frame = realFrame = 0;
    count = 0;
}
