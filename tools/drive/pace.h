#pragma once

#include <thread>

/// Makes time pass faster than real time for several games and their server: on all clocks of their processes, and in
/// all waits. While one of the games can't keep up, time hardly moves. So on a busy machine everything takes longer,
/// but no game misses a frame.
class Pace {
public:
    /// Call this before the games' processes are created.
    static void Begin(double speed);
    /// Time passes as long as the returned thread lives.
    static std::jthread Run();

    /// This process is the game with that number, from 0 on.
    static void Join(int game);
    /// The game begins a frame. Time slows down if the next one is late.
    static void Frame();
    /// The game has ended: time needn't wait for it any more. It may start again.
    static void Leave();
};
