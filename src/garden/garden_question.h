#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/colour.h"
#include "platform/stage/single.h"
#include "state/stocks.h"

/// The panel that asks before anything of the garden is bought, levelled or thrown away. It shows what it is about, and
/// beside that what is paid back for it, or what it costs.
class GardenQuestion : public Single<GardenQuestion> {
public:
    struct Asked {
        std::string text;
        std::string picture;
        Colour tint;               ///< of a pet
        std::string below;         ///< the picture: "Lv.3"
        std::vector<Goods> price;  ///< in the garden's own money
        std::vector<Goods> refund;
        int gems = 0;
        int atOnce = 1;  ///< the player may choose to do it to so many at once, and is paid so many times
        /// As in a `Question`: false leaves the panel open.
        std::function<Answer<bool>(int amount)> confirm;
    };
    static void Ask(Asked asked);
    /// For deals: what was asked about may be gone after the wait. Then there is nothing left to ask.
    static bool Still(bool there);

private:
    void Show(int amount);

    Asked asked;
};
