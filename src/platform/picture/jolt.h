#pragma once

#include "platform/stage/vec.h"

/// Freezes or shakes the whole picture after a blow. The game itself goes on meanwhile.
class Jolt {
public:
    /// Freezes the picture after the current frame, for so many real seconds. Does nothing if it was frozen only a
    /// moment ago: a battle must not stutter.
    static void Hold(float seconds);
    /// Shakes the picture, less and less; `points` are those of a screen 720 high.
    static void Shake(float points, float seconds);

    // --- For the code that draws ---
    static bool Held();
    /// How far the shaking moves the view now, in points.
    static Vec2 Shift();
};
