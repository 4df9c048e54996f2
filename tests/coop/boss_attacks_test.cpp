#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "state/account.h"
#include "state/colony.h"
#include "state/statistics.h"
#include "tests/coop/room_fixture.h"
#include "units/fighter.h"
#include "units/landmarks.h"

namespace {

constexpr int spins = 1, rushes = 2, slams = 3;

/// A fight against the king of the termites, led by Anna or by Ben.
class BossAttacksTest : public RoomTest {
protected:
    void Begin(bool leads) {
        if (!leads) {
            Come("ben888", true);
            Put("/Lead", "ben888");
            Put("/Open", 1);
        }
        OpenRoom(1, leads);
        Soon(AmIn);
        if (leads) {
            RoomLink::The()->EnterTerKingNew();
        } else {
            Put("/King/tothp", "200_200");
            Put("/King/hp/ben888", -1);
        }
        Soon([] { return King().InScene(); });
    }
    static Object& King() { return BossHealth::Of(1)->owner; }
    static CoopBoss& Boss() { return *King().Get<CoopBoss>(); }
    static Fighter& Soldier() { return *Fighter::Of(*Stage::FirstWithTag("BlackSoldier")); }
};

}  // namespace

TEST_F(BossAttacksTest, ASlamWarnsAndKillsAntsThatStay) {
    Begin(true);
    Puntos.colony.antsoldierpop = 20;
    Fighter& soldier = Soldier();
    const auto stay = [&](double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            soldier.owner.SetPosition(King().Position() + Vec2{0, 2});
            Stage::RunFrame(1.0 / 60);
        }
    };
    ASSERT_TRUE(Boss().Attack(slams, 1));
    stay(3.3);
    EXPECT_FALSE(soldier.dead) << "the whole warning long";
    stay(0.4);
    EXPECT_TRUE(soldier.dead);
    EXPECT_EQ(Puntos.colony.antsoldierpop, 19);
    EXPECT_TRUE(King().Need("aoe").Active());
    Run(3);
    EXPECT_FALSE(King().Need("aoe").Active());
    EXPECT_FALSE(Boss().Attack(99, 1)) << "he has no such attack";
}

TEST_F(BossAttacksTest, TheAntDiesAndComesBackWhereAllCameIn) {
    Begin(true);
    const Ref<Fighter> ant = Fighter::Of(*Stage::FirstWithTag("Player"));
    ant->owner.SetPosition(King().Position() + Vec2{0, 2});
    Boss().Attack(slams, 1);
    Run(3.8);
    EXPECT_TRUE(ant->dead);
    EXPECT_EQ(Puntos.statistics.playerdeaths, 1);
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/Pos").Text().find("_6") != std::string::npos; });
    Run(3.2);
    EXPECT_FALSE(ant->dead);
    EXPECT_GT(ant->owner.Position().y, 40);
    ant->Die();
    EXPECT_FALSE(ant->dead) << "nothing can hurt it for a while";
}

TEST_F(BossAttacksTest, ASpinGoesNearlyOnceRound) {
    Begin(true);
    BossHealth::Of(1)->GetHP(1);
    for (const int way : {1, 2}) {
        const Object& spray = King().Need("shoot");
        ASSERT_TRUE(Boss().Attack(spins, way));
        EXPECT_NEAR(RunUntil([&] { return spray.Active(); }, 5), 3.5, 0.1);
        EXPECT_NEAR(RunUntil([&] { return !spray.Active(); }, 7), 4.9, 0.1);
        Run(3.1);
    }
}

TEST_F(BossAttacksTest, ARushWarnsAlsoOnTheSpotAndKillsOnItsWay) {
    Begin(true);
    const Vec2 goal = Way("targs")[3];
    Fighter& soldier = Soldier();
    ASSERT_TRUE(Boss().Attack(rushes, 3));
    Run(3.4);
    EXPECT_LT(King().Position().x, 5) << "he still warns";
    const Vec2 between = Lerp(King().Position(), goal, 0.5f);
    const auto arrives = [&] {
        soldier.owner.SetPosition(between);  // or it would follow its ant
        return King().Position() == goal;
    };
    RunUntil(arrives, 4);
    EXPECT_TRUE(soldier.dead);
    ASSERT_TRUE(Boss().Attack(rushes, 3));
    Run(3.4);
    EXPECT_TRUE(King().Need("lane").Active());
    Run(0.3);
    EXPECT_FALSE(King().Need("lane").Active());
}

TEST_F(BossAttacksTest, TheOthersBossesDoAsTheLeaderTells) {
    Begin(false);
    Put("/King/pos", "2_-8");
    Soon([] { return King().Position() == Vec2(2, -8); });
    Put("/King/atk", "99_1_200");
    Run(0.2);
    EXPECT_FALSE(King().Need("shadow").Active());
    Put("/King/atk", "3_1_199");
    Soon([] { return King().Need("shadow").Active(); });
    Put("/King/pos", "-2_-6");
    Run(1);
    EXPECT_EQ(King().Position(), Vec2(2, -8)) << "he goes there afterwards";
    Soon([] { return King().Position() == Vec2(-2, -6); });
    Put("/King/pos", "50_-8");
    Put("/King/atk", "3_1_180");
    Soon([] { return King().Need("shadow").Active(); });
    EXPECT_EQ(King().Position(), Vec2(-2, -6)) << "nobody leads him out of his hall";
    Put("/King/hp/ben888", 200);
    Soon([] { return BossHealth::Of(1)->Dead(); });
    EXPECT_FALSE(King().Need("shadow").Active()) << "his death ends whatever he was doing";
    EXPECT_EQ(King().Tag(), "DeadSpider");
}
