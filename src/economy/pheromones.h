#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "state/stocks.h"

// What pheromones buy, and what the lower grades of them are worth.

/// Somebody comes to the meadow for them.
struct Attraction {
    std::string_view button;
    Goods price;
    void (*spawn)();
    bool special;  ///< whoever comes is golden
    int hornet;    ///< with so many chances in a thousand a hornet is golden, when it comes instead, after a honeycomb
};
extern const std::span<const Attraction> attractions;

/// The grade of a league, and how many of each lower one make one of it.
struct Conversion {
    struct Source {
        int* phero;
        float forOne;
    };
    int* into;
    std::vector<Source> from;

    /// What all that the colony has of them makes.
    int Worth() const;
};
/// Null in leagues that are paid in the lowest grade themselves.
const Conversion* ConversionInto(int* phero);
