#include "units/wander.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"

namespace {

constexpr float elbowRoom = 0.1f;

bool WallBetween(Vec2 from, Vec2 to) {
    const auto near = Physics::InCircle((from + to) / 2, Distance(from, to) / 2 + elbowRoom);
    return std::ranges::any_of(near, [](const Collider* collider) { return collider->owner.Tag() == "ChamberWall"; });
}

}  // namespace

void Wander::Step(Body& body) {
    if (rest > 0) {
        rest -= Clock::Frame();
        return;
    }
    if (!walking) {
        walking = Choose(body.owner.Position());
        body.Walk(walking);
        if (!walking) rest = 1;  // nowhere to go: looks again later
        return;
    }
    if (!body.StepTo(target, share)) return;
    walking = false;
    rest = pause;
    if (rest > 0) body.Walk(false);
}

bool Wander::Choose(Vec2 from) {
    for (int attempt = 0; attempt < 6; ++attempt) {
        target = Random::Around(centre, halfWidths);
        if (!indoors || !WallBetween(from, target)) return true;
    }
    return false;
}
