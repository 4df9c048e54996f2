#pragma once

/// What changes all the time without anybody saving it, written together.
class FullSave {
public:
    enum Occasion { Periodic = 1, Forced = 2, Quit = 4, LogOut = 8 };
    static void Run(Occasion occasion);

    /// Between two periodic ones some time must pass: since the last one, or since the map was complete.
    static void BeginInterval();
    static bool IntervalPassed();
};
