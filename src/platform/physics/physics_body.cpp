/*
 * Keeps an enabled body entered in PhysicsWorld and stores a MoveTo goal until the next step uses
 * it; a copy takes the settings but no Box2D body.
 */
#include "platform/physics/physics_body.h"

#include "platform/physics/contacts.h"
#include "platform/physics/world.h"

PhysicsBody::PhysicsBody(const PhysicsBody& original)
    : Component(original), kinematic(original.kinematic), velocity(original.velocity), gravity(original.gravity) {}

PhysicsBody::~PhysicsBody() { Contacts::Forget(*this); }

void PhysicsBody::MoveTo(Vec2 place) {
    goal = place;
    travels = true;
}

void PhysicsBody::Enabled() { PhysicsWorld::Enter(*this); }
void PhysicsBody::Disabled() { PhysicsWorld::Leave(*this); }
