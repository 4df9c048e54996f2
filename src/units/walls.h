#pragma once

#include "platform/stage/vec.h"

/// The point nearest to `place` at which an ant of radius `reach` is out of all walls: those of nests and of the map,
/// water and bark. Computed at once, since the next physics step may be a frame away, and until then the ant would be
/// seen in the wall. Walls are chains and boxes (see Shape).
Vec2 BesideWalls(Vec2 place, float reach);

/// No ant can go straight from one to the other.
bool WallBetween(Vec2 from, Vec2 to);
