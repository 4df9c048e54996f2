#pragma once

#include "platform/stage/ref.h"
#include "units/station.h"

class Object;

/// Walks about around somebody who moves: the player, an ant with its load, a queen, a flag.
class Guard : public Station {
public:
    Ref<Object> leader;   ///< without one it stands still
    float halfWidth = 1;  ///< to each side
    float leash = 0;      ///< farther away than this it comes after him at once; 0: only after each way
    bool whole = false;   ///< offsets are whole numbers, from -halfWidth up to halfWidth - 1
    float share = 1;      ///< of the body's speed

    void Step(Body& body) override;
    void Resume() override { walking = false; }
    /// It has run into something: straight to him now.
    void GoToLeader();
    /// Something solid stands there, and he touches it, in a physics step: he walks round it, and a place in it is
    /// none.
    void Avoid(Vec2 middle, Body& body);

private:
    void Choose(const Object& guard);

    Vec2 offset, target;
    bool walking = false;
};
