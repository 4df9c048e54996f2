#pragma once

#include <vector>

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"

/// Box2D's picture of the stage. Only this room uses it: colliders and bodies tell it what changed at once, and it
/// looks up where they stand before every step and query.
class PhysicsWorld {
public:
    static void Enter(Collider& collider);
    static void Leave(Collider& collider);
    static void Enter(PhysicsBody& body);
    static void Leave(PhysicsBody& body);

    /// Takes the collider out of the world until the next look; with `afresh`, what it touched then counts anew.
    static void Lift(Collider& collider, bool afresh);

    static void Step(float seconds);

    static Collider* At(Vec2 point);
    static std::vector<Collider*> InCircle(Vec2 centre, float radius);
    static std::vector<Physics::Meeting> Along(std::span<const Physics::Flight> flights, float radius);

    struct Filter;

private:
    static void Look();
    static void Look(PhysicsBody& body);
    static void Look(Collider& collider);
    static void Fasten(Collider& collider, const Collider::Seat& seat);
    static std::vector<Collider*> Reached(const Shape& shape, Vec2 centre, float reach);
    static Collider::Seat SeatOf(const Collider& collider);
    static void StopAtWalls(PhysicsBody& body);
    /// True when it moves by itself during the step.
    static bool Push(PhysicsBody& body, float seconds);
    static void Fetch(PhysicsBody& body);
};
