#pragma once

#include "platform/stage/component.h"
#include "pvp/arena/raid_arena.h"
#include "units/kind.h"

struct DefInsect;
struct Species;

/// What a raid adds to a creature, on either side: how strong its owner has made it, and where it fights. Its brain is
/// the Creature beside it.
class RaidCreature : public Component, public Follower {
public:
    enum Post { WithPlayer = 0, Outside = 1, InNest = 2, AtQueen = 3 };
    int stars = 1, skin = 0;
    int status = WithPlayer;  ///< the post that it defends

    /// Before it is placed and switched on.
    void Dress(const Species& species, Side side, const DefInsect& creature);
};
