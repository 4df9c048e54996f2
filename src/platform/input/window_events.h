#pragma once

#include "platform/stage/vec.h"

/// What the window reports: fingers, mouse and keys, its focus, and the wish to close it.
class WindowEvents {
public:
    /// Hands everything that came since the last call to Touches, Keyboard and Stage.
    static void Read();
    /// Makes a screen place of an event's place (in points from the upper left); set by the interface.
    static Vec2 (*toScreen)(float x, float y);
};
