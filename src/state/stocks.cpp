#include "state/stocks.h"

#include <limits>

#include "state/puntos.h"

int Stocks::Room(int StockState::*stock) {
    for (const Chamber& chamber : chambers) {
        if (chamber.stock == stock) return std::max((*chamber.capacity)[Puntos.*chamber.level] - Puntos.*stock, 0);
    }
    return std::numeric_limits<int>::max() - std::max(Puntos.*stock, 0);
}

int Stocks::Add(const Goods& goods) {
    const int added = std::clamp(goods.amount, 0, Room(goods.stock));
    Puntos.*goods.stock += added;
    return added;
}

bool Stocks::Cover(std::span<const Goods> price) {
    return std::ranges::all_of(price, [&](const Goods& part) {
        // A stock that is asked for twice must hold both.
        int64_t asked = 0;
        for (const Goods& other : price) {
            if (other.stock == part.stock) asked += other.amount;
        }
        return part.amount >= 0 && Puntos.*part.stock >= asked;
    });
}

bool Stocks::Take(std::span<const Goods> price) {
    if (!Cover(price)) return false;
    for (const Goods& part : price) Puntos.*part.stock -= part.amount;
    return true;
}
