#pragma once

#include "platform/stage/component.h"

class b2Body;

/// For objects that move: their solid colliders, and those of their children, are stopped by walls and pushed aside by
/// others. Apart from `gravity` no other force acts on them, they never spin, and a push leaves no speed behind.
///
/// Move it by writing the object's position; what stands in the way pushes it back with the next physics step. More
/// than 2 units at once are a leap (a doorway, a rebirth), which goes through everything.
class PhysicsBody : public Component {
public:
    /// Pushes, and is not pushed: it stays exactly where it was put.
    bool kinematic = false;
    /// Map units a second, in addition to any change of the object's position.
    Vec2 velocity;
    /// How strongly it falls towards the bottom of the map: 1 is ordinary gravity; at 0 it stops where it is.
    float gravity = 0;

    PhysicsBody() = default;
    PhysicsBody(const PhysicsBody& original);
    ~PhysicsBody() override;

    /// Travels there during the next physics step and stops at the first wall, however thin. Counts for one step only:
    /// call it again in every PhysicsStep.
    void MoveTo(Vec2 place);

    void Enabled() override;
    void Disabled() override;

private:
    friend class PhysicsWorld;
    friend class Contacts;

    uint32_t enteredWith = 0;  // the lowest collider id possible since its object came into the scene
    b2Body* body = nullptr;
    Vec2 placed;  // where it stood after the last step
    Vec2 goal;
    bool travels = false;
    float falling = 0;  // speed
};
