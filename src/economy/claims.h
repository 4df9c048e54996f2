#pragma once

#include <vector>

#include "economy/till.h"

/// Rewards that the player claims with a button. When a store has no room for all of it he is asked first, since the
/// rest is lost.
class Claims : public Single<Claims> {
public:
    /// Closes the deal, and adds the reward in the same frame, without goods whose chamber is not built yet. Answers
    /// whether it was claimed.
    static Answer<bool> Take(std::vector<Goods> reward, Till::Deal deal);

private:
    Answer<bool> Ask(Goods lost, Till::Deal deal);
};
