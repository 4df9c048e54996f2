#pragma once

#include <span>
#include <vector>

#include "platform/stage/vec.h"

class Collider;

/// Moves bodies, reports touches and finds what lies where. Runs by itself as soon as there is a Collider.
///
/// In layouts any element may carry:
///
///     circle="0.4"               a solid collider: radius,
///     box="4 3"                  width and height,
///     capsule="1 0.5"            the same with round ends,
///     chain="0 0, 4 0, 4 3"      or a wall along points, thickness="1"
///     offset="0 0.5"             moves it off the object's middle
///     trigger="yes"              notices instead of stopping
///     senses="2.2"               one more collider: a round trigger that Physics::At never finds
///     body="dynamic"             the object moves (see PhysicsBody); with "kinematic" nothing can push it
class Physics {
public:
    /// One step of `Clock::physicsStep`, then its touches, in a fixed order: ends first, and older colliders first.
    static void Step();

    // The queries below see objects where they are now, not where the last step left them, and find triggers too.

    /// What a finger on the map finds: the smallest thing under it, ground (see Layers) only if there is nothing else;
    /// or null.
    static Collider* At(Vec2 point);
    /// All colliders that reach into a circle, each once, the oldest first.
    static std::vector<Collider*> InCircle(Vec2 centre, float radius);

    /// The path of something small and fast.
    struct Flight {
        Vec2 from, to;
    };
    struct Meeting {
        size_t flight;  ///< its index in the list
        Collider& met;
    };
    /// All colliders that things of this radius met anywhere on their flights: flight by flight, the oldest first.
    static std::vector<Meeting> Along(std::span<const Flight> flights, float radius);
};
