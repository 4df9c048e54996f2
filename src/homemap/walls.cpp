#include "homemap/walls.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/object.h"

namespace {

bool IsWall(const Collider& collider) {
    const std::string& tag = collider.owner.Tag();
    return collider.Outline().form == Shape::Form::Chain && !collider.Trigger() &&
           (tag == "ChamberWall" || tag == "MapLimits");
}

Vec2 NearestOnSegment(Vec2 place, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    return Lerp(from, to, Dot(place - from, way) / std::max(way.Squared(), 1e-6f));
}

Vec2 NearestOn(const Collider& wall, Vec2 place) {
    const auto& points = wall.Outline().points;
    const Vec2 local = wall.owner.ToLocal(place);
    Vec2 nearest = points.front();
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 found = NearestOnSegment(local, points[i - 1], points[i]);
        if (SquaredDistance(found, local) < SquaredDistance(nearest, local)) nearest = found;
    }
    return wall.owner.ToWorld(nearest);
}

}  // namespace

Vec2 BesideWalls(Vec2 place, float reach) {
    const auto near = Physics::InCircle(place, reach);
    // In a corner, one wall pushes the ant into the other.
    for (int attempt = 0; attempt < 3; ++attempt) {
        for (const Collider* collider : near) {
            if (!IsWall(*collider)) continue;
            const Vec2 wall = NearestOn(*collider, place);
            const float apart = reach + collider->Outline().size.x / 2;
            if (SquaredDistance(place, wall) < apart * apart) place = wall + (place - wall).Unit() * apart;
        }
    }
    return place;
}
