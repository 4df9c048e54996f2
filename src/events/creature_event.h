#pragma once

#include <optional>

#include "events/activity_bar.h"
#include "platform/stage/single.h"

class GameWindow;

/// The event of a single creature. The player can attract it each time the bar is full, and can fill the rest of the
/// bar for gems.
class CreatureEvent : public Single<CreatureEvent> {
public:
    void Started() override;

    /// Refreshes bar, price and "!".
    void Show();
    /// Where the event keeps its counts; empty while no such event runs.
    static std::optional<ActivityBar::Counts> Counted();
    /// Whether this species can have an event. Only creatures of seasonal events can, if they are ever wild.
    static bool Comes(int species);

private:
    Handler AskForGems();
    Answer<bool> FillWithGems();

    Ref<GameWindow> window;
    Ref<ActivityBar> bar;
};
