#pragma once

#include <vector>

#include "state/stocks.h"

/// Goods that the player has offered while others still decide. They can't be spent again, but are the player's as
/// before: they keep their place in the chamber, and count whenever the colony is saved. It ends with this object.
class Promise {
public:
    explicit Promise(std::vector<Goods> goods);
    ~Promise();
    Promise(const Promise&) = delete;

    /// How much of a stock is promised.
    static int64_t Of(int* stock);

private:
    std::vector<Goods> goods;
};
