#pragma once

#include <array>
#include <memory>

#include "platform/stage/single.h"
#include "state/garden.h"

/// Starts the two active flowers, counts them down and ends them, and switches the effects of `GardenKind::Effect` on
/// and off with them. All other effects are looked up by their `FlowerBonus` where they apply. Only the home map counts
/// flowers down: in other scenes none ends.
class FlowerBonuses : public Single<FlowerBonuses> {
public:
    void Started() override;
    void Frame() override;

    /// Moves a flower from the bag into a free slot. This costs nothing, but needs the server.
    static Handler Activate(std::shared_ptr<Flower> flower);
    /// Ends the flower in slot 1 or 2. Nothing is given back.
    void DisableFlowerBonus(int slot);
    /// The flower in slot 1 or 2; null if the slot is free.
    static std::shared_ptr<Flower>& In(int slot);
    /// Seconds that the flower in slot 1 or 2 still works.
    static double Left(int slot);

private:
    void Begin(const std::shared_ptr<Flower>& flower);

    std::array<double, 2> btimer{};  // seconds left
};
