#pragma once

#include <array>
#include <memory>

#include "platform/stage/single.h"
#include "state/garden.h"

/// The two flowers at work: they are started, count down, and end. What one does meanwhile is asked of `FlowerBonus` by
/// whom it helps; what begins and ends with it stands in its row of the garden's kinds, and is done here. They last
/// through other scenes until the home map counts them down.
class FlowerBonuses : public Single<FlowerBonuses> {
public:
    void Started() override;
    void Frame() override;

    /// From the bag into a free slot: a deal that costs nothing.
    static Handler Activate(std::shared_ptr<Flower> flower);
    /// Ends the flower in slot 1 or 2. Nothing is given back.
    void DisableFlowerBonus(int slot);
    /// In slot 1 or 2; null for a free one.
    static std::shared_ptr<Flower>& In(int slot);
    /// Seconds that the flower in slot 1 or 2 still works.
    static double Left(int slot);

private:
    void Begin(const std::shared_ptr<Flower>& flower);

    std::array<double, 2> btimer{};  // seconds left
};
