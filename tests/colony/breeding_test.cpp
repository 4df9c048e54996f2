/*
 * Checks how the queen turns fungus into workers and soldiers. GiveFungus lays a piece beside her,
 * which she eats, lays an egg and lets it hatch; soldiers are bred by a call and paid from the
 * stock. The counters in Puntos.colony are compared with the creatures on the stage, and times are
 * checked shortly before and after each step. Limits on eggs and population can stop the chain at
 * different points.
 */
#include "colony/egg_borner.h"
#include "colony/queen_ant.h"
#include "interface/chamber_groups.h"
#include "interface/colours.h"
#include "platform/stage/layout.h"
#include "platform/widgets/button.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/garden.h"
#include "state/quests.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"

namespace {

class BreedingTest : public HomeMapTest {
protected:
    static void GiveFungus() {
        Object* fungus = ChamberGroups::TakeOut("FoodGroup");
        // On failure this leaves the helper alone, and the calling test goes on.
        ASSERT_TRUE(fungus);
        fungus->SetPosition(QueenAnt::The()->owner.Position() - Vec2{2.4f, 0});  // at the edge of her bed
        // The piece was placed by hand, so the queen has to be told to look for it.
        QueenAnt::The()->CheckIfFoodNearby();
    }
};

// Three seconds of chewing, one and a half of laying, eight in the egg.
TEST_F(BreedingTest, APieceOfFungusBecomesAWorker) {
    Open({{2, 1}});
    Puntos.stock.fungusammount = 2;
    const QueenAnt& queen = *QueenAnt::The();
    EXPECT_TRUE(queen.readytoreceivefood);
    GiveFungus();
    EXPECT_FALSE(queen.readytoreceivefood);
    GiveFungus();  // she eats one at a time
    // The checks lie around the steps: no egg at 2.9 seconds, one at 3.1; still laying at 4.4,
    // done at 4.6; no worker at 12.4, one at 12.7.
    Run(2.9);
    EXPECT_EQ(Puntos.colony.eggsinmap, 0);
    Run(0.2);
    EXPECT_EQ(Puntos.colony.eggsinmap, 1);
    Run(1.3);
    EXPECT_TRUE(queen.layingeggs);
    Run(0.2);
    EXPECT_FALSE(queen.layingeggs);
    EXPECT_FALSE(queen.readytoreceivefood);  // there is only room for one egg
    Run(7.8);
    EXPECT_EQ(Puntos.colony.antworkerpop, 0);
    Run(0.3);
    EXPECT_EQ(Puntos.colony.antworkerpop, 1);
    EXPECT_EQ(Puntos.colony.idleants, 1);
    EXPECT_EQ(Puntos.quests.misiones[2]->amm, 1);
    EXPECT_TRUE(queen.readytoreceivefood);
    EXPECT_EQ(Stage::CountTag("BlackWorker"), 1);
}

// A feeder makes workers out of the fungus until the colony is full.
TEST_F(BreedingTest, TheFeederStopsAtTheColonysLimit) {
    Open({{2, 1}, {4, 1}});
    Puntos.stock.fungusammount = 20;
    AddWorker({0, -115}, FeedQueen);
    RunUntil([] { return Puntos.colony.antworkerpop == 5; }, 200);
    EXPECT_FALSE(QueenAnt::The()->readytoreceivefood);
    EXPECT_TRUE(Stage::Find("toast"));
    const int left = Puntos.stock.fungusammount;
    Run(60);
    EXPECT_EQ(Puntos.colony.antworkerpop, 5);
    // One more piece may already have been on its way to the queen when the limit was reached.
    EXPECT_GE(Puntos.stock.fungusammount, left - 1);
    ++Puntos.chambers[Chamber::Food].level;
    // The level was changed directly, so the queen must look again whether there is room before
    // she goes on.
    QueenAnt::The()->CheckIfCanLayEggs();
    RunUntil([] { return Puntos.colony.antworkerpop == 6; }, 60);
}

TEST_F(BreedingTest, NobodyHatchesBeyondTheLimit) {
    Open({{2, 1}});
    Puntos.stock.fungusammount = 1;
    // Set as a bare number, so no ants stand on the stage and any that is counted later has
    // hatched.
    Puntos.colony.antworkerpop = 4;
    GiveFungus();
    Run(5);
    // At 5 seconds the egg is already laid. The last place is now taken, and the egg has to vanish
    // instead of hatching a sixth worker.
    Puntos.colony.antworkerpop = 5;
    Run(10);
    EXPECT_EQ(Puntos.colony.antworkerpop, 5);
    EXPECT_EQ(Puntos.colony.eggsinmap, 0);
    EXPECT_EQ(Stage::CountTag("BlackWorker"), 0);
    EXPECT_EQ(Stage::CountTag("Egg"), 0);
}

TEST_F(BreedingTest, ASoldierLeavesTheNestAndIdlesAtTheEntrance) {
    Open({{0, 2}, {2, 1}});
    Puntos.stock.fungusammount = 40;
    QueenAnt::The()->BreedSoldiers();
    QueenAnt::The()->BreedSoldiers();  // she is busy: nothing is paid
    // A soldier costs 15 fungus. If the second call were paid as well, 10 would be left instead of
    // 25.
    EXPECT_EQ(Puntos.stock.fungusammount, 25);
    EXPECT_EQ(Puntos.colony.soldiersbreeding, 1);
    RunUntil([] { return Puntos.colony.antsoldierpop == 1; }, 32);
    EXPECT_EQ(Puntos.colony.soldiersbreeding, 0);
    EXPECT_EQ(Puntos.colony.eggssoldierinmap, 0);
    Object* soldier = Stage::FirstWithTag("BlackSoldier");
    RunUntil([&] { return PlaceAt(soldier->Position()) == Place::Outside; }, 20);
    for (int second = 0; second < 30; ++second) {
        Run(1);
        const Vec2 off = soldier->Position() - Vec2{50, 36};
        // The larger of the two distances is measured, so the soldier keeps to a square of 8 to
        // each side and not to a circle.
        ASSERT_LE(std::max(std::abs(off.x), std::abs(off.y)), 8);
    }
}

TEST_F(BreedingTest, TheButtonIsGreenWhenASoldierCanBeBred) {
    Open({{0, 2}, {2, 1}});
    Puntos.stock.fungusammount = 40;
    Object& panel = *Stage::FindAlsoInactive("armypanel");
    panel.SetActive(true);
    const auto green = [&] {
        // Lets the panel update its button before the colour is read.
        Run(0.1);
        return panel.Need<Button>("breeding/breed").colour == paperColour;
    };
    EXPECT_TRUE(green());
    GiveFungus();
    EXPECT_FALSE(green()) << "she eats";
    RunUntil([] { return Puntos.colony.antworkerpop == 1; }, 20);
    EXPECT_TRUE(green());
    // With 50 soldiers the button goes out although there is fungus enough.
    Puntos.colony.antsoldierpop = 50;
    EXPECT_FALSE(green()) << "there are enough";
}

TEST_F(BreedingTest, AutoBreedingGoesOnUntilItIsSwitchedOff) {
    Open({{0, 2}, {2, 1}, {4, 2}});
    Puntos.stock.fungusammount = 45;
    QueenAnt& queen = *QueenAnt::The();
    queen.AutoBreed();
    Run(5);
    // The 45 fungus pay for exactly three soldiers at 15 each.
    EXPECT_EQ(Puntos.colony.soldiersbreeding, 3);
    // Enough for a fourth soldier, so what stops the queen now is the nursery and not the price.
    Puntos.stock.fungusammount = 15;  // three eggs are all that the nursery holds
    Run(10);
    EXPECT_EQ(Puntos.colony.soldiersbreeding, 3);
    // The same call switches it off. The three eggs still hatch, but the 15 fungus remain although
    // places become free.
    queen.AutoBreed();
    Run(30);
    EXPECT_EQ(Puntos.colony.antsoldierpop, 3);
    EXPECT_EQ(Puntos.colony.soldiersbreeding, 0);
    EXPECT_EQ(Puntos.stock.fungusammount, 15);
}

TEST_F(BreedingTest, EggsHatchSoonerWithBonuses) {
    struct Case {
        int level, flower;
        float base, seconds;
    };
    // Level 5 halves the time, and level 15 leaves 40 percent: 30 becomes 12. For 2 seconds that
    // would be 0.8, but the result is 1. Flower 18 leaves a twentieth and may go below one second:
    // 8 becomes 0.4.
    for (const Case& row : {Case{0, 0, 8, 8}, {5, 0, 8, 4}, {15, 0, 30, 12}, {15, 0, 2, 1}, {0, 18, 8, 0.4f}}) {
        Puntos.shops.hsegglv = row.level;
        Puntos.garden.fbonus2 = std::make_shared<Flower>(Flower{.type = row.flower});
        EXPECT_FLOAT_EQ(EggBorner::GetTime(row.base), row.seconds);
    }
}

}  // namespace
