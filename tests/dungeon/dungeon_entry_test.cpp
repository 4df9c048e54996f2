/*
 * Checks the way into the dungeon from the meadow: who may enter, what it costs, and what becomes
 * of a request while the server is asked or out of reach. SetUp ends with the entry panel open, so
 * a test can press a button at once or close the panel first. Payment and opening happen only
 * after an answer, which is why the tests change the state between the press and the following
 * Run.
 */
#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "homemap/move_player.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/shortages.h"
#include "units/fighter.h"
#include "units/kind.h"
#include "units/steering.h"

namespace {

/// The ant stands in front of the fire ants' nest, and the player owns the price of one run.
class DungeonEntryTest : public SignedInTest {
protected:
    using Stands = DungeonGenerator::Run;

    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Honeydew].level = 3;
        Puntos.chambers[Chamber::Leaf].level = Puntos.chambers[Chamber::Seed].level = 8;
        Stock();
        for (int i = 0; i < 3; ++i) {
            // Soldiers taken from the pool by hand have to be added to the population by hand as
            // well, so that the count matches the scene.
            Object* soldier = Pool::TakeByTag("BlackSoldier");
            soldier->SetPosition({50, 30});
            soldier->SetActive(true);
            ++Puntos.colony.antsoldierpop;
        }
        MovePlayer::The()->Enter(Place::Outside);
        Approach();
    }
    // Exactly one price by either way: 500 leaves, 500 seeds and 3 tokens, or 150 gems. One unit
    // less of anything is therefore already too little.
    static void Stock() {
        Puntos.raid.pherobdaily = 3;
        Puntos.stock.leafammount = Puntos.stock.seedammount = 500;
        Puntos.stock.gems = 150;
    }
    // Steps away first, so that the second position is a new arrival even if the ant was standing
    // there already.
    static void Approach() {
        Steering::The()->PutAt({80, -30});
        Run(0.1);
        Steering::The()->PutAt({86, -21});
        Run(0.3);
    }
    static Stands Now() { return DungeonGenerator::The()->Now(); }
    // As in Approach, the ant first stands off and then touches, which makes each call a touch of
    // its own.
    static void TouchGate() {
        Steering::The()->PutAt({210, 14});
        Run(0.1);
        Steering::The()->PutAt({210, 9.6f});
        Run(0.1);
    }
    // A failed ASSERT only leaves this helper, not the test that called it.
    static void GoIn() {
        Press("resbt");
        ASSERT_TRUE(Until([] { return Now() == Stands::Fighting; }, 5));
    }
    static void GiveUp() {
        DungeonGenerator::The()->Freeze(DungeonGenerator::Surrender);
        Run(0.5);
        Press("resok");
    }
    static void Clear() {
        for (const Object* ant : Stage::WithTag("FireAnt")) ant->Get<Fighter>()->Die();
        ASSERT_EQ(Now(), Stands::Cleared);
    }
};

TEST_F(DungeonEntryTest, ARunIsPaidInFullOrNotAtAll) {
    const struct {
        const char* name;
        void (*happens)();  // while the server is asked
        bool enters;
    } cases[] = {{"the whole price", [] {}, true},
                 {"a leaf is gone", [] { --Puntos.stock.leafammount; }, false},
                 {"a token is gone", [] { --Puntos.raid.pherobdaily; }, false},
                 {"the panel was closed", [] { DungeonGenerator::The()->CancelEntry(); }, false},
                 {"and opened again",
                  [] {
                      // The answer belongs to the panel that was closed; the one opened since must
                      // not be entered by it.
                      DungeonGenerator::The()->CancelEntry();
                      DungeonGenerator::The()->EntryDungeon();
                  },
                  false},
                 {"the ant has died", [] { MovePlayer::The()->owner.Get<Fighter>()->Die(); }, false}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Stock();
        Approach();
        ASSERT_TRUE(Sees("entrydungpanel"));
        Interface::Find("resbt")->Get<Button>()->Press();
        // No time runs between the press and this call, so the change falls before the answer.
        row.happens();
        // Read after the change, so that what the row itself took does not look like payment: with
        // a leaf gone it is 499 before and after, a difference of 0.
        const int leaves = Puntos.stock.leafammount, tokens = Puntos.raid.pherobdaily;
        Run(4);
        EXPECT_EQ(Now() == Stands::Fighting, row.enters);
        EXPECT_EQ(leaves - Puntos.stock.leafammount, row.enters ? 500 : 0);
        EXPECT_EQ(tokens - Puntos.raid.pherobdaily, row.enters ? 3 : 0);
        if (!row.enters) continue;
        EXPECT_EQ(Saved("Resources/Leaves"), Data(0));
        EXPECT_EQ(Saved("Premium/PheroBattles"), Data(0));
        // Only a run that began has to be ended; the 3 s bring the ant home before the next row
        // approaches.
        GiveUp();
        Run(3);
    }
}

TEST_F(DungeonEntryTest, SoldiersAtTheFlagStayThere) {
    // SetUp has left the panel open, and it must be closed for its absence to mean anything below.
    DungeonGenerator::The()->CancelEntry();
    // The list is taken before the soldiers change their kind, so it still holds them all
    // afterwards.
    const std::vector<Object*> soldiers = Stage::WithTag("BlackSoldier");
    for (Object* soldier : soldiers) soldier->Get<Fighter>()->Become(Kind::DefSoldier);
    Approach();
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::allguardflag));
    EXPECT_FALSE(Sees("entrydungpanel"));
    soldiers.front()->Get<Fighter>()->Become(Kind::BlackSoldier);
    Approach();
    EXPECT_EQ(Reads("entrydungpanel/queen/company"), "1/3");
}

TEST_F(DungeonEntryTest, GemsAlsoPay) {
    // One gem short, the purchase must not even ask for confirmation.
    Puntos.stock.gems = 149;
    Press("gembt");
    EXPECT_FALSE(Sees("confirmpanel"));
    Puntos.stock.gems = 150;
    Press("gembt");
    Press("confirm");
    ASSERT_TRUE(Until([] { return Now() == Stands::Fighting; }, 5));
    EXPECT_EQ(Puntos.stock.gems, 0);
    EXPECT_EQ(Puntos.statistics.gemspent, 150);
    EXPECT_EQ(Puntos.stock.leafammount, 500);
}

TEST_F(DungeonEntryTest, WhileOfflineTheGateStaysShutUntilItIsTouchedAgain) {
    GoIn();
    Clear();
    Services::SetOffline(true);
    TouchGate();
    Run(5);
    EXPECT_EQ(Now(), Stands::Cleared);
    Services::SetOffline(false);
    // Being online again is not enough: the failed request is not repeated by itself, only by a
    // new touch.
    Run(3);
    EXPECT_EQ(Now(), Stands::Cleared);
    TouchGate();
    ASSERT_TRUE(Until([] { return Now() == Stands::Fighting; }, 5));
    EXPECT_EQ(Puntos.dungeon.dunglv, 2);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 15);
}

TEST_F(DungeonEntryTest, AnAnswerAfterTheEndOpensNothing) {
    GoIn();
    Clear();
    Services::SetOffline(true);
    TouchGate();
    // The run ends while the request for the next chamber is still open. Once the server can be
    // reached, its answer must not bring back the dungeon, its fire ants or the dark screen.
    GiveUp();
    Services::SetOffline(false);
    Run(5);
    EXPECT_EQ(Now(), Stands::Outside);
    EXPECT_FALSE(Sees("blackpanel"));
    EXPECT_FALSE(Puntos.dungeon.dungeon);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 0);
}

}  // namespace
