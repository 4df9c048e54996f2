#pragma once

#include <vector>

#include "platform/stage/vec.h"

class Object;

/// Looks for a free place on the meadow. Its coordinates are whole numbers, since that is how places are saved.
struct FreeSpot {
    Vec2 low{-48, -15}, high{110, 75};  ///< the area to search, `high` excluded; by default the whole meadow
    std::vector<Vec2> avoid;            ///< the place is at least 25 away from these, such as the nest
    float room = 0;                     ///< no object for which `keepsAway` is true is nearer than this
    bool (*keepsAway)(const Object&) = nullptr;
    const Object* self = nullptr;  ///< the object that is to be moved: it is ignored

    /// If there is no free place, the roomiest of 500 that were tried.
    Vec2 Find() const;

private:
    float RoomAround(Vec2 spot) const;
};
