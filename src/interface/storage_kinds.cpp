#include "interface/storage_kinds.h"

#include "state/chambers.h"
#include "state/colony.h"
#include "state/shops.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "units/bonuses.h"

namespace {

constexpr auto one = [] { return 1; };
template <FlowerBonus bonus>
int OneOrTwo() {
    return HasFlower(bonus) ? 2 : 1;
}
constexpr auto honey = [] { return Puntos.shops.hshonbonus[Puntos.shops.hshonlv]; };

constexpr auto processFood = [] { return Puntos.colony.processFoodTimer; };
constexpr auto storeLeaf = [] { return Puntos.colony.storeLeafTimer; };
constexpr auto storeSeed = [] { return Puntos.colony.storeSeedTimer; };
constexpr auto storeInsect = [] { return Puntos.colony.storeInsectTimer; };
constexpr auto storeHoney = [] { return Puntos.colony.storeHoneyTimer; };
constexpr auto storeResine = [] { return Puntos.colony.storeResineTimer; };

}  // namespace

const StorageKind storageKinds[7] = {
    // clang-format off
    {Chamber::Food, "funguschamber", "FoodGroup", "heap/fungus", "Fungus", "", processFood, Lang::processingleaf,
     OneOrTwo<FlowerBonus::DoubleGoods>, "plusFood"},
    {Chamber::Leaf, "leafchamber", "LeafGroup", "heap/leaf", "LeafPiece", "", storeLeaf, Lang::storingleaf,
     OneOrTwo<FlowerBonus::DoubleGoods>, "plusLeaf"},
    {Chamber::Seed, "seedchamber", "SeedGroup", "heap/seed", "Seed", "Seed", storeSeed, Lang::storingseed,
     OneOrTwo<FlowerBonus::DoubleGoods>, "plusSeed"},
    {Chamber::Parts, "insectchamber", "InsectGroup", "heap/parts", "Insect", "Insect", storeInsect, Lang::storinginsect,
     one, "plusInsect"},
    {Chamber::Honeydew, "honeychamber", "HoneyGroup", "heap/honeydew", "Honeydew", "Honeydew", storeHoney, Lang::storinghoneydew,
     honey, "plushoney", "DewItem", 75, 1},
    {Chamber::Resin, "resinechamber", "ResineGroup", "heap/resin", "Resine", "Resine", storeResine, Lang::storingresin,
     OneOrTwo<FlowerBonus::DoubleResin>, "plusre", "ResiItem", 2000, 10},
    {Chamber::Water, "waterchamber", "WaterGroup", "heap/water", "Water", "Water", storeLeaf, Lang::storingwater,
     OneOrTwo<FlowerBonus::DoubleWater>, "plusWater"},
    // clang-format on
};
