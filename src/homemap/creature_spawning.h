#pragma once

#include <cstdint>

#include "platform/stage/vec.h"

class Data;
struct Species;

// The creatures that come to live in the meadow: one wild creature at a time, and at weekends the vinegaroon.

// --- When the map opens ---

/// Restores the saved creature. If it was defeated long enough ago, a new one comes.
void SpawnInsect(const Data& tree);
/// Restores the vinegaroon where it was. If it was defeated long enough ago, a new one comes.
void LoadVine(const Data& tree);

// --- A new creature ---

/// Brings a new creature of this kind, away from the nest, saves it and announces it. The caller checks first that no
/// other wild creature is there. With a chance of `chance` in a thousand it has the golden `skin`.
void SpawnCreature(const Species& kind, int skin = 0, int chance = 0);

/// The pheromone that attracts a creature. More expensive ones attract rarer creatures.
enum class Lure : uint8_t { None, Gold, Platinum, Diamond };

/// Spawns a random creature that is active at this hour and in this weather. With certain garden flowers it is always
/// an uncommon or rare one, unless the player has paid for a golden one (`skinned`).
void SpawnRandomInsect(bool skinned);
void SpawnRandomGoldPhero();
void SpawnRandomPlatPhero();
void SpawnRandomDiaPhero();

/// Draws a species that this lure attracts at the current hour and in the current weather.
const Species& DrawnBy(Lure lure);

/// A new vinegaroon, but only at weekends, and once the chamber for insect parts is large enough.
void SpawnVine();

// --- At a given place ---

/// Places a wild creature that roams around `home`. False for a species that is never wild.
bool PlaceInsect(const Species& kind, Vec2 home, int hitpoints);
