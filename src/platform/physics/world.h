#pragma once

#include <vector>

#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/physics/physics_body.h"

/// The stage as Box2D sees it. Only the physics code uses it: colliders and bodies report changes immediately, and
/// their places are looked up before every step and query.
class PhysicsWorld {
public:
    static void Enter(Collider& collider);
    static void Leave(Collider& collider);
    static void Enter(PhysicsBody& body);
    static void Leave(PhysicsBody& body);

    /// Removes the collider's Box2D shapes until the next Look. With `afresh`, its touches end and begin anew.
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
    /// Sets the body's speed for the step. Answers whether it moves by itself.
    static bool Push(PhysicsBody& body, float seconds);
    static void Fetch(PhysicsBody& body);
};
