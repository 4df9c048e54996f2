#pragma once

#include "platform/stage/single.h"

/// Seeds and flowers in the bag, the two flowers at work, and the offer of another dig.
class Inventory : public Single<Inventory> {
public:
    void Enabled() override { Show(); }
    /// Writes it anew.
    void Show();
};
