#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/colour.h"
#include "state/garden.h"
#include "state/species.h"
#include "state/stocks.h"

/// A seed of the garden and what grows from it: a flower that helps the colony, or a plant that defends the nest. Its
/// rarity decides the costs of watering and planting, and the refunds.
struct GardenKind {
    /// How long a flower works once it is switched on.
    enum Lasts : uint8_t {
        SixHours,
        OneToThreeHours,  ///< whole hours, drawn at random at the harvest
        Stack,            ///< never switched on: each is used up elsewhere, and all are kept as one record
    };
    /// Effects that have to be switched on and off with the flower. All others are looked up by their FlowerBonus.
    enum Effect : uint8_t { None, QuickTaming, QuickBreeding, AntSpeed };

    int type;               ///< of the seed: 1 to 24 for flowers, 51 to 54 for plants
    std::string_view word;  ///< in the names of its pictures: "seed/marigold"
    Rarity rarity;
    int subtype = 0;  ///< two flowers of one subtype never work at the same time
    float percent = 5;
    Lasts lasts = SixHours;
    Effect effect = None;

    bool Defends() const { return type > lastFlower; }
    bool OneUse() const { return lasts == Stack; }

    /// How much water one watering takes.
    int Water() const;
    /// The price of planting one. `petLevel` is the level of a pet that lowers it, 0 without such a pet.
    Goods PlantingPrice(int petLevel = 0) const;
    /// What the player gets for throwing away a seed, and a flower.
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

/// The kind of a seed or a flower; `nullptr` for an unknown type.
const GardenKind* FindGardenKind(int type);
/// The kind of a plant that defends the nest; these types count from 1.
inline const GardenKind* FindPlantKind(int type) {
    return type < 1 ? nullptr : FindGardenKind(GardenKind::firstPlant - 1 + type);
}

/// The colours that a pet aphid can have: "RRGGBB".
extern const std::array<std::string_view, 24> petColours;
constexpr int petStats = 12;
/// The colour for tinting a pet's pale pictures.
Colour TintOf(const Pet& pet);
