#pragma once

#include <cstdint>
#include <thread>

/// The time that tests and scripts live in, on all clocks of their processes.
class Pace {
public:
    /// Milliseconds since 1970: noon of a Wednesday in May on which nothing special happens.
    static constexpr int64_t firstMoment = 1'747'224'000'000;
    /// From now on, this process lives at `firstMoment`, and so do those that it creates. Otherwise, what needs two hours
    /// of one day would fail shortly before midnight, and much else on a feast.
    static void BeginAtNoon();

    /// Makes time pass faster than real time for several games and their server, also in all waits. While one of the
    /// games can't keep up, time hardly moves. So on a busy machine everything takes longer, but no game misses a frame.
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
