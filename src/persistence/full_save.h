#pragma once

/// Saves everything that changes all the time and isn't saved at each change.
class FullSave {
public:
    /// `QuitElsewhere`: the game is closed in a raid or room, where everything else was saved before.
    enum Occasion { Periodic = 1, Forced = 2, Quit = 4, LogOut = 8, QuitElsewhere = 16 };
    static void Run(Occasion occasion);

    /// Periodic saves are some time apart. The interval begins with each of them, and when the map is complete.
    static void BeginInterval();
    static bool IntervalPassed();
};
