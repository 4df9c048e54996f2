/*
 * Each call of Step does one thing: it counts down a rest, chooses a target or walks toward it.
 * The rest shrinks by the time of one frame, so Step has to be called once a frame.
 */
#include "units/wander.h"

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/walls.h"

namespace {

constexpr float sharpest = 135;  // degrees from one way to the next, for a long body

}  // namespace

void Wander::Step(Body& body) {
    if (rest > 0) {
        rest -= Clock::Frame();
        return;
    }
    if (!walking) {
        walking = Choose(body);
        body.Walk(walking);
        if (!walking) rest = 1;  // nowhere to go: looks again later
        return;
    }
    if (!body.StepTo(target, share)) return;
    Pause();
    // Without a rest the body is left walking, since the next call already chooses a new point.
    if (rest > 0) body.Walk(false);
}

void Wander::Pause() {
    walking = false;
    // With longestPause left at 0, a pause of 2 gives the range 2 to 2, not a reversed one.
    rest = Random::Between(pause, std::max(pause, longestPause));
}

bool Wander::Choose(const Body& body) {
    const Vec2 from = body.owner.Position();
    for (int attempt = 0; attempt < 6; ++attempt) {
        target = Random::Around(centre, halfWidths);
        if (winds && std::abs(TurnBetween(body.owner.Turn(), TurnOf(target - from))) > sharpest) {
            target = from + Turned(body.owner.Forward(), Random::Between(-90, 90));
        }
        if (indoors && shoulders > 0) target = BesideWalls(target, shoulders);
        if (!indoors || !WallBetween(from, target)) return true;
    }
    return false;
}
