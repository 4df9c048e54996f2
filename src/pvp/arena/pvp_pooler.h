#pragma once

#include <string_view>

#include "state/creatures.h"
#include "units/kind.h"

class Object;
class RaidCreature;

/// Hands out the fighters of a raid, as copies of the scene's templates. Place a copy, set its fields, then call
/// SetActive(true). Switching it off returns it to the pool.
class PVPPooler {
public:
    /// Ants and plants, by the tag of their template: "RedWorker", "PVPCannon". The pool never runs out.
    static Object& GetPooledObject(std::string_view tag);
    /// A creature of any species, made ready for one side. Null if there is no such species.
    static RaidCreature* Creature(const DefInsect& creature, Side side);
};
