#pragma once

#include <thread>

/// The time of several games and their world, when it passes faster than the machine's: on all clocks of their
/// processes, and for whoever waits. It hardly moves while one of the games cannot keep up, so that a busy machine
/// makes it slower, but takes no frame away from anybody.
class Pace {
public:
    /// Before the games are born.
    static void Begin(double speed);
    /// It passes as long as this lives.
    static std::jthread Run();

    /// This process is the game with that number, from 0 on.
    static void Join(int game);
    /// The game begins a frame: time waits for the next one.
    static void Frame();
    /// The game has ended, maybe to begin anew.
    static void Leave();
};
