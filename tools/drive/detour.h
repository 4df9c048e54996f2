#pragma once

#include <span>

#include "platform/stage/vec.h"

/// Round ground that nobody should enter.
struct Disc {
    Vec2 middle;
    float reach;

    bool Has(Vec2 place) const { return Distance(middle, place) < reach; }
};

/// The shortest way from one place to another leads around all of these: where it turns first, or the end.
Vec2 FirstTurn(Vec2 from, Vec2 to, std::span<const Disc> around);
