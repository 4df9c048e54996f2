#pragma once

#include "platform/stage/vec.h"
#include "state/stocks.h"

class Object;

/// What the ant finds on the meadow, one at a time and so many a day: acorns, and at Easter eggs.
struct Finds {
    /// Where the next one lies: away from the nest, and not below a source.
    static Vec2 NextPlace();
    /// Over it, for a moment: what was in it, if anything, and how many of its kind were found today.
    static void ShowReward(const Object& found, const Goods& goods, int today, int most);
};
