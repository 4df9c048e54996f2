#pragma once

#include "platform/stage/single.h"
#include "state/garden.h"

struct GardenKind;

/// The harvest of a ripe plot: a flower or a plant that defends the nest, and now and then an aphid that stays as a
/// pet. The component belongs to the window that introduces such an aphid.
class Harvest : public Single<Harvest> {
public:
    void Created() override;

    static Handler Reap(std::shared_ptr<GardenPatch> plot);

    /// Puts a new flower of this type into the bag.
    static void AddFlower(int type);
    /// Adds a plant of level 1 with random qualities. `type` counts from 1.
    static void GetNewDefPlant(int type);
    /// A pet with a random colour and two different random bonuses.
    static Pet NewPet();

    // How many of each the garden has room for; a stack counts as one.
    static constexpr size_t mostFlowers = 60, mostPlants = 20, mostPets = 24;

private:
    static void Pick(GardenPatch& plot, const GardenKind& kind);
    Handler Introduce(Pet pet);
};
