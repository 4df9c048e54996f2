#pragma once

#include <functional>
#include <string>

#include "platform/stage/answer.h"

/// Adverts that reward a player who watches them to the end. There is no real provider yet: a plain card stands in.
class Adverts {
public:
    /// Drops the loaded advert, if any, and loads another. Answers "" once it is loaded, or the reason why it isn't.
    static Answer<std::string> Load();
    /// Whether an advert is loaded and can be shown.
    static bool Ready();

    struct Events {
        std::function<void(double amount)> rewarded;           ///< at most once, when it was watched to the end
        std::function<void(const std::string& error)> closed;  ///< always last; `error` is "" unless it didn't open
    };
    /// Shows the loaded advert, which is then used up. Until the advert is closed, game time stands still and no other
    /// scene opens.
    static void Show(Events events);

    /// What the stand-in does, for scripts and tests.
    enum class Manner { Works, LoadsNone, ShowsNone };
    static Manner manner;
};
