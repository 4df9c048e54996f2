#pragma once

/// What changes all the time without anybody saving it, written together.
class FullSave {
public:
    enum Occasion { Periodic = 1, Forced = 2, Quit = 4, LogOut = 8 };
    static void Run(Occasion occasion);

    /// Between two periodic ones some time must pass; called each frame.
    static void LetIntervalPass();
};
