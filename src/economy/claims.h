#pragma once

#include <functional>
#include <vector>

#include "economy/till.h"

/// Rewards that the player claims with a button. If a store has too little room, the player is asked first, since the
/// rest is lost.
class Claims : public Single<Claims> {
public:
    /// Closes the deal, and adds the reward in the same frame, except goods whose chamber isn't built yet. True if it
    /// was claimed.
    static Answer<bool> Take(std::vector<Goods> reward, Till::Deal deal);

    /// Asks the player before `claim` is called, since some of the goods don't fit into their store. True if they were
    /// claimed.
    static Answer<bool> Ask(Goods goods, std::function<Answer<bool>()> claim);
};
