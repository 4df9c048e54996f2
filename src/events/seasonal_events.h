#pragma once

#include <optional>

#include "events/activity_bar.h"
#include "platform/stage/single.h"
#include "state/events.h"

class Button;
class GameWindow;

/// The running seasonal event: its button and its window, with the bar for attracting a creature and the daily gifts.
class SeasonalEvents : public Single<SeasonalEvents> {
public:
    void Started() override;

    /// Refreshes bar, calendar and "!".
    void Show();
    /// Shows a button that only this event has, beside the one for the day's gift.
    void ShowOwnButton(Button& button);
    /// Where the running event keeps its counts; empty if none runs.
    static std::optional<ActivityBar::Counts> Counted();
    /// Seconds until the event ends. Never below zero, though an operator may let it go on after its last day.
    static int64_t SecondsLeft();
    /// "Time left: 12d 03h 20m"
    static std::string TimeLeft();

private:
    void Decorate();
    void ShowNewCostumes();
    void WriteTexts();
    void ShowCalendar();
    Routine WhileOpen();
    Handler ClaimDaily();
    bool Claimable() const;
    void Claim();

    const SeasonalEvent* event = nullptr;
    Ref<GameWindow> window;
    Ref<ActivityBar> bar;
};
