/*
 * Tests the fight against the fire queen: the help she calls, the blow she strikes back with, and
 * what both mean for an army. Her own parts serve as signals: "chatbubble" shows that she is about
 * to answer, and "aoe" that the blow is falling. The first tests strike her directly to get exact
 * counts and times; the last two leave the fight to soldiers under ArmyCommand, once without care
 * and once with a player who reacts.
 */
#include "platform/picture/camera.h"
#include "state/statistics.h"
#include "tests/dungeon/run_fixture.h"
#include "units/army_command.h"
#include "units/landmarks.h"

namespace {

class FireQueenTest : public DungeonRunTest {
protected:
    static Object& Queen() { return *Stage::Find("FireQueen"); }
    static void Strike(int times = 1) {
        for (int i = 0; i < times; ++i) Queen().Get<Fighter>()->GettingHit();
    }
    static int FireAnts() { return Stage::CountTag("FireAnt"); }
    static bool Crushes() { return Queen().Need("aoe").InScene(); }
};

TEST_F(FireQueenTest, HelpComesAsSheWeakensAndHerDeathWins) {
    Muster(2);
    for (int run = 1; run <= 2; ++run) {
        SCOPED_TRACE(run);
        GoIn(queensChamber);
        int blows = 0;
        // Takes the total number of blows since the run began and strikes only the difference, so
        // until(374) followed by until(375) adds a single one.
        const auto until = [&](int count) {
            Strike(count - blows);
            blows = count;
        };
        // Help comes at each quarter of her 1500 hit points. Each wave is checked one blow before
        // and at the blow itself, and the fire ants grow from 8 to 18, 33 and 53.
        const std::pair<int, int> waves[] = {{375, 10}, {750, 15}, {1125, 20}};
        int there = 8;
        for (const auto& [blow, more] : waves) {
            until(blow - 1);
            EXPECT_EQ(FireAnts(), there);
            until(blow);
            EXPECT_EQ(FireAnts(), there += more);
        }
        until(1500);
        EXPECT_EQ(Queen().Tag(), "FireQueen") << "without a hit point she lives";
        until(1501);
        EXPECT_EQ(Queen().Tag(), "DeadRedQueen");
        EXPECT_EQ(FireAnts(), 0);
        EXPECT_EQ(Puntos.statistics.fireantskilled, 0);
        EXPECT_EQ(Nest().Now(), Stands::QueenDead);
        EXPECT_NEAR(RunUntil([] { return Nest().Now() == Stands::Over; }, 5), 4, 0.05);
        EXPECT_EQ(Puntos.statistics.dungcleared, run);
        // No button is pressed here, so the clock is started and the ant led out by hand;
        // otherwise the second run could not begin.
        Clock::scale = 1;
        Ant().MoveOutDungeon();
        Run(1);
    }
}

TEST_F(FireQueenTest, IsSeenWholeFromTheDoorOfHerHall) {
    Muster(0);
    GoIn(queensChamber);
    const Vec2 queen = Queen().Position(), half{1.6f, 1.6f}, door = Landmark("spawnpoint");
    Steering::The()->PutAt(door);
    // Gives the camera time to come to rest before its view is read.
    Run(6);
    const Area seen = Camera::The()->View();
    EXPECT_TRUE(seen.Has(queen - half) && seen.Has(queen + half) && seen.Has(door));
}

// However often she is struck meanwhile.
TEST_F(FireQueenTest, SheStrikesBackOneBlowAtATime) {
    Muster(1);
    GoIn(queensChamber);
    FellAll();
    Strike();
    double passed = 0;
    std::vector<double> began;
    // The value from the step before is kept so that only the beginning of a blow is noted, not
    // each step it lasts.
    for (bool before = false; passed < 30; passed += 0.1, before = Crushes()) {
        // About 200 blows in 20 s stay below the 375 that would bring the first fire ants.
        if (passed < 20) Strike();
        Run(0.1);
        if (Crushes() && !before) began.push_back(passed);
    }
    ASSERT_EQ(began.size(), 3);
    // The blows come 8.2 s apart, however often she is struck. The third answers a strike made
    // before the 20 s were over; a fourth would fall at about 28.8 s, still within the loop.
    const double expected[] = {4.2, 12.4, 20.6};
    for (size_t i = 0; i < began.size(); ++i) EXPECT_NEAR(began[i], expected[i], 0.2);
    EXPECT_FALSE(Queen().Need("chatbubble").InScene()) << "nobody struck her any more";
}

// The soldiers have 35 hit points each.
TEST_F(FireQueenTest, AnArmyThatIsLeftThereIsLost) {
    Muster(50);
    GoIn(queensChamber);
    FellAll();
    // Near enough to mark her as the target; after the order the ant withdraws and the army fights
    // alone.
    Steering::The()->PutAt(Queen().Position() + Vec2{0, 3.1f});
    Run(0.1);
    ArmyCommand::The()->AttackBt();
    Steering::The()->PutAt({210, 28});
    RunUntil([] { return Queen().Need("chatbubble").InScene(); }, 10);
    EXPECT_NEAR(RunUntil(Crushes, 5), 4.2, 0.05);
    EXPECT_LT(RunUntil([] { return Ant().currentarmy < 25; }, 2), 0.5);
}

// The army is called back as soon as she rears up, and sent at her again once all the fire ants that came to her aid
// have fallen.
TEST_F(FireQueenTest, AnArmyThatIsCalledBackInTimeBringsHerDown) {
    constexpr double sees = 0.4;  // seconds until a player has seen it, and pressed
    Muster(50);
    GoIn(queensChamber);
    Steering::The()->PutAt({210, 21});
    const auto over = [] { return Nest().Now() != Stands::Fighting; };
    double passed = 0;
    // Waits at most 12 s for each condition and stops as soon as the run is over, so that a fight
    // gone wrong can't hang the test.
    const auto until = [&](auto holds) {
        for (double limit = passed + 12; !over() && !holds() && passed < limit; passed += 0.1) Run(0.1);
    };
    while (!over() && passed < 300) {
        until([] { return FireAnts() == 0; });
        Steering::The()->PutAt(Queen().Position() + Vec2{0, 3.1f});
        Run(0.05);
        ArmyCommand::The()->AttackBt();
        Steering::The()->PutAt({210, 21});
        // The mark is the warning on which the army is called back.
        until([] { return Queen().Need("mark").InScene(); });
        Run(sees);
        ArmyCommand::The()->CancelAttack();
        until(Crushes);
        // The army is sent again only after the blow has passed, or it would run right into it.
        until([] { return !Crushes(); });
    }
    EXPECT_EQ(Nest().Now(), Stands::QueenDead);
    EXPECT_GT(Ant().currentarmy, 25) << "half of the army";
}

}  // namespace
