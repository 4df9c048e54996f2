#pragma once

#include "platform/stage/component.h"

class Button;
class Joystick;

/// Keeps the joystick where the player has put it, in every scene. Where buttons would cover it, it lies beside them
/// for as long as they are there. It never moves under a thumb.
///
/// While the lock on it is open, it comes to a finger that touches the map. This device remembers the place and the
/// lock.
class JoystickPlace : public Component {
public:
    void Created() override;
    void Frame() override;

    /// The player has touched the map at this place of the screen.
    void ComeTo(Vec2 screen);

private:
    void Lock(bool closed);

    Ref<Joystick> joystick;
    Ref<Button> lock;
    bool locked = false;
    Vec2 start;              // its place in the layout
    double thumbsUntil = 0;  // until then (real seconds) the thumb may come back to it
};
