#pragma once

#include "platform/stage/vec.h"

/// Where somebody comes to stand who wants to go to `place`: beside the walls of nests and of the map, beside water and
/// bark, not in them. Worked out at once, since the next physics step may be a frame away, in which the ant would be
/// seen in the wall. Walls are chains and boxes (see Shape).
Vec2 BesideWalls(Vec2 place, float reach);

/// No ant can go straight from one to the other.
bool WallBetween(Vec2 from, Vec2 to);
