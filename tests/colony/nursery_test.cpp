#include "colony/queen_ant.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/colony.h"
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
        Run(0.1);
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }));
    }
    static void LayAnEgg() {
        Object* fungus = Pool::TakeByTag("Fungus");
        fungus->SetPosition(QueenAnt::The()->owner.Position());
        fungus->SetActive(true);
        QueenAnt::The()->CheckIfFoodNearby();
        ASSERT_TRUE(Until([] { return Puntos.colony.eggsinmap == 1; }));
    }
    int KeptWorkers() { return static_cast<int>(*Look("us3", Colony("BlackAnts/Population/Workers")).Whole()); }
};

// Whoever lay in an egg is an ant when the map opens again, counted once.
TEST_F(NurseryTest, NoEggOutlivesItsMap) {
    int ants = Puntos.colony.antworkerpop;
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
        EXPECT_TRUE(QueenAnt::The()->readytoreceivefood);
    }
}

}  // namespace
