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
    bool lifted;       ///< went up in this frame, and is removed in the next
    bool onInterface;  ///< came down on the interface, which keeps it until it is lifted
};

/// The fingers on the screen. The mouse counts as a finger, and its wheel as two fingers that pinch.
///
/// Scripts use Press, Move and Lift too: the game can't tell their fingers from real ones.
class Touches {
public:
    /// In the order in which they came down.
    static const std::vector<Finger>& All();
    /// How many are down.
    static int Count();

    // --- The first finger; those on the interface only count if there is no other ---
    static bool Pressed();
    static bool Held();
    /// Where it is, or was last. A mouse reports its place even while no button is down.
    static Vec2 Place();
    static Vec2 Moved();
    /// True while the finger is over the interface, and, if it came down there, until it is lifted.
    static bool OverInterface();

    // --- Where fingers come from ---
    /// Counts from the next frame on. Each finger is seen down for at least one frame, however short the touch was.
    static void Press(int id, Vec2 place);
    static void Move(int id, Vec2 place);
    static void Lift(int id);
    /// Removes all fingers without lifting them: the window has lost its focus and won't hear of them any more.
    static void Forget();
    /// The mouse wheel was turned by so many notches; away from the player is positive.
    static void Turn(float wheel);

    // --- For the interface, which looks at them first ---
    /// Begins a frame: applies the events since the last one.
    static void Advance();
    /// How far the wheel was turned since the last frame. If the interface doesn't take it, it becomes a pinch.
    static float TakeWheel();
    static bool HasWheel();
    static std::function<bool(Vec2 screen)> isInterfaceAt;
    /// The interface keeps a finger that came down on the map.
    static void Keep(int id);
};
