#pragma once

#include "platform/stage/vec.h"
#include "state/stocks.h"

class Object;

/// Things that the ant finds on the meadow, one at a time and up to a limit each day: acorns, or eggs at Easter.
struct Finds {
    /// Puts one where it has to be found: away from the nest, and not below a source.
    static void Hide(Object& find);
    /// The one that was hidden last. It isn't in the scene once all of a day were found.
    static Object* Lying();
    /// Shows above the find, for a moment, what was in it, if anything, and how many were found today: "3/10".
    static void ShowReward(const Object& found, const Goods& goods, int today, int most);
};
