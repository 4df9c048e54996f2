#pragma once

#include "platform/stage/vec.h"

/// The place nearest to `place` where an ant of radius `reach` stands beside the walls of nests and of the map, beside
/// water and bark, not in them. Computed at once, since the next physics step may be a frame away, and until then the
/// ant would be seen in the wall. Walls are chains and boxes (see Shape).
Vec2 BesideWalls(Vec2 place, float reach);

/// No ant can go straight from one to the other.
bool WallBetween(Vec2 from, Vec2 to);
