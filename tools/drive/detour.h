#pragma once

#include <span>

#include "platform/stage/vec.h"

/// Round ground that nobody should enter.
struct Disc {
    Vec2 middle;
    float reach;

    bool Has(Vec2 place) const { return Distance(middle, place) < reach; }
};

/// The first corner of the shortest way around all of these discs; `to` if the straight way is free.
Vec2 FirstTurn(Vec2 from, Vec2 to, std::span<const Disc> around);
