#include "coop/framework/floors.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/object.h"
#include "units/landmarks.h"

const Object* FloorAt(Vec2 place) {
    constexpr float near = 0.1f;
    for (const Collider* each : Physics::InCircle(place, near)) {
        if (each->owner.Tag() == "TerrainToWalk") return &each->owner;
    }
    return nullptr;
}

bool IsInHall(Vec2 place) {
    const Object* floor = FloorAt(place);
    return floor && floor != FloorAt(Landmark("spawnpoint"));
}
