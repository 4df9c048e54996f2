#pragma once

#include <array>

#include "platform/stage/single.h"

/// Who comes back to the map, and when: a countdown for each, under the hour of the day, that of the red colony in the
/// population's window. It stands there as long as nobody has taken the place of the one that fell. The gem shop tells
/// how long the strawberry will be there.
class Timers : public Single<Timers> {
public:
    void Started() override;
    void Frame() override;

    /// Bought: the player's ant is disguised as a bee, and the hive has all its treasures again.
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
    int64_t shown = 0;  // the server second that can be read
    Ref<Object> disguise;
};
