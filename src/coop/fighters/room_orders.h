#pragma once

#include "platform/stage/component.h"

class Button;
class Joystick;

/// The buttons that command the soldiers in a room of friends, and the number of soldiers. Two locks decide whether a
/// tap on the map moves these buttons or the joystick; opening one closes the other.
class RoomOrders : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Handles a tap on the map. True if the ant must not react to it.
    static bool TakesTap();

private:
    /// Lets the joystick come to the finger, as it does elsewhere, or locks it where it is.
    void Unlock(bool follows);

    Ref<Button> atkpos, joy;
    Ref<Joystick> joystick;
};
