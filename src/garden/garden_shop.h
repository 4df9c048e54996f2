#pragma once

#include "platform/stage/single.h"

/// Three offers, each with a daily limit: a red sage seed and the seed of a random defence plant for seed tokens, and a
/// pack of tokens for gems.
class GardenShop : public Single<GardenShop> {
public:
    void Enabled() override { Show(); }
    /// Refreshes the tab.
    void Show();
};
