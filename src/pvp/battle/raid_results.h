#pragma once

#include "state/leagues.h"

/// The results of a raid, calculated once when it is over. Calculating them changes nothing in `Puntos`; the caller
/// applies them.
struct RaidResults {
    float destroyed = 0;   ///< percent, cut to two decimals
    bool victory = false;  ///< also in a test, where nothing is won
    int gottenphero = 0;   ///< pheromones, 0 to 3
    int p1final = 0;       ///< change of the player's rating,
    int p2final = 0;       ///< and of the opponent's
    struct Bonus {
        int food = 0, leaf = 0, seed = 0, insect = 0;
    } extra;     ///< on top of the loot
    Bonus lost;  ///< what found no room in the stores, of both together; known once it was stored

    /// The results of a raid that destroyed this percentage, from the current loot, stocks and ratings.
    static RaidResults Of(float destroyed);
};

struct RatingChange {
    int attacker = 0, defender = 0;
};
/// The winner takes rating points from the loser: more from a stronger one, and more the clearer the result. A defender
/// who has been away for ten days (`inactive`) gains nothing.
RatingChange RatingChangeOf(float destroyed, int attacker, int defender, bool inactive);

/// The league whose pheromones the raid pays.
const League& PayingLeague();

/// The stock after adding what was brought home. A stock that is already above its capacity drops to it.
int StockWith(int stock, int brought, int capacity);
