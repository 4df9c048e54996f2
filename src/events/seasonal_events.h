#pragma once

#include <optional>

#include "events/activity_bar.h"
#include "platform/stage/single.h"
#include "state/events.h"

class Button;
class GameWindow;

/// The feast that runs: its button and its window, in which play attracts a creature and every day brings a gift.
class SeasonalEvents : public Single<SeasonalEvents> {
public:
    void Started() override;

    /// Writes bar, calendar and "!" anew.
    void Show();
    /// What a feast alone has: a button beside that for the day's gift.
    void ShowOwnButton(Button& button);
    /// Where the feast that runs counts what the colony does; none without one.
    static std::optional<ActivityBar::Counts> Counted();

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
