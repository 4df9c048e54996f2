#pragma once

#include <functional>
#include <span>

#include "platform/stage/single.h"

class Body;
class Fighter;
class Joystick;
struct Portal;

/// Lets the player move an ant: to a point that they tap, after the finger while it drags, or by the joystick. The ant
/// slides along walls, water and bark, and goes through the doors that it touches.
///
/// It sits on the player's own ant, beside its Body, which it moves. While it is switched off, other components can
/// move the ant.
class Steering : public Single<Steering> {
public:
    /// What differs from place to place: the meadow, a raid, the dungeon, a room of friends. Each may be left out.
    struct Rules {
        /// Does the finger do something else here? Then it doesn't move the ant until it is lifted.
        std::function<bool(const Object& under, Vec2 point)> takes;
        /// Does a finger on this lead the ant there?
        std::function<bool(const Object& under, Vec2 point)> leads;
        /// The player sends the ant somewhere: whatever it was about to do is cancelled.
        std::function<void()> setsOff;
        /// The door that this area belongs to; null if there is none, or if the ant may not go through.
        std::function<const Portal*(const Object& area)> door;
        /// The ant is through, and walks on, away from the door.
        std::function<void(const Portal& door)> passed;
        /// An ant that got into water or bark all the same (a trigger tagged "BouncerWall") is put on the nearest of
        /// these points.
        std::function<std::span<const Vec2>()> dryGround;
    };
    Rules rules;
    /// While true, the ant stands still and ignores the finger: in a fight, or while a question is open. Afterwards it
    /// walks on.
    bool held = false;

    void Created() override;
    void Started() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;

    /// Walks to a place without marking it.
    void WalkTo(Vec2 place);
    /// Marks the place to which the finger sends the ant, until it stops.
    void Mark(Vec2 point);
    void Stop();
    /// Puts the ant there at once, whatever lies between. It stops there.
    void PutAt(Vec2 place);
    bool Walking() const { return walking; }

    /// The ant is alive, out of its egg and not held, and no window is open.
    bool TakesInput() const;
    /// Where the joystick is pulled, at most 1 long.
    Vec2 Stick() const;
    /// Shows the joystick, or hides it if the player has chosen taps.
    void ShowJoystick();
    /// The place of the map under the finger.
    static Vec2 Finger();

private:
    void ReadFinger();
    bool TurnsBack(Vec2 way);
    void FollowStick(Vec2 direction);
    void Tap();
    void Lead(Vec2 point);
    void WalkOn();
    float Step(Vec2 way);
    void GoThrough(const Portal& door);

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Object> marker;
    Ref<Joystick> joystick;  // null in a scene without an interface
    Vec2 target;
    Vec2 onward;           // direction away from a door, while the finger that led the ant through it is still down
    bool taken = false;    // the finger does something else
    bool walking = false;  // to the target
    bool stepped = false;  // in this frame
};
