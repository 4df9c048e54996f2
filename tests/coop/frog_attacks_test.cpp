#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/frog_puddles.h"
#include "coop/rooms/coop3_manager.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/coop/frog_fixture.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

/// From the frog's middle: how far, and how many degrees to the left of where it looks.
struct Spot {
    float far, left;
};

class FrogAttacksTest : public FrogRoomTest {
protected:
    void Begin(bool leads = true) {
        Puntos.coop.froglives = 99;
        FrogRoomTest::Begin(leads);
    }
    static Fighter& Ant() { return *Steering::The()->owner.Get<Fighter>(); }
    /// Without random puddles.
    static void EnterSecondArena() {
        Frog().EnterSecondArena();
        Frog().puddles->Stop();
    }
    static void Place(Vec2 place) { Steering::The()->PutAt(place); }
    /// Keeps the ant where `where` says in each frame. Returns after how many seconds it dies; 0: it survives.
    template <class Where>
    static double DiesWithin(double seconds, Where where) {
        Ant().Rise();
        for (double now = 0; now < seconds; now += 1.0 / 60) {
            Place(where(now));
            Stage::RunFrame(1.0 / 60);
            if (Ant().dead) {
                Run(15);  // until it is back, and can be hurt again
                return now;
            }
        }
        return 0;
    }
};

}  // namespace

TEST_F(FrogAttacksTest, AntsOnTheMarkDieAndThoseThatLeaveItLive) {
    const struct {
        int attack;
        const char* variant;
        bool later;  // in the second arena
        Spot marked, safe;
        double warns;
    } cases[] = {
        {1, "0", false, {8, 0}, {8, 15}, 3},      {2, "1", false, {8, -10}, {10.5f, 20}, 3},
        {1, "0", true, {30, 0}, {20, 15}, 3},     {2, "0", true, {12, 10}, {15.5f, 20}, 3},
        {3, "30", true, {15, 30}, {15, 52}, 1.5}, {3, "0", true, {18, 0}, {21.5f, 0}, 1.5},
    };
    Begin();
    for (const auto& row : cases) {
        SCOPED_TRACE(std::to_string(row.attack) + " " + row.variant);
        if (row.later) EnterSecondArena();
        for (const bool stays : {true, false}) {
            const auto [far, left] = stays ? row.marked : row.safe;
            const float ahead = row.later ? 0 : 90;
            Frog().owner.SetTurn(ahead);
            ASSERT_TRUE(Frog().Attack(row.attack, row.variant));
            const Vec2 place = Frog().owner.Position() + Turned({far, 0}, ahead + left);
            const double died = DiesWithin(13, [&](double) { return place; });
            EXPECT_EQ(died > 0, stays);
            EXPECT_TRUE(!stays || died > row.warns) << died;
        }
    }
    EXPECT_FALSE(Frog().Attack(FrogAct::Croaks, "north"));
}

TEST_F(FrogAttacksTest, ItsTongueTakesTheAntOrTheLogBeforeIt) {
    constexpr double marks = 6;
    const Vec2 middle{24, 21.4f}, log{27.54f, 24.94f};
    Begin();
    ASSERT_TRUE(Frog().Attack(FrogAct::Tongue, Puntos.account.fbid));
    EXPECT_GT(DiesWithin(10, [&](double) { return middle + Vec2{8, 0}; }), marks);
    ASSERT_TRUE(Frog().Attack(FrogAct::Tongue, Puntos.account.fbid));
    const auto fleesLate = [&](double now) { return middle + Vec2{8, now < marks + 0.1 ? 0 : 2.5f}; };
    EXPECT_EQ(DiesWithin(12, fleesLate), 0);
    EXPECT_EQ(Frog().health->Own(), 0);

    ASSERT_TRUE(Frog().Attack(FrogAct::Tongue, Puntos.account.fbid));
    EXPECT_EQ(DiesWithin(marks + 1, [&](double) { return log + Vec2{1.3f, 1.3f}; }), 0);
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/hitrock").Whole() == 1; });
    Run(3);
    EXPECT_EQ(Frog().health->Own(), Puntos.coop.froglogdmg);
    Run(5);
    EXPECT_EQ(Stage::WithTag("FrogLog")[0]->Position(), log);
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/hitrock").Whole() == 0; });
}

