#include "state/garden_kinds.h"

#include <set>

#include <gtest/gtest.h>

#include "state/garden.h"
#include "state/stocks.h"
#include "texts/garden_names.h"
#include "texts/lang.h"

TEST(GardenKinds, CostWhatTheirRarityAsks) {
    const struct {
        int type, petLevel, water, price;
        int* stock;
        int seedBack, flowerBack;
    } cases[] = {
        {1, 0, 50, 50, &Puntos.stock.honeyammount, 1, 2},     {8, 0, 500, 75, &Puntos.stock.honeyammount, 2, 4},
        {10, 0, 1500, 100, &Puntos.stock.honeyammount, 3, 6}, {1, 4, 50, 46, &Puntos.stock.honeyammount, 1, 2},
        {51, 4, 50, 230, &Puntos.stock.resineammount, 5, 2},  {53, 7, 1500, 465, &Puntos.stock.resineammount, 5, 6},
    };
    for (const auto& row : cases) {
        const GardenKind& kind = *FindGardenKind(row.type);
        EXPECT_EQ(kind.Water(), row.water) << row.type;
        EXPECT_EQ(kind.PlantingPrice(row.petLevel).amount, row.price) << row.type;
        EXPECT_EQ(kind.PlantingPrice().stock, row.stock) << row.type;
        EXPECT_EQ(kind.SeedRefund()[0].amount, row.seedBack) << row.type;
        EXPECT_EQ(kind.FlowerRefund()[0].amount, row.flowerBack) << row.type;
    }
    EXPECT_EQ(FindGardenKind(53)->SeedRefund()[1].amount, 1);
}

TEST(GardenKinds, HaveNamesOfTheirOwn) {
    std::set<std::string> names, words;
    for (const GardenKind& kind : gardenKinds) {
        EXPECT_EQ(FindGardenKind(kind.type), &kind);
        names.insert(Lang::GetSeedName(Seed{kind.type, 1}, false));
        words.insert(std::string(kind.word));
    }
    EXPECT_EQ(names.size(), 28);
    EXPECT_EQ(words.size(), 28);
    EXPECT_EQ(FindPlantKind(3), FindGardenKind(53));
    for (const int unknown : {0, 25, 50, 55}) EXPECT_FALSE(FindGardenKind(unknown)) << unknown;
    EXPECT_FALSE(FindPlantKind(0) || FindPlantKind(-26) || FindPlantKind(5));
}
