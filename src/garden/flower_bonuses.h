#pragma once

#include <memory>

#include "platform/stage/single.h"

struct Flower;

/// The two flowers at work: they are started, count down, and end. What one does meanwhile is asked of `FlowerBonus` by
/// whom it helps; what begins and ends with it stands in its row of the garden's kinds, and is done here. They last
/// through other scenes until the home map counts them down.
class FlowerBonuses : public Single<FlowerBonuses> {
public:
    void Started() override;

    /// From the bag into a free slot: a deal that costs nothing.
    void Activate(const std::shared_ptr<Flower>& flower);
    /// Ends the flower in slot 1 or 2. Nothing is given back.
    void DisableFlowerBonus(int slot);
};
