#include "coop/framework/floors.h"

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/stage/object.h"

const Object* FloorAt(Vec2 place) {
    constexpr float near = 0.1f;
    for (const Collider* each : Physics::InCircle(place, near)) {
        if (each->owner.Tag() == "TerrainToWalk") return &each->owner;
    }
    return nullptr;
}
