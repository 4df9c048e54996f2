#include "platform/widgets/waiting.h"

#include "platform/picture/canvas.h"
#include "platform/stage/clock.h"

void Waiting::DrawRing(Canvas& canvas, const Area& area, Colour colour) {
    constexpr int dots = 8;
    constexpr double turn = 0.9;  // seconds
    const float side = std::min(area.size.x, area.size.y), dot = side / 5.5f;
    const auto ahead = static_cast<float>(std::fmod(Clock::Real() / turn, 1.0));
    for (int i = 0; i < dots; ++i) {
        const float share = static_cast<float>(i) / dots;
        // The one that leads is darkest; those behind it fade.
        const float behind = std::fmod(ahead - share + 1, 1.0f);
        const Vec2 place = area.middle + Turned({(side - dot) / 2, 0}, 90 - 360 * share);
        canvas.Fill({place, {dot, dot}}, colour.Alpha(colour.a * (1 - 0.85f * behind)), dot / 2);
    }
}
