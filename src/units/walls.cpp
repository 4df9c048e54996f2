/*
 * Pushes a circle out of walls by plain geometry, and tells whether a wall lies across a straight
 * way. BesideWalls collects the colliders around the place once, finds the nearest point of each
 * wall in the wall's own coordinates, and moves the place directly away from it. Both functions
 * share one test of what a wall is.
 */
#include "units/walls.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/object.h"

namespace {

bool IsWall(const Collider& collider) {
    const std::string& tag = collider.owner.Tag();
    const Shape::Form form = collider.Outline().form;
    return !collider.Trigger() && (form == Shape::Form::Chain || form == Shape::Form::Box) &&
           (tag == "ChamberWall" || tag == "MapLimits" || tag == "BouncerWall");
}

Vec2 NearestOnSegment(Vec2 place, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    // The lower bound of the divisor matters for a segment of no length: the share is then 0 and
    // the result its start.
    return Lerp(from, to, Dot(place - from, way) / std::max(way.Squared(), 1e-6f));
}

Vec2 NearestOnChain(Vec2 place, const std::vector<Vec2>& points) {
    Vec2 nearest = points.front();
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 found = NearestOnSegment(place, points[i - 1], points[i]);
        if (SquaredDistance(found, place) < SquaredDistance(nearest, place)) nearest = found;
    }
    return nearest;
}

Vec2 NearestInBox(Vec2 place, Vec2 middle, Vec2 half) {
    return {std::clamp(place.x, middle.x - half.x, middle.x + half.x),
            std::clamp(place.y, middle.y - half.y, middle.y + half.y)};
}

/// The nearest point of a wall, and how thick the wall is around it.
struct Bricks {
    Vec2 place;
    float thickness;
};

Bricks NearestOf(const Collider& wall, Vec2 place) {
    const Shape& shape = wall.Outline();
    const Vec2 local = wall.owner.ToLocal(place);
    if (shape.form == Shape::Form::Box)
        return {wall.owner.ToWorld(NearestInBox(local, shape.offset, shape.size / 2)), 0};
    // A chain's points are its middle line, so half its width is added to the distance to keep. A
    // box is measured from its edge and adds nothing.
    return {wall.owner.ToWorld(NearestOnChain(local, shape.points)), shape.size.x / 2};
}

}  // namespace

Vec2 BesideWalls(Vec2 place, float reach) {
    const auto near = Physics::InCircle(place, reach);
    // In a corner, one wall pushes the ant into the other.
    for (int attempt = 0; attempt < 3; ++attempt) {
        for (const Collider* collider : near) {
            if (!IsWall(*collider)) continue;
            const Bricks wall = NearestOf(*collider, place);
            const float apart = reach + wall.thickness;
            // With a reach of 0.45 and a thickness of 0.1, a place 0.3 from the line is moved out
            // to 0.55. One that is farther away stays where it is.
            if (SquaredDistance(place, wall.place) < apart * apart) {
                place = wall.place + (place - wall.place).Unit() * apart;
            }
        }
    }
    return place;
}

bool WallBetween(Vec2 from, Vec2 to) {
    constexpr float elbowRoom = 0.2f;
    const Physics::Flight way{from, to};
    return std::ranges::any_of(Physics::Along({&way, 1}, elbowRoom),
                               [](const Physics::Meeting& one) { return IsWall(one.met); });
}
