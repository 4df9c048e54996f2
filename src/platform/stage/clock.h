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

    /// 0 stops physics, game waits and game tweens. A change of scene does not reset it.
    static float scale;
    /// Stops game time, whatever the scale, while an advert covers the game.
    static bool frozen;
    /// Game seconds of one physics step.
    static float physicsStep;

    /// Begins a new frame. A long stall counts as 0.1 s of game time; while the scene stands still, none passes.
    static void Advance(double realSeconds, bool standsStill = false);
    static void Reset();

private:
    static double game, real;
    static float frame, realFrame;
    static uint64_t count;
};
