#pragma once

#include <functional>
#include <string>

#include "platform/stage/answer.h"

/// Adverts that pay those who watch them to their end. Nobody provides any yet: a plain card stands in for them.
class Adverts {
public:
    /// Forgets the one that is held and asks for another. Answers with "" once it is there, else why there is none.
    static Answer<std::string> Load();
    /// Whether the one that is held can be shown.
    static bool Ready();

    struct Events {
        std::function<void(double amount)> rewarded;           ///< at most once: it was watched to its end
        std::function<void(const std::string& error)> closed;  ///< last, in every case; with why it never opened
    };
    /// Uses it up. Until it is closed the game is as without focus.
    static void Show(Events events);

    /// What the stand-in does, for scripts and tests.
    enum class Manner { Works, LoadsNone, ShowsNone };
    static Manner manner;
};
