#pragma once

#include <vector>

#include "platform/stage/vec.h"

class Object;

/// Looks for a place on the meadow where something can lie that is found there again: on whole numbers.
struct FreeSpot {
    Vec2 low{-48, -15}, high{110, 75};  ///< drawn from here up to, but never, there: all of the meadow
    std::vector<Vec2> avoid;            ///< at least 25 away from these: the nest, where it lay before
    float room = 0;                     ///< nobody who keeps others away stands so near
    bool (*keepsAway)(const Object&) = nullptr;
    const Object* self = nullptr;  ///< does not keep itself away

    /// In a crowded meadow the roomiest of 500.
    Vec2 Find() const;

private:
    float RoomAround(Vec2 spot) const;
};
