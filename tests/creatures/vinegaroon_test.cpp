/*
 * Checks the boss of the meadow, which leaves the ants in peace until it is struck and then
 * attacks again and again until it forgets the blow. Wake puts it in place, Provoke strikes it
 * until it shows the sign of a certain attack, and ants put around it or in its way show whom the
 * attack hits. The last test is signed in, because the reward for killing it depends on the
 * server.
 */
#include "creatures/vinegaroon.h"

#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/interface/signed_in_fixture.h"
#include "units/fighter.h"

namespace {

// There is only this one vine, out of the scene until it is woken. A test that wakes it again
// therefore puts it away first.
Fighter& Wake(Vec2 place) {
    Object& vine = *Stage::FindAlsoInactive("vine");
    vine.SetPosition(place);
    vine.SetActive(true);
    return *vine.Get<Fighter>();
}

class VinegaroonTest : public HomeMapTest {
protected:
    static constexpr Vec2 home{20, 40};

    void SetUp() override {
        HomeMapTest::SetUp();
        Puntos.shops.hsarlv = 5;
        Open({{Chamber::Queen, 10}});
    }
    /// An ant that stays there.
    static Fighter& Stand(const char* tag, Vec2 place) {
        Object* ant = Pool::TakeByTag(tag);
        ant->SetPosition(place);
        ant->SetActive(true);
        for (Component* component : ant->Components()) {
            if (dynamic_cast<Mind*>(component)) component->SetSwitchedOn(false);
        }
        return *ant->Get<Fighter>();
    }
    /// Ants all around it.
    static std::vector<Fighter*> Surround(const Fighter& boss, const char* tag) {
        std::vector<Fighter*> ants;
        for (int turn = 0; turn < 360; turn += 45) {
            ants.push_back(&Stand(tag, boss.owner.Position() + Turned({2.5f, 0}, static_cast<float>(turn))));
        }
        return ants;
    }
    static bool AnyFallen(const std::vector<Fighter*>& ants) {
        return std::ranges::any_of(ants, [](const Fighter* ant) { return ant->How() == Fighter::State::Down; });
    }
    static bool Shows(const Fighter& boss, const char* part) { return boss.owner.Need(part).InScene(); }
    /// Strikes it now and then, until it shows this.
    static void Provoke(Fighter& boss, const char* sign) {
        for (int blow = 0; blow < 30 && !Shows(boss, sign); ++blow) {
            boss.GettingHit();
            for (int frame = 0; frame < 600 && !Shows(boss, sign); ++frame) Run(1 / 60.0);
        }
    }
    /// It winds up for one of its three attacks.
    static bool Threatens(const Fighter& boss) {
        return Shows(boss, "wide") || Shows(boss, "near") || Shows(boss, "chatbubble");
    }
};

TEST_F(VinegaroonTest, StruckItAttacksEverySixSecondsUntilItIsForgotten) {
    Fighter& boss = Wake(home);
    EXPECT_EQ(boss.hitpoints, 1800);
    const auto ants = Surround(boss, "BlackWorker");
    Run(20);
    EXPECT_FALSE(AnyFallen(ants)) << "in peace";

    boss.GettingHit();
    EXPECT_NEAR(RunUntil([&] { return Threatens(boss); }, 7), 6, 0.05);
    EXPECT_NEAR(RunUntil([&] { return !Threatens(boss); }, 4), 3.5, 0.05);
    EXPECT_TRUE(Shows(boss, "HpCanvas"));
    // Measures the silence at the end only: each threat sets it back to 0. More than 20 s after a
    // minute means that the attacks have stopped and not just paused.
    double quiet = 0;
    for (double passed = 0; passed < 60; passed += 0.5) {
        Run(0.5);
        quiet = Threatens(boss) ? 0 : quiet + 0.5;
    }
    EXPECT_GT(quiet, 20) << "25 s after the only blow";
    // One blow costs one point, and it doesn't heal during the minute.
    EXPECT_EQ(boss.currenthitpoints, 1799);
    boss.GettingHit();
    EXPECT_NEAR(RunUntil([&] { return Threatens(boss); }, 7), 6, 0.05);
}

TEST_F(VinegaroonTest, EachOfItsAttacksKills) {
    const struct {
        const char* sign;
        const char* victims;
    } cases[] = {{"shoot", "BlackWorker"},
                 {"shoot", "BlackSoldier"},
                 {"AOEVine", "BlackWorker"},
                 {"AOEVine", "BlackSoldier"},
                 {"lane", "BlackSoldier"}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.sign);
        Fighter& boss = Wake(home);
        Provoke(boss, row.sign);
        // The ants come only after the sign has appeared, so an earlier attack of another kind
        // can't have killed them.
        const auto ants = Surround(boss, row.victims);
        RunUntil([&] { return AnyFallen(ants); }, 8);
        boss.owner.SetActive(false);
        Run(8);
    }
}

