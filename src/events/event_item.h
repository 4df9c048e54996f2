#pragma once

#include "platform/stage/single.h"

class GameWindow;

/// What a feast lays out north of the nest, for a day at a time: the first is a gift, the others cost gems. It never
/// runs dry, and its pieces fill the feast's bar. Its day goes by the server's clock, also while nobody plays.
class EventItem : public Single<EventItem> {
public:
    static constexpr int price = 650, lasts = 86'400;

    void Started() override;

    /// Somebody is about to gather from it: with the first use its day begins. False when that cannot be now.
    static Answer<bool> BeginItsDay();
    /// It was laid out, or is found to be gone: counts its day down, or offers the next one.
    static void ShowTimer();

private:
    Routine CountDown();
    void ShowCard();
    Handler AskForGems();
    static Answer<bool> Buy();

    Ref<GameWindow> window;
};
