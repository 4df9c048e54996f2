#pragma once

#include "platform/stage/vec.h"

/// What the window reports: fingers, mouse and keys, changes of focus, and that the player wants to close it.
class WindowEvents {
public:
    /// Reads all new events and passes them on to Touches, Keyboard and Stage.
    static void Read();
    /// Converts an event's place (in points from the upper left) to a screen place; set by the interface.
    static Vec2 (*toScreen)(float x, float y);
};
