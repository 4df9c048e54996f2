#pragma once

#include "state/puntos.h"

/// A run through the fire ants' dungeon.
struct DungeonState {
    bool dungeon = false;  // the player is in there
    int dunglv = 0;        // the chamber being fought, 1 to 15
};
