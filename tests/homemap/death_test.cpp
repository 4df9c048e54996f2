/*
 * Follows the player's ant from its death to its return. Die marks it dead, the news appears three
 * seconds later, closing that news puts the ant into an egg, and after three more seconds it
 * hatches. The tests step the game's time through this chain and check its side effects: lost
 * fungus, the costume, the death count and the steering lock in a fight with a red ant. A test
 * that lets it die again has to call GoOutside first.
 */
#include "economy/skin_manager.h"
#include "interface/alerts.h"
#include "interface/timers.h"
#include "platform/picture/sprite.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/creatures/hunt_fixture.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/arena.h"
#include "units/blows.h"
#include "units/steering.h"

namespace {

/// The player's ant in the meadow, far from everybody.
class DeathTest : public HuntTest {
protected:
    static MovePlayer& Ant() { return *MovePlayer::The(); }
    static Fighter& Itself() { return *Fighter::Of(Ant().owner); }
    static void Begin() {
        Open();
        GoOutside();
    }
    static void GoOutside() {
        Ant().Enter(::Place::Outside);
        Steering::The()->PutAt(home);
        Run(0.1);
    }
    static bool Told() { return Stage::Find("window"); }
    // The egg is recognised by the ant's own body being switched off.
    static bool InEgg() { return !Ant().owner.Need("ant").Active(); }
    // Gives the egg up to 0.1 seconds to appear, then measures how long the ant stays dead. Call
    // it right after the news is closed, or the measured time falls short of 3.
    static void Hatch() {
        RunUntil(InEgg, 0.1);
        EXPECT_NEAR(RunUntil([] { return !Ant().Dead(); }, 3.2), 3, 0.15);
    }
};

TEST_F(DeathTest, ClosingTheNewsBringsItBackFromAnEgg) {
    Begin();
    Itself().Die(Lang::killedbyspider);
    EXPECT_EQ(Ant().owner.Tag(), "Dead");
    EXPECT_NEAR(RunUntil(Told, 3.1), 3, 0.05);
    Alerts::The()->CloseWin();
    EXPECT_EQ(Puntos.account.whereisplayer, 0);
    Hatch();
    EXPECT_FALSE(InEgg());
    EXPECT_EQ(Ant().owner.Tag(), "Player");
}

TEST_F(DeathTest, ItCostsATenthOfTheFungusAndSaysSo) {
    Begin();
    // The loss is a tenth rounded up, but the last piece is never taken: 95 loses 10, 11 loses 2,
    // 2 loses 1, while 1 stays 1. Where nothing is lost, no text appears either.
    const struct {
        int before, after;
        const char* reads;
    } cases[] = {{95, 85, "- 10"}, {1, 1, ""}, {2, 1, "- 1"}, {10, 9, "- 1"}, {11, 9, "- 2"}, {0, 0, ""}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.before);
        GoOutside();
        Puntos.stock.fungusammount = row.before;
        Itself().Die(Lang::killedbyredant);
        EXPECT_EQ(Puntos.stock.fungusammount, row.after);
        Run(3.1);
        Alerts::The()->CloseWin();
        Hatch();
        Run(0.1);
        const Object* loss = Stage::Find("minusfoodtext");
        // A missing label is read as an empty text, which is what the rows without a loss expect.
        EXPECT_EQ(loss ? loss->Get<Label>()->Text() : "", row.reads);
        Run(3);
        EXPECT_FALSE(Stage::Find("minusfoodtext"));
    }
}

TEST_F(DeathTest, ItHatchesInTheCostumeThatTheColonyWears) {
    Begin();
    SkinManager::Wear({.costume = 3});
    Timers::The()->StartBeeTimer();
    Run(1);
    const Object& costume = Ant().owner.Need("ant/skin");
    ASSERT_FALSE(costume.Active()) << "under the disguise";
    Itself().Die(Lang::killedbyspider);
    Run(3.1);
    Alerts::The()->CloseWin();
    Run(0.1);
    // Changed while the ant is still in the egg, so hatching has to look up the current costume
    // instead of restoring number 3.
    SkinManager::Wear({.costume = 5});
    Hatch();
    EXPECT_TRUE(costume.Active());
    EXPECT_EQ(costume.Get<Sprite>()->Shown().name, "costume/5/worker");
}

TEST_F(DeathTest, OtherNewsDoesNotBringItBack) {
    Begin();
    Itself().HitBy({Weapon::Spray, Lang::killedbybombardier});
    // This window opens while the ant is already dead but before its own news is due. Closing it
    // must not be mistaken for closing the news of the death.
    Alerts::ShowAlertWindow(Alerts::News, "Something else", "icon/spider");
    Run(1.5);  // it spins
    EXPECT_EQ(Puntos.statistics.playerdeaths, 1);
    Alerts::The()->CloseWin();
    EXPECT_FALSE(InEgg());
    RunUntil(Told, 3);
    Alerts::The()->CloseWin();
    EXPECT_TRUE(InEgg());
    Hatch();
    Run(1);
    EXPECT_FALSE(Told());
    // The spin of the spray must leave no trace: the ant faces 90 degrees again.
    EXPECT_EQ(Ant().owner.Turn(), 90);

    GoOutside();
    Itself().Die();  // without a cause of death, no message is shown
    Run(3.1);
    EXPECT_FALSE(Told());
    // With no window to close, the egg has to come by itself.
    Hatch();
}

TEST_F(DeathTest, ARedSoldierHoldsItAndKillsIt) {
    Begin();
    Object& leaf = *Pool::TakeByTag("LeafPiece");
    leaf.SetActive(true);
    Ant().PickUpObject(leaf);
    Fighter& red = Stand("RedSoldier", home + Vec2{0.5f, 0});
    // The checks below run without any time passing, so the leaf must fall, the steering lock and
    // the sheet appear within this very call.
    red.owner.Get<Blows>()->Begin(Itself());
    EXPECT_FALSE(Ant().Carried());
    EXPECT_FALSE(Steering::The()->TakesInput());
    EXPECT_TRUE(Stage::Find("bloodsheet"));
    EXPECT_NEAR(RunUntil([] { return Ant().Dead(); }, 3), 2, 0.05);
    EXPECT_EQ(red.currenthitpoints, red.hitpoints - 1) << "it has struck back";
    EXPECT_FALSE(Stage::Find("bloodsheet"));
}

TEST_F(DeathTest, AFightThatNobodyWinsLetsItGo) {
    Begin();
    Fighter& red = Stand("RedWorker", home + Vec2{0.5f, 0});
    red.owner.Get<Blows>()->Begin(Itself());
    red.owner.Get<Blows>()->Stop();
    // Stopping the blows doesn't free the ant at once; the hold runs out after five seconds.
    EXPECT_NEAR(RunUntil([] { return Steering::The()->TakesInput(); }, 6), 5, 0.1);
    EXPECT_FALSE(Stage::Find("bloodsheet"));
}

}  // namespace
