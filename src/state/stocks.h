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

    // Pheromones: ordinary, gold, platinum, diamond.
    int pheroammount = 0;
    int pherogoldammount = 0;
    int pheroplatammount = 0;
    int pherodiaammount = 0;

    // The garden's own currencies.
    int seedtokens = 0;
    int flowertokens = 0;
};

/// An amount of one stock: a price, a reward, a piece that an ant brings home.
struct Goods {
    int* stock = nullptr;
    int amount = 0;
};

/// Changes the stocks of `Puntos` within their bounds: never below zero, never above what their chamber holds.
/// Gems, pheromones and tokens need no chamber and have no limit.
class Stocks {
public:
    /// False while the chamber for it isn't built.
    static bool HasPlace(int* stock);
    /// The name of its icon; "" if it has none.
    static std::string_view IconOf(int* stock);
    /// How much more of it can be stored.
    static int Room(int* stock);
    /// Adds as much as there is room for, and returns that amount.
    static int Add(const Goods& goods);
    /// Whether there is enough of everything, apart from what is promised to others (see Promise).
    static bool Cover(std::span<const Goods> price);
    /// Takes the whole price, or nothing if one of its parts isn't covered.
    static bool Take(std::span<const Goods> price);
};
