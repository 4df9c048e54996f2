#pragma once

#include <memory>

struct GardenPatch;

/// What a ripe plot gives: a flower or a plant that defends the nest, and now and then an aphid that stays.
class Harvest {
public:
    static void Reap(const std::shared_ptr<GardenPatch>& plot);

    // How much of each the garden has room for; a stack counts once.
    static constexpr size_t mostFlowers = 60, mostPlants = 20, mostPets = 24;
};
