#include "platform/picture/jolt.h"

#include "platform/stage/clock.h"

namespace {

constexpr double between = 0.4;  // seconds from one hold to the next, at least

struct Moment {
    double begin = -100, length = 0;
    double Passed() const { return Clock::Real() - begin; }
    bool Lasts() const { return Passed() >= 0 && Passed() < length; }
};
Moment hold, shake;
float shaken = 0;

}  // namespace

void Jolt::Hold(float seconds) {
    if (hold.Passed() >= 0 && hold.Passed() < between) return;
    hold = {Clock::Real(), seconds};
}

void Jolt::Shake(float points, float seconds) {
    if (shake.Lasts() && points < shaken) return;
    shake = {Clock::Real(), seconds};
    shaken = points;
}

bool Jolt::Held() {
    // The frame in which it began is still drawn: it is the one that is then held.
    return hold.Lasts() && hold.Passed() > 0;
}

Vec2 Jolt::Shift() {
    if (!shake.Lasts()) return {};
    const auto passed = static_cast<float>(shake.Passed());
    const float left = shaken * (1 - passed / static_cast<float>(shake.length));
    return Vec2{std::cos(passed * 150), std::sin(passed * 110)} * left;
}
