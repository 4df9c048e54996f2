#pragma once

#include <array>

#include "platform/stage/single.h"

/// Countdowns until defeated creatures and colonies return to the map. They are shown below the time of day, the red
/// colony's in the population window, until a successor is there. The gem shop also shows how long the strawberry will
/// stay.
class Timers : public Single<Timers> {
public:
    void Started() override;
    void Frame() override;

    /// The player has bought the disguise: the ant looks like a bee, and the hive has all its treasures again.
    void StartBeeTimer();
    void LoseBeeTime(float seconds);

private:
    void Show(size_t row);
    void CountDisguise();

    struct Countdown {
        Ref<Object> plate;
        bool running = false;
    };
    std::array<Countdown, 6> countdowns;
    int64_t shown = 0;  // the server second for which the countdowns were last written
    Ref<Object> disguise;
};
