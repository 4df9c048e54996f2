#pragma once

#include <string>

#include "texts/text.h"

struct Flower;
struct Pet;
struct Seed;

namespace Lang {

/// The text of a pet aphid's bonus, with the figures for the pet's level. `stat` is one of its two stats.
std::string GetPetName(const Pet& pet, int stat);

/// The name or, with `description`, the effect of a seed or a flower; for a flower with its percentage and hours.
/// "" for an unknown type.
std::string GetSeedName(const Seed& seed, bool description);
std::string GetFlowerName(const Flower& flower, bool description);

/// The name of a plant that defends the nest, by its type minus 1.
Text GetFCannonName(int plant);

}  // namespace Lang
