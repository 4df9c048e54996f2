#include "economy/pheromones.h"

#include <cmath>

#include "homemap/creature_spawning.h"
#include "state/stocks.h"

namespace {

constexpr auto anybody = [] { SpawnRandomInsect(false); };
constexpr auto golden = [] { SpawnRandomInsect(true); };

constexpr Attraction rows[] = {
    {"normal/attract", {&Puntos.stock.pheroammount, 3}, anybody, false, 0},
    {"gold/attract", {&Puntos.stock.pherogoldammount, 3}, SpawnRandomGoldPhero, false, 1},
    {"plat/attract", {&Puntos.stock.pheroplatammount, 3}, SpawnRandomPlatPhero, false, 3},
    {"dia/attract", {&Puntos.stock.pherodiaammount, 3}, SpawnRandomDiaPhero, false, 6},
    {"gold/skin", {&Puntos.stock.pherogoldammount, 150}, golden, true, 1000},
    {"plat/skin", {&Puntos.stock.pheroplatammount, 50}, golden, true, 1000},
    {"dia/skin", {&Puntos.stock.pherodiaammount, 30}, golden, true, 1000},
};

const Conversion conversions[] = {
    {&Puntos.stock.pherogoldammount, {{&Puntos.stock.pheroammount, 5}}},
    {&Puntos.stock.pheroplatammount, {{&Puntos.stock.pheroammount, 10}, {&Puntos.stock.pherogoldammount, 2}}},
    {&Puntos.stock.pherodiaammount,
     {{&Puntos.stock.pheroammount, 14},
      {&Puntos.stock.pherogoldammount, 2.8f},
      {&Puntos.stock.pheroplatammount, 1.4f}}},
};

}  // namespace

const std::span<const Attraction> attractions = rows;

int Conversion::Worth() const {
    float worth = 0;
    for (const Source& source : from) worth += static_cast<float>(*source.phero) / source.forOne;
    return static_cast<int>(std::nearbyint(worth));  // rounds halves to the even neighbour
}

const Conversion* ConversionInto(int* phero) {
    const auto found = std::ranges::find(conversions, phero, &Conversion::into);
    return found == std::end(conversions) ? nullptr : found;
}
