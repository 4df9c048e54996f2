#include <gtest/gtest.h>

#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/leagues.h"
#include "state/level_table.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/skins.h"
#include "state/stocks.h"
#include "texts/raids.h"

namespace {

struct Price {
    int* stock;
    const LevelTable<int>* table;
};

std::vector<Price> AllPrices() {
    std::vector<Price> prices;
    for (const Chamber& chamber : chambers) {
        for (const ChamberCost& cost : chamber.costs) {
            if (cost.stock) prices.push_back({cost.stock, cost.price});
        }
    }
    for (const ShopBonus& bonus : honeyShop) prices.push_back({bonus.currency, bonus.price});
    for (const ShopBonus& bonus : resinShop) prices.push_back({bonus.currency, bonus.price});
    prices.push_back({&Puntos.stock.insectammount, &LabProfile::price1});
    return prices;
}

int MostThatFits(int* stock) {
    const auto chamber = std::ranges::find(chambers, stock, &Chamber::stock);
    return chamber != std::end(chambers) ? (*chamber->capacity)[chamber->TopLevel()] : 0;
}

}  // namespace

TEST(LevelTable, AnswersWithItsNearestEntry) {
    EXPECT_EQ(Puntos.chambers.maxantlimit[3], 15);
    EXPECT_EQ(Puntos.chambers.maxantlimit[-2'000'000'000], 0);
    EXPECT_EQ(Puntos.chambers.maxantlimit[2'000'000'000], 150);
    EXPECT_EQ(Puntos.coop.hpcalc[25], 1);
    EXPECT_EQ(Puntos.raid.venushp[5 + 1], 10'000);
    EXPECT_EQ(LevelTable<int>()[5], 0);
}

TEST(Chambers, TheQueensWayUpCostsWhatItShould) {
    const Chamber& queen = chambers[0];
    int seeds = 0, resin = 0, seconds = 0;
    for (int level = queen.Level(); level < queen.TopLevel(); ++level) {
        seeds += (*queen.costs[0].price)[level];
        resin += (*queen.costs[1].price)[level];
        seconds += (*queen.time)[level];
    }
    EXPECT_EQ(queen.costs[0].stock, &Puntos.stock.seedammount);
    EXPECT_EQ(seeds, 32'740);
    EXPECT_EQ(resin, 321'500);
    EXPECT_EQ(seconds, 4'831'380);
}

TEST(Chambers, TheFirstFungusIsFree) {
    const Chamber& fungus = chambers[2];
    EXPECT_EQ((*fungus.costs[0].price)[0], 0);
    EXPECT_EQ((*fungus.time)[0], 15);
    EXPECT_EQ((*fungus.costs[0].price)[1], 10);
    EXPECT_EQ((*fungus.time)[1], 60);
}

TEST(Chambers, AllEndAtLevelTwelve) {
    for (const Chamber& chamber : chambers) {
        EXPECT_EQ(chamber.TopLevel(), 12) << chamber.node;
        for (const ChamberCost& cost : chamber.costs) {
            if (!cost.price) continue;
            EXPECT_EQ(cost.price->Top(), chamber.time->Top()) << chamber.node;
        }
    }
}

TEST(Prices, CanBeSavedUpFor) {
    for (const Price& price : AllPrices()) {
        EXPECT_LE(std::ranges::max(*price.table), MostThatFits(price.stock));
    }
}

TEST(Shops, HaveAValueForEachLevelThatTheySell) {
    for (const auto& shop : {std::span<const ShopBonus>(honeyShop), std::span<const ShopBonus>(resinShop)}) {
        for (const ShopBonus& bonus : shop) {
            if (bonus.values.Empty()) continue;
            EXPECT_EQ(bonus.values.Top(), bonus.price->Top()) << bonus.name.key;
        }
    }
}

TEST(Costumes, ANewColonySeesThoseThatItCanGet) {
    int listed = 0, locked = 0;
    for (int costume = 0; costume < std::ssize(SkinState{}.skins2unlocked); ++costume) {
        const CostumeClass& kind = CostumeClassOf(costume);
        listed += kind.listed == CostumeClass::Always;
        locked += kind.listed == CostumeClass::Always && kind.price == 0;
    }
    EXPECT_EQ(listed, 69);
    EXPECT_EQ(locked, 4);
    EXPECT_EQ(CostumeClassOf(113).listed, CostumeClass::OnceOwned);
    EXPECT_EQ(CostumeClassOf(125).listed, CostumeClass::AtTheAnniversary);
}

TEST(Leagues, BeginAtTheirRating) {
    const std::tuple<int, int, int> cases[] = {
        // rating, hours that a shield lasts, extra loot in percent
        {-50, 12, 0},  {1000, 12, 0}, {1001, 12, 0}, {2999, 12, 0},
        {3000, 4, 25}, {6000, 2, 50}, {9999, 2, 50}, {2'000'000'000, 1, 70},
    };
    for (const auto& [rating, hours, loot] : cases) {
        EXPECT_EQ(LeagueOf(rating).shield, hours) << rating;
        EXPECT_EQ(LeagueOf(rating).bonus, loot) << rating;
    }
    EXPECT_FALSE(NameOf(LeagueOf(1000)));
    EXPECT_EQ(NameOf(LeagueOf(1001)).key, Lang::bronze.key);
}

TEST(Events, HaveARecordOfEachYear) {
    constexpr int noneNamed = 44'786, newYearsEve = 46'385;  // of 2026
    const struct {
        int event, firstday;
        const char* record;
    } cases[] = {{1, noneNamed, "Hal4"},      {2, newYearsEve, "Xmas4"},         {3, newYearsEve + 1, "Val5"},
                 {11, newYearsEve, "Summer"}, {11, newYearsEve + 1, "Summer_5"}, {17, newYearsEve + 1, "Summer2_5"}};
    for (const auto& [number, firstday, record] : cases) {
        const auto* event = std::ranges::find(seasonalEvents, number, &SeasonalEvent::evento);
        EXPECT_EQ(event->Record(firstday), record);
    }
}

TEST(Puntos, StartsAfresh) {
    Puntos.chambers[Chamber::Queen].level = 7;
    Puntos.account.nickname = "Ada";
    Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>());
    Puntos.creatures.spiderTamingTimer = 1;
    Puntos.StartAfresh();
    EXPECT_EQ(Puntos.chambers[Chamber::Queen].level, 1);
    EXPECT_EQ(Puntos.account.nickname, "");
    EXPECT_TRUE(Puntos.creatures.creatures.empty());
    EXPECT_EQ(Puntos.creatures.spiderTamingTimer, 30);
}
