#pragma once

#include <span>
#include <string_view>

#include "state/puntos.h"

/// What lies in the colony's stores.
struct StockState {
    int fungusammount = 0;
    int leafammount = 0;
    int seedammount = 0;
    int insectammount = 0;
    int honeyammount = 0;
    int resineammount = 0;
    int waterammount = 0;
    int gems = 0;

    int pheroammount = 0;
    int pherogoldammount = 0;
    int pheroplatammount = 0;
    int pherodiaammount = 0;

    // The garden's own money.
    int seedtokens = 0;
    int flowertokens = 0;
};

/// So much of one stock: a price, a reward, a piece that an ant brings.
struct Goods {
    int* stock = nullptr;
    int amount = 0;
};

/// The stocks of `Puntos` and their bounds: never less than nothing, never more than their chamber holds.
/// Gems, pheromones and tokens lie in no chamber and have no limit.
class Stocks {
public:
    /// False as long as the chamber for it is not built.
    static bool HasPlace(int* stock);
    /// The picture that stands for it.
    static std::string_view IconOf(int* stock);
    /// How much still fits in.
    static int Room(int* stock);
    /// Adds as much as there is room for, and answers how much that was.
    static int Add(const Goods& goods);
    /// Is there enough of everything?
    static bool Cover(std::span<const Goods> price);
    /// Takes all of it, or nothing when something is short.
    static bool Take(std::span<const Goods> price);
};
