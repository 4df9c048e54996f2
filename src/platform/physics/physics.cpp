/*
 * Passes the public physics calls on to PhysicsWorld. Step also has Contacts::Tell run afterwards,
 * so touches are told once Box2D has finished moving the bodies.
 */
#include "platform/physics/physics.h"

#include "platform/physics/contacts.h"
#include "platform/physics/world.h"
#include "platform/stage/clock.h"

void Physics::Step() {
    PhysicsWorld::Step(Clock::physicsStep);
    Contacts::Tell();
}

Collider* Physics::At(Vec2 point) { return PhysicsWorld::At(point); }

std::vector<Collider*> Physics::InCircle(Vec2 centre, float radius) { return PhysicsWorld::InCircle(centre, radius); }

std::vector<Physics::Meeting> Physics::Along(std::span<const Flight> flights, float radius) {
    return PhysicsWorld::Along(flights, radius);
}
