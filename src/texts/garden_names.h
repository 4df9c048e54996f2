#pragma once

#include <string>

#include "texts/text.h"

struct Flower;
struct Pet;
struct Seed;

namespace Lang {

/// What one of the two gifts of a pet aphid does, with the figures of the pet's level.
std::string GetPetName(const Pet& pet, int stat);

/// Name or effect of a seed, and of a flower with its percentage and hours; "" for a type there is none of.
std::string GetSeedName(const Seed& seed, bool description);
std::string GetFlowerName(const Flower& flower, bool description);

/// The name of a plant that defends the nest, by its type less one.
Text GetFCannonName(int plant);

}  // namespace Lang
