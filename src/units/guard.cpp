#include "units/guard.h"

#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"

void Guard::Step(Body& body) {
    if (!leader) return;
    if (!walking) {
        Choose();
        body.Walk(true);
    }
    const Vec2 place = leader->Position();
    if (leash > 0 && Distance(body.owner.Position(), place) > leash) target = place + offset;
    walking = !body.StepTo(target, share);
}

void Guard::Choose() {
    const auto half = static_cast<int>(halfWidth);
    const auto coordinate = [&] { return static_cast<float>(Random::Whole(-half, half)); };
    offset = whole ? Vec2{coordinate(), coordinate()} : Random::Around({}, {halfWidth, halfWidth});
    target = leader->Position() + offset;
    walking = true;
}

void Guard::GoToLeader() {
    if (!leader) return;
    offset = {};
    target = leader->Position();
    walking = true;
}
