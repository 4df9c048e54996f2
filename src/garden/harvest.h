#pragma once

#include "platform/stage/single.h"
#include "state/garden.h"

struct GardenKind;

/// What a ripe plot gives: a flower or a plant that defends the nest, and now and then an aphid that stays. It is the
/// window in which such an aphid is introduced.
class Harvest : public Single<Harvest> {
public:
    void Created() override;

    static Handler Reap(std::shared_ptr<GardenPatch> plot);

    /// How a flower of a kind comes out of the ground.
    static void AddFlower(int type);
    /// Level 1, with everything else left to chance. `type` counts from 1.
    static void GetNewDefPlant(int type);
    /// With two different gifts.
    static Pet NewPet();

    // How much of each the garden has room for; a stack counts once.
    static constexpr size_t mostFlowers = 60, mostPlants = 20, mostPets = 24;

private:
    static void Pick(GardenPatch& plot, const GardenKind& kind);
    void Introduce(const Pet& pet);
};
