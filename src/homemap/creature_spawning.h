#pragma once

#include <cstdint>

#include "platform/stage/vec.h"

class Data;
struct Species;

// Who comes to live in the meadow: one wild creature at a time, and at weekends the vinegaroon.

// --- When the map opens ---

/// The creature that was saved, or another one when its time has come.
void SpawnInsect(const Data& tree);
/// The vinegaroon where it was, or a new one when its time has come.
void LoadVine(const Data& tree);

// --- Another one ---

/// A new creature of this kind, away from the nest: saved and announced. It takes the place of the one that was there.
/// Its golden `skin` comes with so many chances in a thousand.
void SpawnCreature(const Species& kind, int skin = 0, int chance = 0);

/// What draws a creature near. The dearer it is, the rarer are those who follow it.
enum class Lure : uint8_t { None, Gold, Platinum, Diamond };

/// Any creature that is about at this hour and in this weather; a garden's flower may prefer uncommon or rare ones.
void SpawnRandomInsect(bool skinned);
void SpawnRandomGoldPhero();
void SpawnRandomPlatPhero();
void SpawnRandomDiaPhero();

/// One of those who come by themselves, at this hour and in this weather.
const Species& DrawnBy(Lure lure);

/// Only at weekends, and in colonies that know what to do with it.
void SpawnVine();

// --- By place ---

/// A wild creature roams around its home. False for a species that never does.
bool PlaceInsect(const Species& kind, Vec2 home, int hitpoints);
