#pragma once

#include "state/leagues.h"

/// What a raid has come to, worked out once when it is over. It changes nothing: whoever keeps the results does.
struct RaidResults {
    float destroyed = 0;   ///< percent, cut to two decimals
    bool victory = false;  ///< also in a test, where nothing is won
    int gottenphero = 0;   ///< pheromones, 0 to 3
    int p1final = 0;       ///< change of the player's rating,
    int p2final = 0;       ///< and of the opponent's
    struct Bonus {
        int food = 0, leaf = 0, seed = 0, insect = 0;
    } extra;  ///< beside the loot. Negative where a poor colony gave more than its raider may keep

    /// Of a raid that destroyed so much, from the loot, the stocks and the ratings as they are.
    static RaidResults Of(float destroyed);
};

struct RatingChange {
    int attacker = 0, defender = 0;
};
/// Whoever wins takes it from the other one: more from a stronger one, and more the clearer the result. A colony that
/// was left alone for ten days gains nothing.
RatingChange RatingChangeOf(float destroyed, int attacker, int defender, bool inactive);

/// Whose pheromones a raid is paid in.
const League& PayingLeague();

/// A stock with what was brought home. One that is above its capacity falls to it.
int StockWith(int stock, int brought, int capacity);
