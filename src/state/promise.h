#pragma once

#include <vector>

#include "state/stocks.h"

/// Goods that the player has offered, until the server answers whether others take them. They can't be spent elsewhere,
/// but still belong to the player: they take up room in their chamber and are saved with the colony. The promise ends
/// when this object is destroyed.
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
