#pragma once

#include <functional>
#include <span>

#include "platform/stage/single.h"

class Body;
class Fighter;
class Joystick;
struct Portal;

/// The player's finger leads an ant: to where it taps, after it while it drags, or by the joystick. The ant slides
/// along walls, water and bark, and goes through the doors that it touches.
///
/// It sits on the player's own ant, beside its Body, which it moves. Switched off, it leaves that to somebody else.
class Steering : public Single<Steering> {
public:
    /// What differs from place to place: the meadow, a raid, the dungeon, a room of friends. Each may be left out.
    struct Rules {
        /// Does it do something else here? Then it leads nobody until it is lifted.
        std::function<bool(const Object& under, Vec2 point)> takes;
        /// Does a finger on this lead the ant there?
        std::function<bool(const Object& under, Vec2 point)> leads;
        /// A finger leads it away from whatever it was about to do.
        std::function<void()> setsOff;
        /// The door that this area belongs to; null for none, and for whoever was turned away.
        std::function<const Portal*(const Object& area)> door;
        /// It is through, and walks on, away from the door.
        std::function<void(const Portal& door)> passed;
        /// Who got into water or bark all the same (a trigger tagged "BouncerWall") is put on the nearest of these.
        std::function<std::span<const Vec2>()> dryGround;
    };
    Rules rules;
    /// In a fight, or while a question is open, the ant stands and hears no finger. Then it goes on.
    bool held = false;

    void Created() override;
    void Started() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;

    /// By itself: nothing marks the place.
    void WalkTo(Vec2 place);
    /// The place to which a finger leads it, until it stops.
    void Mark(Vec2 point);
    void Stop();
    /// At once, whatever lies between. There it stands.
    void PutAt(Vec2 place);
    bool Walking() const { return walking; }

    /// It is alive, out of its egg and not held, and no window is open.
    bool TakesInput() const;
    /// Where the joystick is pulled, at most 1 long.
    Vec2 Stick() const;
    /// The player chose between the joystick and taps.
    void ShowJoystick();
    /// The place of the map under the finger.
    static Vec2 Finger();

private:
    void ReadFinger();
    bool TurnsBack(Vec2 way);
    void FollowStick(Vec2 direction);
    void Tap();
    void MoveJoystick();
    void Lead(Vec2 point);
    void WalkOn();
    float Step(Vec2 way);
    void GoThrough(const Portal& door);

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Object> marker;
    Ref<Joystick> joystick;  // none in a scene without an interface
    Vec2 target;
    Vec2 onward;           // away from a door, while the finger that led it through is still down
    bool taken = false;    // the finger does something else
    bool walking = false;  // to the target
    bool stepped = false;  // in this frame
};
