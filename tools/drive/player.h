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
/// Each frame counts as exactly 1/60 s, however long it takes, and waits for the answers to the requests of the last
/// one: so the same script always sees the same game. In a shared world, time is real, since other players don't wait.
class Player {
public:
    struct Options {
        std::filesystem::path data;
        std::string server;
        std::string scene;            ///< opened instead of the logo: see OpenScene
        std::filesystem::path world;  ///< the shared world's folder, when this program hosts it
        int width = 1280, height = 720;
        bool window = false;
        unsigned seed = 1;  ///< for the random numbers
        double speed = 1;   ///< how many times as fast time passes, for several games
    };
    /// What stays the same when the game is closed and started again.
    struct Memory {
        int64_t clock = 0;  ///< the server's time, in milliseconds since 1970
        bool offline = false;
    };
    static void Start(const Options& options, Memory& memory);
    /// Opens a scene that players can't reach in the game: one of those in SideEntrance, or TestPanel.
    static void OpenScene(std::string_view name);
    static bool KnowsScene(std::string_view name, bool ownWorld);
    /// Closes the window as a player would, and waits until the game has finished what it has to, such as saving.
    static void Leave();

    static void RunFrame();
    static void Wait(double seconds);
    /// Calls `holds` in every frame until it no longer throws StepFailed. When the time is over, that is passed on.
    static void Until(double seconds, const std::function<void()>& holds);

    /// Taps a place on the screen. While one finger pulls something, another one taps.
    static void Touch(Vec2 screen);
    /// Puts a finger down at `from`, and moves it in every frame to the place that `to` returns.
    static void Pull(Vec2 from, double seconds, const std::function<Vec2()>& to);
    static void SetOffline(bool offline);
    static void SetFocus(bool has);
    /// As if the machine had been asleep: the server's clock jumps ahead, the game's doesn't.
    static void SkipTime(double seconds);
    /// Gives a command as the shared world's operator, who may change anything. False if this program doesn't host it.
    static bool Give(const Order& order);
};
