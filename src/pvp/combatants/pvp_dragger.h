#pragma once

#include "platform/stage/component.h"

class Widget;

/// Lets the player arrange the buttons of a raid, or of a room of friends: while the lock is open, each group is
/// dragged by the green area over it. Where they were put is kept, and they never leave the screen.
class PVPDragger : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    static bool Unlocked();
    /// The army's buttons come to a place of the screen.
    static void MoveOrders(Vec2 screen);

private:
    void Keep() const;

    Ref<Widget> group;
    Ref<Object> greenarea;
    Vec2* kept = nullptr;  // where it stands; (0, 0): where the scene has put it
};
