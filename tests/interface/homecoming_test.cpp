#include "interface/homecoming.h"

#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class HomecomingTest : public SignedInTest {
protected:
    static void ComeHome() { Interface::Find("scripter")->Get<Homecoming>()->Started(); }
};

TEST_F(HomecomingTest, RoomsPayOnceAndNoMoreThanFits) {
    struct Won {
        bool* mark;
        int* chamber;
        int* stock;
        int* reward;
        int perPetLevel;
    };
    Puntos.garden.activepet = std::make_shared<Pet>(Pet{.level = 4, .stat1 = 8});
    for (const Won& row : {Won{&Puntos.coop.returnfromcoopwin, &Puntos.chambers[Chamber::Resin].level,
                               &Puntos.stock.resineammount, &Puntos.coop.coopresinwin, 25},
                           Won{&Puntos.coop.returnfromcrabwin, &Puntos.chambers[Chamber::Parts].level,
                               &Puntos.stock.insectammount, &Puntos.coop.cooplegswin, 5},
                           Won{&Puntos.coop.returnfromfrogwin, &Puntos.chambers[Chamber::Honeydew].level,
                               &Puntos.stock.honeyammount, &Puntos.coop.honwin, 5}}) {
        *row.chamber = 12;
        const int room = Stocks::Room(row.stock);
        *row.stock = 0;
        *row.reward = 100;
        *row.mark = true;
        ComeHome();
        ComeHome();
        EXPECT_EQ(*row.stock, 100 + 4 * row.perPetLevel);
        *row.stock = room + 7;  // more than fits, from a better time
        *row.mark = true;
        ComeHome();
        EXPECT_EQ(*row.stock, room + 7);
    }
    EXPECT_EQ(Puntos.statistics.cooprewards, 2);
    EXPECT_EQ(Puntos.coop.crabbar, 2);
}

TEST_F(HomecomingTest, ARaidCountsAtMostThreePheromones) {
    for (size_t quest : {18, 42, 50, 19, 38, 52})
        Puntos.quests.misiones[quest]->amm = Puntos.quests.misiones[quest]->status = 0;
    constexpr int winBattles = 1;
    Puntos.quests.diariasix = {winBattles};
    Quest& daily = *Puntos.quests.diarias[winBattles];
    daily = {.quant = 5};
    Puntos.raid.pvppherotemp = 10;
    Puntos.stock.pheroammount = 12;
    Puntos.stock.pherogoldammount = 3;
    Puntos.raid.returnfrompvp = Puntos.raid.returnfrompvpwin = Puntos.coop.boostspit = true;
    Puntos.coop.coopname = "AntB";
    Puntos.events.xcrabcoop = true;  // a crab that was not beaten
    const int boosts = Puntos.statistics.coopboosts;
    ComeHome();
    ComeHome();
    for (size_t quest : {42, 50}) EXPECT_EQ(Puntos.quests.misiones[quest]->amm, 1) << quest;
    for (size_t quest : {19, 38, 52}) EXPECT_EQ(Puntos.quests.misiones[quest]->amm, 3) << quest;
    EXPECT_EQ(daily.amm, 1);
    EXPECT_EQ(Puntos.coop.coopname, "temp");
    EXPECT_EQ(Puntos.statistics.coopboosts, boosts + 1);
    EXPECT_FALSE(Puntos.coop.boostspit);
    EXPECT_FALSE(Puntos.events.xcrabcoop);
}

TEST_F(HomecomingTest, WhoHasBeatenTheGreatFrogIsLeftInPeaceByTheOneAtHome) {
    Puntos.garden.seedinv.clear();
    Puntos.map.frogpond = 2;
    Puntos.coop.frogbar = Puntos.coop.frogmaxbar - 1;
    for (int won = 1; won <= 2; ++won) {
        Puntos.coop.returnfromfrogwin = true;
        ComeHome();
        EXPECT_EQ(Puntos.map.frogpond, 1);
        EXPECT_EQ(Puntos.coop.frogbar, Puntos.coop.frogmaxbar);
        ASSERT_EQ(Puntos.garden.seedinv.size(), 1u);
        EXPECT_EQ(Puntos.garden.seedinv[0]->amount, won);
    }
}

TEST_F(HomecomingTest, AtChristmasACrabFillsTheFeastsBar) {
    Puntos.events.evento = 2;
    for (const int bar : {1, 2, 3, 3}) {
        Puntos.events.returnfromxcrabwin = Puntos.events.xcrabcoop = true;
        ComeHome();
        EXPECT_EQ(Puntos.events.xcrabbar, bar);
    }
    Puntos.events.evento = 0;
}

TEST_F(HomecomingTest, PracticeAndPastFeastsPayNothing) {
    Puntos.chambers[Chamber::Honeydew].level = 12;
    Puntos.stock.honeyammount = Puntos.events.xcrabbar = Puntos.events.evento = 0;
    Puntos.coop.returnfromfrogwin = Puntos.coop.frogpractice = Puntos.raid.returnfrompvp = true;
    Puntos.events.returnfromxcrabwin = Puntos.events.xcrabcoop = true;
    ComeHome();
    EXPECT_FALSE(Puntos.coop.frogpractice);
    ComeHome();
    EXPECT_EQ(Puntos.stock.honeyammount, 0);
    EXPECT_EQ(Puntos.events.xcrabbar, 0);
    EXPECT_FALSE(Puntos.events.returnfromxcrabwin);
}

}  // namespace
