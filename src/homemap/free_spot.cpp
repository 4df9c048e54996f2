/*
 * Draws random whole-numbered spots and returns the first with full room around it. If no draw has
 * that, the roomiest one outside the avoided places wins.
 */
#include "homemap/free_spot.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"

Vec2 FreeSpot::Find() const {
    constexpr float apart = 25;
    constexpr int draws = 500;
    // Remains the answer if every draw lands too close to an avoided place.
    Vec2 best = low;
    float most = -1;
    for (int draw = 0; draw < draws; ++draw) {
        const Vec2 spot{static_cast<float>(Random::Whole(Round(low.x), Round(high.x))),
                        static_cast<float>(Random::Whole(Round(low.y), Round(high.y)))};
        if (std::ranges::any_of(avoid, [spot](Vec2 place) { return Distance(spot, place) < apart; })) continue;
        const float found = RoomAround(spot);
        // With a room of 0 this holds for the first draw that isn't too close to an avoided place.
        if (found >= 2 * room) return spot;
        if (found > most) {
            most = found;
            best = spot;
        }
    }
    return best;
}

/// The distance to the nearest object for which `keepsAway` is true; twice `room` if none is near.
float FreeSpot::RoomAround(Vec2 spot) const {
    // A collider can reach into the circle while its object's position lies beyond it: with a room
    // of 4, such an object may still give 5, and none gives 8.
    float nearest = 2 * room;
    if (!keepsAway) return nearest;
    for (Collider* collider : Physics::InCircle(spot, room)) {
        const Object& object = collider->owner;
        if (&object != self && keepsAway(object)) nearest = std::min(nearest, Distance(spot, object.Position()));
    }
    return nearest;
}
