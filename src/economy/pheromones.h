#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "state/stocks.h"

// What pheromones buy, and what the lower grades of them are worth.

/// An offer: for the price, a creature comes to the meadow.
struct Attraction {
    std::string_view button;
    Goods price;
    void (*spawn)();
    bool special;  ///< the creature is golden
    int hornet;    ///< chance in a thousand that a hornet is golden, if one comes instead for a honeycomb
};
extern const std::span<const Attraction> attractions;

/// A league's grade of pheromones, and how many of each lower grade make one of it.
struct Conversion {
    struct Source {
        int* phero;
        float forOne;
    };
    int* into;
    std::vector<Source> from;

    /// How many can be made from everything that the colony has of the lower grades.
    int Worth() const;
};
/// Null for the lowest grade, which can't be made from others.
const Conversion* ConversionInto(int* phero);
