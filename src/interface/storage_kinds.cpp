/*
 * Holds what sets the storage chambers apart, one row each, and finds a row by chamber number.
 * Times and worth are functions rather than numbers, so each call reads the current value from
 * `Puntos`.
 */
#include "interface/storage_kinds.h"

#include "state/chambers.h"
#include "state/colony.h"
#include "state/shops.h"
#include "texts/interface.h"
#include "texts/lang.h"

namespace {

constexpr auto honey = [] { return Puntos.shops.hshonbonus[Puntos.shops.hshonlv]; };

constexpr auto processFood = [] { return Puntos.colony.processFoodTimer; };
constexpr auto storeLeaf = [] { return Puntos.colony.storeLeafTimer; };
constexpr auto storeSeed = [] { return Puntos.colony.storeSeedTimer; };
constexpr auto storeInsect = [] { return Puntos.colony.storeInsectTimer; };
constexpr auto storeHoney = [] { return Puntos.colony.storeHoneyTimer; };
constexpr auto storeResine = [] { return Puntos.colony.storeResineTimer; };

}  // namespace

// Fields are given by position, so their order must follow `StorageKind`. Those left out at the
// end keep its defaults: no treasure, and a worker's piece worth 1. Water shares the leaf
// chamber's time.
const StorageKind storageKinds[7] = {
    // clang-format off
    {Chamber::Food, "funguschamber", "FoodGroup", "heap/fungus", "Fungus", "", processFood, Lang::processingleaf,
     FlowerBonus::DoubleGoods, "plusFood"},
    {Chamber::Leaf, "leafchamber", "LeafGroup", "heap/leaf", "LeafPiece", "", storeLeaf, Lang::storingleaf,
     FlowerBonus::DoubleGoods, "plusLeaf"},
    {Chamber::Seed, "seedchamber", "SeedGroup", "heap/seed", "Seed", "Seed", storeSeed, Lang::storingseed,
     FlowerBonus::DoubleGoods, "plusSeed"},
    {Chamber::Parts, "insectchamber", "InsectGroup", "heap/parts", "Insect", "Insect", storeInsect, Lang::storinginsect,
     FlowerBonus::None, "plusInsect"},
    {Chamber::Honeydew, "honeychamber", "HoneyGroup", "heap/honeydew", "Honeydew", "Honeydew", storeHoney, Lang::storinghoneydew,
     FlowerBonus::None, "plushoney", "DewItem", 75, 1, honey},
    {Chamber::Resin, "resinechamber", "ResineGroup", "heap/resin", "Resine", "Resine", storeResine, Lang::storingresin,
     FlowerBonus::DoubleResin, "plusre", "ResiItem", 2000, 10},
    {Chamber::Water, "waterchamber", "WaterGroup", "heap/water", "Water", "Water", storeLeaf, Lang::storingwater,
     FlowerBonus::DoubleWater, "plusWater"},
    // clang-format on
};

// The flower doubles whatever the worth is: a seed counts 1, or 2 with the flower for
// `DoubleGoods`.
int StorageKind::WorkerAmount() const { return (worth ? worth() : 1) * (HasFlower(doubling) ? 2 : 1); }

// The number must belong to a row, because the result of the search is dereferenced without a test
// for the end.
const StorageKind& StorageKindOf(int chamber) {
    return *std::ranges::find(storageKinds, chamber, &StorageKind::chamber);
}
