#pragma once

#include <array>

#include "platform/stage/component.h"

/// Who comes back to the map, and when: a countdown for each, under the hour of the day. It stands there as long as
/// nobody has taken the place of the one that fell.
class Timers : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    void Show(size_t row, int64_t now);

    struct Countdown {
        Ref<Object> plate;
        bool running = false;
    };
    std::array<Countdown, 2> countdowns;
    int64_t shown = 0;  // the server second that can be read
};
