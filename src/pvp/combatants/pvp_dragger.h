#pragma once

#include "platform/stage/component.h"

class Widget;
struct ChosenPlace;

/// Lets the player arrange the buttons of a raid, or of a room of friends: while the lock is open, each group can be
/// dragged by the green area over it. The new places are saved. Where a group would cover other buttons, it lies beside
/// them for as long as they are there.
class PVPDragger : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    static bool Unlocked();
    /// Moves the army's buttons to this point of the screen.
    static void MoveOrders(Vec2 screen);

private:
    Ref<Widget> group;
    Ref<Object> greenarea;
    const ChosenPlace* chosen = nullptr;
    Vec2 start;  // its place in the layout
};
