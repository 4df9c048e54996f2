#pragma once

#include "platform/stage/vec.h"

/// What a blow does to the whole picture, and never to the game, which goes on behind it.
class Jolt {
public:
    /// After the frame under way the picture stands still so long, on the real clock. One that stood still a moment ago
    /// goes on: a battle must not stutter.
    static void Hold(float seconds);
    /// It trembles, less and less; `points` are those of a screen 720 high.
    static void Shake(float points, float seconds);

    // --- For whoever draws ---
    static bool Held();
    /// How far the view is off now, in points.
    static Vec2 Shift();
};
