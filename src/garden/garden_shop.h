#pragma once

#include "platform/stage/single.h"

/// Three offers a day: a red sage and a plant's seed for seed tokens, and tokens for gems.
class GardenShop : public Single<GardenShop> {
public:
    void Enabled() override { Show(); }
    /// Refreshes the tab.
    void Show();
};
