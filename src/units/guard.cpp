#include "units/guard.h"

#include <cmath>
#include <limits>

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/walls.h"

namespace {

/// The squared distance from a place to the nearest comrade.
float RoomAt(Vec2 place, const Fighter& self) {
    float room = std::numeric_limits<float>::max();
    for (const Fighter* other : Fighter::All()) {
        if (other == &self || other->Whose() != self.Whose()) continue;
        room = std::min(room, SquaredDistance(other->owner.Position(), place));
    }
    return room;
}

}  // namespace

void Guard::Step(Body& body) {
    if (!leader) return;
    if (!walking) {
        Choose(body.owner);
        body.Walk(true);
    }
    const Vec2 place = leader->Position();
    if (leash > 0 && Distance(body.owner.Position(), place) > leash) target = place + offset;
    walking = !body.StepTo(target, share);
}

/// Picks the place with the most room out of a few random ones, so that many guards don't end up in one heap. It skips
/// places behind a wall as seen from the leader; a guard that sees its leader also skips those behind a wall as seen
/// from itself.
void Guard::Choose(const Object& guard) {
    constexpr int tries = 5;
    const auto half = static_cast<int>(halfWidth);
    const auto coordinate = [&] { return static_cast<float>(Random::Whole(-half, half)); };
    const Fighter* self = guard.Get<Fighter>();
    const Vec2 here = guard.Position(), middle = leader->Position();
    const bool sees = !WallBetween(here, middle);
    const auto walled = [&](Vec2 place) { return WallBetween(middle, place) || (sees && WallBetween(here, place)); };
    float most = 0;
    offset = {};
    for (int i = 0; i < tries; ++i) {
        const Vec2 place = whole ? Vec2{coordinate(), coordinate()} : Random::Around({}, {halfWidth, halfWidth});
        const float room = self ? RoomAt(middle + place, *self) : 1;
        if (room <= most || walled(middle + place)) continue;
        offset = place;
        most = room;
    }
    target = middle + offset;
    walking = true;
}

void Guard::GoToLeader() {
    if (!leader) return;
    offset = {};
    target = leader->Position();
    walking = true;
}

void Guard::Avoid(Vec2 middle, Body& body) {
    constexpr float wide = 2;  // a flytrap, and an ant beside it
    if (SquaredDistance(target, middle) < wide * wide) walking = false;
    const Vec2 here = body.owner.Position(), way = target - here, out = (here - middle).Unit(), aside{-out.y, out.x};
    if (!walking || Dot(way, out) >= 0) return;
    const float step = body.speed * share * static_cast<float>(Clock::physicsStep);
    body.owner.SetPosition(here + aside * std::copysign(step, Dot(way, aside)));
}
