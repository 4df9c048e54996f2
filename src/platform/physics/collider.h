#pragma once

#include "platform/physics/shape.h"
#include "platform/stage/component.h"

class PhysicsBody;
class b2Body;
class b2Fixture;

/// The shape with which an object touches others. It is solid, or a trigger that only notices them. An object may have
/// several.
///
/// Touches between two colliders are reported when their layers meet (see Layers) and at least one of them belongs to a
/// PhysicsBody: two things that never move report nothing. A collider on a child of a body's object is part of that
/// body (a hit box, a strike area, a carried leaf): its touches are reported to the child's components and to the
/// body's, and colliders of one body never touch each other.
///
/// If both colliders are solid, the Contact handlers are called, otherwise the Overlap ones: Begin after the physics
/// step in which they first touch, Stay after each further one, End after the first step in which they are apart; once
/// for each pair of colliders. Switching a collider or its object off ends its touches with the next step, and
/// switching it on again begins them afresh. A destroyed object can still be read in the others' End handlers.
class Collider : public Component {
public:
    /// Whether Physics::At finds it (its layer may forbid that, too). Off if it only senses others around a unit.
    bool findable = true;

    explicit Collider(Shape shape, bool trigger = false) : shape(std::move(shape)), trigger(trigger) {}
    Collider(const Collider& original);
    ~Collider() override;

    /// Independent of whether the object is active: a dead ant is still visible, but touches nothing.
    void SetOn(bool on);
    bool On() const { return on; }
    bool Trigger() const { return trigger; }
    /// Touches go on where the new shape still reaches.
    void SetShape(Shape shape);
    const Shape& Outline() const { return shape; }

    void Enabled() override;
    void Disabled() override;

private:
    friend class PhysicsWorld;
    friend class Contacts;

    /// Its place relative to the PhysicsBody that carries it, or on the map if there is none.
    struct Seat {
        Vec2 position, scale{1, 1};
        float turn = 0;
        bool operator==(const Seat&) const = default;
    };

    Shape shape;
    bool trigger;
    bool on = true;

    uint32_t id = 0;           // a new one each time it is switched on, so that its touches begin afresh
    uint32_t enteredWith = 0;  // the lowest id possible since its object came into the scene
    int layer = -1, row = 0;
    size_t lineage = 0;  // a hash of its parents: changes when it is attached elsewhere
    PhysicsBody* body = nullptr;
    b2Body* ground = nullptr;  // its own static body, if no PhysicsBody carries it
    std::vector<b2Fixture*> fixtures;
    Seat seat;
};
