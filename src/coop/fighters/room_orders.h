#pragma once

#include "platform/stage/component.h"

class Button;
class Joystick;

/// What the soldiers can be told in a room of friends, and how many there are. Two locks say whether the next tap on
/// the map moves these buttons or the joystick; opening one closes the other.
class RoomOrders : public Component {
public:
    void Created() override;
    void Frame() override;

    /// A tap on the map. True when the ant has nothing to do with it.
    static bool TakesTap();

private:
    /// The joystick, so that it comes to the finger as everywhere; or locks it where it is.
    void Unlock(bool follows);

    Ref<Button> atkpos, joy;
    Ref<Joystick> joystick;
};
