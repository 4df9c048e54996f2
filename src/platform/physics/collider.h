#pragma once

#include "platform/physics/shape.h"
#include "platform/stage/component.h"

class PhysicsBody;
class b2Body;
class b2Fixture;

/// What an object is touched with: solid, or a trigger that only notices. An object may have several.
///
/// Two colliders report to each other when their layers meet (see Layers) and at least one of them belongs to a
/// PhysicsBody: two things that never move tell nothing. A collider on a child of a body's object is part of that body
/// (a hit box, a strike area, a carried leaf): its touches are told to the child's components and to the body's, and
/// colliders of one body never meet.
///
/// Both solid: the Contact handlers; else the Overlap ones. Begin comes after the physics step that found them
/// together, Stay after each further one, End after the first one apart, once for each pair of colliders. Switching a
/// collider or its object off ends its touches with the next step, and on again begins them afresh; whoever is
/// destroyed is still readable when the others hear of the end.
class Collider : public Component {
public:
    /// Physics::At finds it, if its layer does not say otherwise. Off for what only senses others around a unit.
    bool findable = true;

    explicit Collider(Shape shape, bool trigger = false) : shape(std::move(shape)), trigger(trigger) {}
    Collider(const Collider& original);
    ~Collider() override;

    /// Apart from the object's own flag: a dead ant is still seen, and touches nobody.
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

    /// Where it sits in the Box2D body that carries it.
    struct Seat {
        Vec2 position, scale{1, 1};
        float turn = 0;
        bool operator==(const Seat&) const = default;
    };

    Shape shape;
    bool trigger;
    bool on = true;

    uint32_t id = 0;           // a new one each time it is switched on, so that its touches begin afresh
    uint32_t enteredWith = 0;  // the first one possible since its object came into the scene
    int layer = -1, row = 0;
    size_t lineage = 0;  // changes when it is attached elsewhere
    PhysicsBody* body = nullptr;
    b2Body* ground = nullptr;  // its own, when no PhysicsBody carries it
    std::vector<b2Fixture*> fixtures;
    Seat seat;
};
