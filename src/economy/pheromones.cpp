#include "economy/pheromones.h"

#include <cmath>

#include "homemap/creature_spawning.h"
#include "state/puntos.h"

namespace {

constexpr auto anybody = [] { SpawnRandomInsect(false); };
constexpr auto golden = [] { SpawnRandomInsect(true); };

constexpr Attraction rows[] = {
    {"normal/attract", {&StockState::pheroammount, 3}, anybody, false, 0},
    {"gold/attract", {&StockState::pherogoldammount, 3}, SpawnRandomGoldPhero, false, 1},
    {"plat/attract", {&StockState::pheroplatammount, 3}, SpawnRandomPlatPhero, false, 3},
    {"dia/attract", {&StockState::pherodiaammount, 3}, SpawnRandomDiaPhero, false, 6},
    {"gold/skin", {&StockState::pherogoldammount, 150}, golden, true, 1000},
    {"plat/skin", {&StockState::pheroplatammount, 50}, golden, true, 1000},
    {"dia/skin", {&StockState::pherodiaammount, 30}, golden, true, 1000},
};

const Conversion conversions[] = {
    {&StockState::pherogoldammount, {{&StockState::pheroammount, 5}}},
    {&StockState::pheroplatammount, {{&StockState::pheroammount, 10}, {&StockState::pherogoldammount, 2}}},
    {&StockState::pherodiaammount,
     {{&StockState::pheroammount, 14}, {&StockState::pherogoldammount, 2.8f}, {&StockState::pheroplatammount, 1.4f}}},
};

}  // namespace

const std::span<const Attraction> attractions = rows;

int Conversion::Worth() const {
    float worth = 0;
    for (const Source& source : from) worth += static_cast<float>(Puntos.*source.phero) / source.forOne;
    return static_cast<int>(std::nearbyint(worth));  // halves to the even neighbour
}

const Conversion* ConversionInto(int StockState::*phero) {
    const auto found = std::ranges::find(conversions, phero, &Conversion::into);
    return found == std::end(conversions) ? nullptr : found;
}
