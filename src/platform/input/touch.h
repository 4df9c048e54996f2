#pragma once

#include <functional>
#include <vector>

#include "platform/stage/vec.h"

/// A finger on the screen. Places are screen places: pixels from the lower left corner.
struct Finger {
    int id;
    Vec2 place;
    Vec2 moved;        ///< since the last frame
    bool pressed;      ///< came down in this frame
    bool lifted;       ///< went up in this frame, and is gone in the next
    bool onInterface;  ///< came down on the interface, which keeps it until it is lifted
};

/// The fingers on the screen. The mouse is a finger, and its wheel pinches with two.
///
/// A script plays fingers of its own with Press, Move and Lift: nobody can tell them from real ones.
class Touches {
public:
    /// In the order in which they came.
    static const std::vector<Finger>& All();
    /// How many are down.
    static int Count();

    // --- The first finger ---
    static bool Pressed();
    static bool Held();
    /// Where it is, or was last; a mouse also tells while no button is down.
    static Vec2 Place();
    static Vec2 Moved();
    /// True while there is anything of the interface under it, and as long as a finger stays down that came down there.
    static bool OverInterface();

    // --- Where fingers come from ---
    /// Counts from the next frame on. Each finger is seen down for at least one frame, however short the touch was.
    static void Press(int id, Vec2 place);
    static void Move(int id, Vec2 place);
    static void Lift(int id);
    /// All are gone, and nothing counts as pressed: the window lost them.
    static void Forget();
    /// Turns of the wheel at the place of the mouse; away from the player is positive.
    static void Turn(float wheel);

    // --- For the interface, which looks at them first ---
    /// Begins a frame with what came since the last one.
    static void Advance();
    /// What the wheel turned since the last frame. What nobody takes becomes a pinch.
    static float TakeWheel();
    static bool HasWheel();
    static std::function<bool(Vec2 screen)> isInterfaceAt;
};
