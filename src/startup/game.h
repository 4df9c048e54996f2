#pragma once

#include <filesystem>
#include <string>

/// The whole game, as the window and the script player run it: everything is opened, the scenes are known, and the
/// first one waits for its first frame.
class Game {
public:
    struct Options {
        std::filesystem::path data;    ///< where the player's things are kept; empty: the desktop's place for them
        std::string server;            ///< the shared world's address; empty: a world of one's own
        std::filesystem::path assets;  ///< pictures, sounds and layouts
        std::string scene;             ///< one without a door, instead of the logo: see SideEntrance
        int width = 1280, height = 720;
        bool visible = true;
        bool resizable = true;
    };
    static void Start(const Options& options);
    static void Stop();
    /// Everything that happens in so many seconds of real time.
    static void RunFrame(double seconds);
    /// Waits until a sixtieth of a second has passed since the last time, and tells how many seconds it really were.
    static double WaitForFrame();
};
