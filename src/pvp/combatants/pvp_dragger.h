#pragma once

#include "platform/stage/component.h"

class Widget;

/// Lets the player arrange the buttons of a raid, or of a room of friends: while the lock is open, each group can be
/// dragged by the green area over it. The new places are saved, and the groups never leave the screen.
class PVPDragger : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    static bool Unlocked();
    /// Moves the army's buttons to this point of the screen.
    static void MoveOrders(Vec2 screen);

private:
    struct Kept;
    static const Kept& KeptOf(const Object& group);
    void Keep() const;

    Ref<Widget> group;
    Ref<Object> greenarea;
    const Kept* kept = nullptr;  // its place is (0, 0) if the player has never moved it
};
