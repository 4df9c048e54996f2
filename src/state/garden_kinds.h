#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/colour.h"
#include "state/garden.h"
#include "state/species.h"
#include "state/stocks.h"

/// A seed of the garden and what grows from it: a flower that helps the colony, or a plant that defends the nest. What
/// watering and planting cost, and what is paid back for it, follows from how rare it is.
struct GardenKind {
    /// How long a flower works once it is switched on.
    enum Lasts : uint8_t {
        SixHours,
        OneToThreeHours,  ///< drawn at the harvest, in whole hours
        Stack,            ///< it doesn't: each is spent somewhere else, and they are kept as one record
    };
    /// What begins with a flower and ends with it. Whatever else it does is asked of FlowerBonus.
    enum Effect : uint8_t { None, QuickTaming, QuickBreeding, DryAnts };

    int type;               ///< of the seed: 1 to 24 for flowers, 51 to 54 for plants
    std::string_view word;  ///< in the names of its pictures: "seed/marigold"
    Rarity rarity;
    int subtype = 0;  ///< two flowers of one group never work together
    float percent = 5;
    Lasts lasts = SixHours;
    Effect effect = None;

    bool Defends() const { return type > lastFlower; }
    bool OneUse() const { return lasts == Stack; }

    /// What one watering takes.
    int Water() const;
    /// What it costs to plant one while a pet of this level lowers the price; 0 without.
    Goods PlantingPrice(int petLevel = 0) const;
    /// What is paid for a seed that is thrown away, and for a flower.
    std::vector<Goods> SeedRefund() const;
    std::vector<Goods> FlowerRefund() const;

    /// "seed/marigold" in a bag, "bloom/marigold" for what has grown from it, "garden/marigold" on its plot.
    std::string SeedPicture() const { return "seed/" + std::string(word); }
    std::string Icon() const { return "bloom/" + std::string(word); }
    std::string PlotPicture() const { return "garden/" + std::string(word); }
    /// Half grown, with its first buds.
    std::string YoungPicture() const { return PlotPicture() + "_young"; }

    static constexpr int lastFlower = 24, firstPlant = 51;
};

/// 24 flowers and 4 plants, by type.
extern const std::array<GardenKind, 28> gardenKinds;

/// Of a seed or a flower; null for a type that there is none of.
const GardenKind* FindGardenKind(int type);
/// Of a plant that defends the nest, which counts from 1.
inline const GardenKind* FindPlantKind(int type) {
    return type < 1 ? nullptr : FindGardenKind(GardenKind::firstPlant - 1 + type);
}

/// What a pet aphid can look like: "RRGGBB".
extern const std::array<std::string_view, 24> petColours;
constexpr int petStats = 12;
/// What its pale pictures are tinted with.
Colour TintOf(const Pet& pet);
