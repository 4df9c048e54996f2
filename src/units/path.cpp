#include "units/path.h"

#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/landmarks.h"

void Path::Join(std::string_view way, Vec2 from) {
    points = &Way(way);
    const auto nearer = [from](Vec2 a, Vec2 b) { return SquaredDistance(a, from) < SquaredDistance(b, from); };
    next = static_cast<size_t>(std::min_element(points->begin(), points->end(), nearer) - points->begin());
}

void Path::Aim(float jitter) {
    if (next < points->size()) target = Random::Around((*points)[next], {jitter, jitter});
}

Path::Progress Path::Step(Body& body, std::string_view way, float jitter) {
    if (!points) {
        Join(way, body.owner.Position());
        Aim(jitter);
    }
    if (next >= points->size()) return Arrived;
    if (!body.StepTo(target)) return Walking;
    if (++next >= points->size()) return Arrived;
    Aim(jitter);
    return NextPoint;
}
