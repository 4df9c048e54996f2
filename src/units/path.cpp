/*
 * Leads a body along a stored way, point by point. The first Step joins the way and aims; later
 * ones walk to the target, then advance the index and aim again, until Leave makes the next Step
 * join anew.
 */
#include "units/path.h"

#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/landmarks.h"

namespace {
constexpr float lane = 0.8f;  // how far ants keep to the right of the middle, as a share of the jitter
}

void Path::Join(std::string_view way, Vec2 from) {
    points = &Way(way);
    const auto nearer = [from](Vec2 a, Vec2 b) { return SquaredDistance(a, from) < SquaredDistance(b, from); };
    next = static_cast<size_t>(std::min_element(points->begin(), points->end(), nearer) - points->begin());
}

void Path::Aim(Vec2 from, float jitter) {
    // Heading (0, 1) gives the sideways (1, 0), its right; with a jitter of 0.5 the aim moves 0.4
    // that way.
    const Vec2 point = (*points)[next], way = (point - from).Unit();
    target = Random::Around(point + Vec2{way.y, -way.x} * (jitter * lane), {jitter, jitter});
}

Path::Progress Path::Step(Body& body, std::string_view way, float jitter) {
    if (!points) {
        Join(way, body.owner.Position());
        Aim(body.owner.Position(), jitter);
    }
    // The index stays past the end, so this keeps answering Arrived until Leave.
    if (next >= points->size()) return Arrived;
    if (!body.StepTo(target)) return Walking;
    if (++next >= points->size()) return Arrived;
    Aim(target, jitter);
    return NextPoint;
}