/// Only the friend's own game counts the frog's damage from the log.
TEST_F(FrogAttacksTest, AFriendsLogComesHereToo) {
    Begin();
    Soon([] { return Coop3Manager::The()->AntOf("ben888") != nullptr; });
    Coop3Manager::The()->AntOf("ben888")->SetPosition({24, 13});
    ASSERT_TRUE(Frog().Attack(FrogAct::Tongue, "ben888"));
    Run(6.6);
    Put("/Dyn/ben888/hitrock", 1);
    Run(1.2);
    Soon([] { return Stage::CountTag("FrogLog") == 3; });
    EXPECT_EQ(Frog().health->Own(), 0);
}

TEST_F(FrogAttacksTest, ItSweepsItsRowsInTheOrderInWhichTheyWereLit) {
    constexpr float rows[] = {-30.7f, -25.4f, -20.1f, -14.8f};
    constexpr double begins = 11, each = 1.6;
    const std::string order = "123412";
    Begin();
    EnterSecondArena();
    ASSERT_FALSE(Frog().Attack(FrogAct::Sweep, "112341"));
    ASSERT_TRUE(Frog().Attack(FrogAct::Sweep, order));
    EXPECT_NEAR(DiesWithin(20, [&](double) { return Vec2{30, rows[3]}; }), begins + 3 * each + 0.4, 0.4);
    for (const float border : {-12.3f, -23.0f, -28.2f, -33.2f}) {  // of a row, or of the ground
        ASSERT_TRUE(Frog().Attack(FrogAct::Sweep, order));
        EXPECT_GT(DiesWithin(20, [&](double) { return Vec2{30, border}; }), begins) << border;
    }
    ASSERT_TRUE(Frog().Attack(FrogAct::Sweep, order));
    const auto follows = [&](double now) {
        const auto sweep = static_cast<size_t>(std::clamp((now - begins) / each, 0.0, 5.0));
        return Vec2{30, rows[static_cast<size_t>(order[sweep] - '1' + 1) % 4]};
    };
    EXPECT_EQ(DiesWithin(25, follows), 0);
    EXPECT_EQ(Frog().owner.Position(), Vec2(5, -24));
    for (int i = 0; i < 200; ++i) {
        const std::string drawn = FrogAct::sweep.draw();
        EXPECT_TRUE(FrogAct::sweep.knows(drawn)) << drawn;
    }
}

TEST_F(FrogAttacksTest, OneMarkIsOneLargePuddle) {
    const auto poison = [] {
        return std::ranges::count_if(Stage::InScene(), [](const Object* each) { return each->Name() == "Poison"; });
    };
    // Once a small puddle is there, everything written before it has arrived too.
    const auto smallOneAt = [&](const char* place, int thenThereAre) {
        Put("/King/Puddles", place);
        Soon([&] { return poison() >= thenThereAre; });
        EXPECT_EQ(poison(), thenThereAre);
    };
    Begin();
    for (int i = 0; i < 10; ++i) {
        Put("/King/Puddles", std::to_string(20 + i) + "_-20_1");
        Run(0.1);
    }
    smallOneAt("12_-20_0", 1);
    EnterSecondArena();
    ASSERT_TRUE(Frog().Attack(FrogAct::DeathPuddle, Puntos.account.fbid));
    Place({30.129f, -12.3f});  // as far up as an ant gets there
    Run(5.1);
    Soon([] { return Room("/King/Puddles").Text() == "30.13_-12.3_1"; });
    Soon([&] { return poison() == 2; });
    Put("/King/Puddles", "31_-20_1");
    Run(0.1);
    Put("/King/Puddles", "300_-20_0");
    Run(0.1);
    smallOneAt("32_-20_0", 3);
}

TEST_F(FrogAttacksTest, NoPuddleLiesWhereAntsComeBackToLife) {
    Begin();
    EnterSecondArena();
    ASSERT_TRUE(Frog().Attack(FrogAct::DeathPuddle, Puntos.account.fbid));
    Ant().Die();
    Soon([] { return Room("/King/Puddles").Exists(); });
    EXPECT_FALSE(Ant().dead);
    Put("/King/Puddles", "31_-20_1");
    Run(2);
    EXPECT_FALSE(Stage::Find("Poison")) << "one mark is one large puddle, also where none can lie";
}

TEST_F(FrogAttacksTest, NobodyComesInIntoPoison) {
    constexpr Vec2 comesIn{38, -14.5f};
    Begin();
    EnterSecondArena();
    for (const char* place : {"38_-14.5_0", "39_-13_0", "37_-16_0"}) {
        Put("/King/Puddles", place);
        Run(0.1);
    }
    EXPECT_EQ(DiesWithin(5, [=](double) { return comesIn; }), 0);
}
