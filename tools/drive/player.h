#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>

#include "platform/stage/vec.h"
#include "server/data.h"
#include "server/store.h"

/// Sits in front of the game: lets time pass, and puts a finger on the screen.
///
/// Each frame lasts exactly 1/60 s, however long it takes, and waits for the answers that the last one asked for: the
/// same script sees the same game. In a shared world time is real, since others do not wait.
class Player {
public:
    struct Options {
        std::filesystem::path data, assets;
        std::string server;
        std::string scene;            ///< opened instead of the logo: see OpenScene
        std::filesystem::path world;  ///< the shared world's folder, when this program hosts it
        int width = 1280, height = 720;
        bool window = false;
        unsigned seed = 1;  ///< of all that is left to chance
        double speed = 1;   ///< of time, for several games and their world
    };
    /// What goes on when the game is left and started again.
    struct Memory {
        int64_t clock = 0;  ///< the world's, in milliseconds since 1970
        bool offline = false;
    };
    static void Start(const Options& options, Memory& memory);
    /// One without a door: those of SideEntrance, and the developers' own.
    static void OpenScene(std::string_view name);
    static bool KnowsScene(std::string_view name, bool ownWorld);
    /// As a player leaves: asks the game, which may have something to finish.
    static void Leave();

    static void RunFrame();
    static void Wait(double seconds);
    /// Tries in every frame until it does not throw StepFailed; throws that when the time is over.
    static void Until(double seconds, const std::function<void()>& holds);

    /// A finger comes down on a screen place and is lifted again. While one is pulled, that takes the other thumb.
    static void Touch(Vec2 screen);
    /// It stays down and follows a place that is asked for in every frame.
    static void Pull(Vec2 from, double seconds, const std::function<Vec2()>& to);
    static void SetOffline(bool offline);
    static void SetFocus(bool has);
    /// The machine sleeps: the world's clock jumps ahead, the game's does not.
    static void SkipTime(double seconds);
    /// As the operator of a shared world does, whom no table stops. False when this program does not host it.
    static bool Give(const Order& order);
};
