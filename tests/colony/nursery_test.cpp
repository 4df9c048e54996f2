/*
 * Follows eggs through a change of scene and checks that each becomes one ant. The tests feed the
 * queen by hand, leave the map and come back, and then compare the colony's numbers, the ants on
 * the map, the saved count and the quests.
 */
#include "colony/queen_ant.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class NurseryTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Food].level = 3;
        Outbox::Save(Writer::ChamberLevels);
        QueenAnt::The()->CheckIfCanLayEggsAfterSoldierIsBorn();
    }
    /// To another scene and home again.
    static void LeaveAndComeBack(const char* by) {
        SaveData::SaveAll(true);
        Stage::OpenScene(by);
        // If the way leads through "Scene01" itself, the name below fits from the start, so some
        // frames have to run before the wait begins.
        Run(0.1);
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }));
    }
    // Puts fungus where the queen is and has her look for it. Needs a colony without eggs, as it
    // waits for exactly one.
    static void LayAnEgg() {
        Object* fungus = Pool::TakeByTag("Fungus");
        fungus->SetPosition(QueenAnt::The()->owner.Position());
        fungus->SetActive(true);
        QueenAnt::The()->CheckIfFoodNearby();
        ASSERT_TRUE(Until([] { return Puntos.colony.eggsinmap == 1; }));
    }
    // Reads the saved count and not the one in Puntos, so the supplies have to be saved before
    // this is asked.
    int KeptWorkers() { return static_cast<int>(*Look("us3", Colony("BlackAnts/Population/Workers")).Whole()); }
};

// All eggs have hatched when the map opens again, and each ant is counted once, also by the quests.
TEST_F(NurseryTest, NoEggOutlivesItsMap) {
    constexpr size_t breedTenWorkers = 5, breedSixSoldiers = 11;
    int ants = Puntos.colony.antworkerpop, bred = 0;
    for (const char* by : {"LoadingScene", "Scene01", "LoadingScene"}) {
        SCOPED_TRACE(by);
        LayAnEgg();
        ++ants;
        LeaveAndComeBack(by);
        EXPECT_EQ(Puntos.colony.antworkerpop, ants);
        EXPECT_EQ(Puntos.colony.eggsinmap, 0);
        EXPECT_EQ(Stage::CountTag("BlackWorker"), ants);
        EXPECT_EQ(Stage::CountTag("Egg"), 0);
        Outbox::Save(Writer::Supplies);
        EXPECT_EQ(KeptWorkers(), ants);
        EXPECT_EQ(Puntos.quests.misiones[breedTenWorkers]->amm, ++bred);
        EXPECT_TRUE(QueenAnt::The()->readytoreceivefood);
    }

    Puntos.chambers[Chamber::Queen].level = 2;
    Outbox::Save(Writer::ChamberLevels);
    Puntos.stock.fungusammount = 50;
    QueenAnt::The()->BreedSoldiers();
    LeaveAndComeBack("LoadingScene");
    EXPECT_EQ(Puntos.colony.antsoldierpop, 1);
    EXPECT_EQ(Puntos.quests.misiones[breedSixSoldiers]->amm, 1);
}

// The queen may lay a second egg before the first one has hatched, but not beyond the colony's limit.
TEST_F(NurseryTest, TheQueenIsNotHungryIfHerEggFillsTheColony) {
    Puntos.chambers[Chamber::Nursery].level = 3;
    // One ant below the limit for this nursery level, so a single egg takes the last place,
    // although it has not hatched.
    Puntos.colony.antworkerpop = Puntos.chambers.maxantlimit[3] - 1;
    // The numbers were changed without the queen's knowledge; she has to judge again whether she
    // may lay before she is fed.
    QueenAnt::The()->CheckIfCanLayEggsAfterSoldierIsBorn();
    LayAnEgg();
    ASSERT_TRUE(Until([] { return Stage::CountTag("Egg") == 1; }));
    EXPECT_FALSE(QueenAnt::The()->readytoreceivefood);
}

}  // namespace
