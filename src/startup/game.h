#pragma once

#include <filesystem>
#include <string>

/// The whole game, as the main program and the script player run it. After `Start`, everything is open, and the first
/// scene waits for its first frame. Its pictures, sounds and layouts lie beside the program, in the folder `assets`.
class Game {
public:
    struct Options {
        std::filesystem::path data;  ///< where the player's data is kept; empty: in the desktop's usual place
        std::string server;          ///< the shared world's address; empty: the player's own world
        std::string scene;           ///< opened instead of the logo: see SideEntrance
        int width = 1280, height = 720;
        bool visible = true;
        bool resizable = true;
    };
    static void Start(const Options& options);
    static void Stop();
    /// Runs one frame, which covers this many seconds of real time.
    static void RunFrame(double seconds);
    /// Waits until a sixtieth of a second has passed since the last call, and returns how many seconds it really was.
    static double WaitForFrame();
};
