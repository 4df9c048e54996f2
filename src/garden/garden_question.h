#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/colour.h"
#include "platform/stage/single.h"
#include "state/stocks.h"

/// The panel that asks before anything in the garden is bought, levelled or discarded. Beside the picture it shows the
/// price or the refund.
class GardenQuestion : public Single<GardenQuestion> {
public:
    struct Asked {
        std::string text;
        std::string picture;
        Colour tint;               ///< of the picture, for pets
        std::string below;         ///< text below the picture: "Lv.3"
        std::vector<Goods> price;  ///< in seed tokens and flower tokens
        std::vector<Goods> refund;
        int gems = 0;
        int atOnce = 1;  ///< the player may choose to discard this many at once, for as many refunds
        /// As in a `Question`: if the answer is false, the panel stays open.
        std::function<Answer<bool>(int amount)> confirm;
    };
    static void Ask(Asked asked);
    /// For `Deal::possible`: returns `there`, and closes the panel if what it asks about is gone by now.
    static bool Still(bool there);

private:
    void Show(int amount);

    Asked asked;
};
