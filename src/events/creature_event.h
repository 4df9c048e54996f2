#pragma once

#include <optional>

#include "events/activity_bar.h"
#include "platform/stage/single.h"

class GameWindow;

/// The event of a single creature. It comes as often as its bar is full, and gems fill the rest of that.
class CreatureEvent : public Single<CreatureEvent> {
public:
    void Started() override;

    /// Writes bar, price and "!" anew.
    void Show();
    /// Where it counts what the colony does; none while no such event runs.
    static std::optional<ActivityBar::Counts> Counted();
    /// Whether this species can be that of an event: only those who come as guests.
    static bool Comes(int species);

private:
    Handler AskForGems();
    Answer<bool> FillWithGems();

    Ref<GameWindow> window;
    Ref<ActivityBar> bar;
};
