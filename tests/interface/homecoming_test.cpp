#include "interface/homecoming.h"

#include "platform/stage/object.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class HomecomingTest : public SignedInTest {
protected:
    static void ComeHome() { Interface::Find("scripter")->Get<Homecoming>()->Started(); }
};

TEST_F(HomecomingTest, RoomsPayOnceAndNoMoreThanFits) {
    struct Won {
        bool GameState::*mark;
        int ChamberState::*chamber;
        int StockState::*stock;
        int GameState::*reward;
        int perPetLevel;
    };
    Puntos.activepet = std::make_shared<Pet>(Pet{.level = 4, .stat1 = 8});
    for (const Won& row : {Won{&GameState::returnfromcoopwin, &ChamberState::resinechamberlv,
                               &StockState::resineammount, &GameState::coopresinwin, 25},
                           Won{&GameState::returnfromcrabwin, &ChamberState::insectchamberlv,
                               &StockState::insectammount, &GameState::cooplegswin, 5},
                           Won{&GameState::returnfromfrogwin, &ChamberState::honeychamberlv, &StockState::honeyammount,
                               &GameState::honwin, 5}}) {
        Puntos.*row.chamber = 12;
        const int room = Stocks::Room(row.stock);
        Puntos.*row.stock = 0;
        Puntos.*row.reward = 100;
        Puntos.*row.mark = true;
        ComeHome();
        ComeHome();
        EXPECT_EQ(Puntos.*row.stock, 100 + 4 * row.perPetLevel);
        Puntos.*row.stock = room + 7;  // more than fits, from a better time
        Puntos.*row.mark = true;
        ComeHome();
        EXPECT_EQ(Puntos.*row.stock, room + 7);
    }
    EXPECT_EQ(Puntos.cooprewards, 2);
    EXPECT_EQ(Puntos.crabbar, 2);
}

TEST_F(HomecomingTest, ARaidCountsAtMostThreePheromones) {
    for (size_t quest : {18, 42, 50, 19, 38, 52}) Puntos.misiones[quest]->amm = Puntos.misiones[quest]->status = 0;
    Puntos.pvppherotemp = 10;
    Puntos.pheroammount = 12;
    Puntos.pherogoldammount = 3;
    Puntos.returnfrompvp = Puntos.returnfrompvpwin = Puntos.boostspit = true;
    Puntos.coopname = "AntB";
    Puntos.xcrabcoop = true;  // a crab that was not beaten
    const int boosts = Puntos.coopboosts;
    ComeHome();
    ComeHome();
    for (size_t quest : {42, 50}) EXPECT_EQ(Puntos.misiones[quest]->amm, 1) << quest;
    for (size_t quest : {19, 38, 52}) EXPECT_EQ(Puntos.misiones[quest]->amm, 3) << quest;
    EXPECT_EQ(Puntos.coopname, "temp");
    EXPECT_EQ(Puntos.coopboosts, boosts + 1);
    EXPECT_FALSE(Puntos.boostspit);
    EXPECT_FALSE(Puntos.xcrabcoop);
}

TEST_F(HomecomingTest, WhoHasBeatenTheGreatFrogIsLeftInPeaceByTheOneAtHome) {
    Puntos.seedinv.clear();
    Puntos.frogpond = 2;
    Puntos.frogbar = Puntos.frogmaxbar - 1;
    for (int won = 1; won <= 2; ++won) {
        Puntos.returnfromfrogwin = true;
        ComeHome();
        EXPECT_EQ(Puntos.frogpond, 1);
        EXPECT_EQ(Puntos.frogbar, Puntos.frogmaxbar);
        ASSERT_EQ(Puntos.seedinv.size(), 1u);
        EXPECT_EQ(Puntos.seedinv[0]->amount, won);
    }
}

TEST_F(HomecomingTest, AtChristmasACrabFillsTheFeastsBar) {
    Puntos.evento = 2;
    for (const int bar : {1, 2, 3, 3}) {
        Puntos.returnfromxcrabwin = Puntos.xcrabcoop = true;
        ComeHome();
        EXPECT_EQ(Puntos.xcrabbar, bar);
    }
    Puntos.evento = 0;
}

TEST_F(HomecomingTest, PracticeAndPastFeastsPayNothing) {
    Puntos.honeychamberlv = 12;
    Puntos.honeyammount = Puntos.xcrabbar = Puntos.evento = 0;
    Puntos.returnfromfrogwin = Puntos.frogpractice = Puntos.returnfrompvp = true;
    Puntos.returnfromxcrabwin = Puntos.xcrabcoop = true;
    ComeHome();
    EXPECT_FALSE(Puntos.frogpractice);
    ComeHome();
    EXPECT_EQ(Puntos.honeyammount, 0);
    EXPECT_EQ(Puntos.xcrabbar, 0);
    EXPECT_FALSE(Puntos.returnfromxcrabwin);
}

}  // namespace
