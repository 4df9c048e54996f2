#pragma once

#include "platform/stage/ref.h"
#include "units/station.h"

class Object;

/// Walks about around a leader that may move: the player, an ant with its load, a queen, a flag.
class Guard : public Station {
public:
    Ref<Object> leader;   ///< without one it stands still
    float halfWidth = 1;  ///< to each side
    float leash = 0;      ///< if the leader is farther away than this, it follows at once; 0: only after each way
    bool whole = false;   ///< offsets are whole numbers, from -halfWidth up to halfWidth - 1
    float share = 1;      ///< of the body's speed

    void Step(Body& body) override;
    void Resume() override { walking = false; }
    /// Call it when the guard has run into something: it goes straight to its leader.
    void GoToLeader();
    /// Call it in each physics step in which the guard touches something solid, whose centre is `middle`. It walks
    /// round it, and picks another place if it was heading for one inside it.
    void Avoid(Vec2 middle, Body& body);

private:
    void Choose(const Object& guard);

    Vec2 offset, target;
    bool walking = false;
};
