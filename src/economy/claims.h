#pragma once

#include <vector>

#include "economy/till.h"

/// Rewards that the player claims with a button. If a store has too little room, the player is asked first, since the
/// rest is lost.
class Claims : public Single<Claims> {
public:
    /// Closes the deal, and adds the reward in the same frame, except goods whose chamber isn't built yet. True if it
    /// was claimed.
    static Answer<bool> Take(std::vector<Goods> reward, Till::Deal deal);

private:
    Answer<bool> Ask(Goods lost, Till::Deal deal);
};
