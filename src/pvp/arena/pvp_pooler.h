#pragma once

#include <string_view>

#include "state/creatures.h"
#include "units/kind.h"

class Object;
class RaidCreature;

/// Where the fighters of a raid come from: copies of the scene's templates. Place it, write its fields, then
/// SetActive(true); it goes back by being switched off.
class PVPPooler {
public:
    /// Ants and plants, by the tag of their template: "RedWorker", "PVPCannon". There is always one more.
    static Object& GetPooledObject(std::string_view tag);
    /// A creature of any species, dressed for one side. Null for a species that does not exist.
    static RaidCreature* Creature(const DefInsect& creature, Side side);
};
