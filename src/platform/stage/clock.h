#pragma once

#include <cstdint>

/// Game time and real time, both in seconds since the start. Only the main loop moves them.
class Clock {
public:
    static double Game() { return game; }
    static double Real() { return real; }
    /// Game seconds since the last frame (0 while the time scale is 0), and the same in real seconds.
    static float Frame() { return frame; }
    static float RealFrame() { return realFrame; }
    /// Frames so far.
    static uint64_t Count() { return count; }

    /// 0 stops physics, game waits and game tweens. Survives a change of scene until somebody sets it.
    static float scale;
    /// Game time stands still, whatever the scale: an advert covers the game.
    static bool frozen;
    /// Game seconds of one physics step.
    static float physicsStep;

    /// A new frame begins; a long stall counts as 0.1 s. Of game time nothing passes while the scene stands still.
    static void Advance(double realSeconds, bool standsStill = false);
    static void Reset();

private:
    static double game, real;
    static float frame, realFrame;
    static uint64_t count;
};