TEST_F(VinegaroonTest, ItRushesWhereTheGroundIsMarked) {
    Fighter& boss = Wake(home);
    Provoke(boss, "lane");
    const Object& lane = boss.owner.Need("lane");
    // The first ant is 6 units ahead in the marked lane. The other two are level with it, 2.6
    // units to either side, and must not be touched.
    const Vec2 ahead = lane.Position() + Turned({6, 0}, lane.Turn()), aside = Turned({0, 2.6f}, lane.Turn());
    const Fighter &run = Stand("BlackWorker", ahead), &left = Stand("BlackWorker", ahead + aside),
                  &right = Stand("BlackWorker", ahead - aside);
    RunUntil([&] { return !lane.InScene(); }, 8);
    EXPECT_TRUE(run.dead);
    EXPECT_FALSE(left.dead || right.dead);
}

TEST_F(VinegaroonTest, ItsSprayHurtsForSixSeconds) {
    Fighter& boss = Wake(home);
    Provoke(boss, "shoot");
    EXPECT_NEAR(RunUntil([&] { return !Shows(boss, "shoot"); }, 12), 6, 0.05) << "a healthy one turns slowly";
}

/// In the corner of its area it rushes against the border, which does it no harm.
TEST_F(VinegaroonTest, TheEdgeOfTheMeadowNeverStopsIt) {
    Fighter& boss = Wake({107, 70});
    int attacks = 0;
    bool threatened = false;
    for (int frame = 0; frame < 60 * 300; ++frame) {
        // A blow every 600 frames, or 10 s, keeps it from calming down during the 5 minutes.
        if (frame % 600 == 0) boss.GettingHit();
        Run(1 / 60.0);
        // Counts only the frame in which a threat begins, so a threat that lasts many frames is
        // one attack.
        attacks += Threatens(boss) && !threatened;
        threatened = Threatens(boss);
        // Within leaves a position inside the area as it is, so equality means that it hasn't
        // crossed the border. An assertion ends the test at the first step outside instead of
        // reporting thousands of frames.
        ASSERT_EQ(boss.owner.Position(), Vinegaroon::Within(boss.owner.Position()));
    }
    // The division gives 23: on average at least one attack every 13 s, even when rushes end at
    // the border.
    EXPECT_GE(attacks, 300 / 13);
}

class VinegaroonRewardTest : public SignedInTest {};

TEST_F(VinegaroonRewardTest, ItIsPaidOnceAndWaitsForTheConnection) {
    Puntos.chambers[Chamber::Parts].level = 6;
    // The index is the level set in the line above.
    const int room = Puntos.chambers.insectmaxammount[6];
    Services::SetOffline(true);
    Run(3);
    SaveData::SaveVineAfterSpawn({20, 40});
    Fighter& boss = Wake({20, 40});
    // Leaves it a single hit point.
    boss.GettingHit(boss.hitpoints - 1);
    EXPECT_FALSE(boss.dead);
    boss.GettingHit();
    // A blow on the dead boss must not pay a second time.
    boss.GettingHit();
    EXPECT_EQ(boss.owner.Tag(), "Dead");
    Run(8);
    // The body is gone by now, but offline there is neither a message nor a payment.
    EXPECT_FALSE(boss.owner.InScene());
    EXPECT_FALSE(Sees("winalert"));
    EXPECT_EQ(Puntos.stock.insectammount, 0);
    Services::SetOffline(false);
    EXPECT_TRUE(Until([] { return Sees("winalert"); }, 15));
    EXPECT_EQ(Puntos.statistics.vinekilled, 1);
    // 4 percent of the room, but at least 50 and at most 400: a room of 5000 gives 200, one of
    // 1000 gives 50 instead of 40. The amount paid may differ from this by a tenth.
    const int usual = std::clamp(room * 4 / 100, 50, 400);
    EXPECT_NEAR(Puntos.stock.insectammount, usual, usual / 10);
    EXPECT_EQ(Reads("winalert/amount"), std::to_string(Puntos.stock.insectammount));
    EXPECT_EQ(Saved("VineInMap/Active"), Data(0));
    Press("winalert/ok");
    EXPECT_FALSE(Sees("winalert"));
}

}  // namespace
