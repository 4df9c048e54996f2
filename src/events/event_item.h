#pragma once

#include "platform/stage/single.h"

class GameWindow;

/// The item of a seasonal event, such as a pumpkin. It lies north of the nest for a day: the first one is a gift, later
/// ones cost gems. It never runs dry, and its pieces fill the event's bar. Its day goes by the server's clock, also
/// while the game is closed.
class EventItem : public Single<EventItem> {
public:
    static constexpr int price = 650;

    void Started() override;

    /// To be called before an ant gathers from the item, since its day begins with the first use. False if it can't
    /// begin now.
    static Answer<bool> BeginItsDay();
    /// To be called when the item has appeared or is gone: counts its day down, or offers the next one.
    static void ShowTimer();

private:
    Routine CountDown();
    void ShowCard();
    Handler AskForGems();
    static Answer<bool> Buy();

    Ref<GameWindow> window;
};
