#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/coop_soldier.h"
#include "coop/framework/room_results.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/feasts.h"
#include "tests/coop/room_fixture.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/landmarks.h"

namespace {

constexpr int spits = 1, pinches = 2, stomps = 3, sweeps = 4, charges = 5;

/// A crab of 200 hit points, in its own room.
class CrabTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Puntos.coop.crabhp = 300;
        Puntos.colony.antsoldierpop = 20;
    }
    void TearDown() override {
        Services::Put("bdcf", "Rooms2", {});
        Services::Put("bdxc", "Rooms2", {});
        Puntos.events.xcrabcoop = false;
        Puntos.events.evento = 0;
        RoomTest::TearDown();
    }
    static void Tell(const std::string& key, Data value) {
        Services::Put("bdcf", "Rooms2/A1B2C3" + key, std::move(value));
    }
    static void Begin() {
        OpenRoom(2);
        Soon(AmIn);
        RoomLink::The()->EnterTerKingNew();
        Soon([] { return Crab().InScene(); });
        Stage::FirstWithTag("Player")->SetPosition(Landmark("roomspawnpoint"));
    }
    static BossHealth& Health() { return *BossHealth::Of(1); }
    static Object& Crab() { return Health().owner; }
    static CoopBoss& Boss() { return *Crab().Get<CoopBoss>(); }
};

/// From the crab's middle: how far, and how many degrees to its left.
struct Spot {
    float far, left;
    Vec2 Place() const { return Way("wps")[4] + Turned({far, 0}, 180 + left); }
};

}  // namespace

TEST_F(CrabTest, AntsOnTheMarkDieAndThoseThatLeaveItLive) {
    const struct {
        int attack, variant;
        Spot marked, safe;
    } cases[] = {
        {spits, -90, {7, 0}, {7, 25}},       {spits, -130, {7, -40}, {7, -15}}, {pinches, 0, {3.6f, 45}, {4, 180}},
        {pinches, 1, {3.6f, -20}, {4, 180}}, {pinches, 2, {3, -80}, {4, 180}},  {stomps, -10, {2.6f, 180}, {4.4f, 180}},
        {stomps, -10, {8, 0}, {8, 20}},      {stomps, 29, {6, 39}, {6, 10}},    {sweeps, 0, {8, -40}, {8, 30}},
        {sweeps, 1, {5, 50}, {5, -30}},      {charges, 8, {5, 37}, {5, -30}},
    };
    Begin();
    const auto squad = Stage::WithTag("BlackSoldier");
    ASSERT_GE(squad.size(), 2u);
    const Ref<Fighter> stays = Fighter::Of(*squad[0]), leaves = Fighter::Of(*squad[1]);
    for (const auto& row : cases) {
        SCOPED_TRACE(std::to_string(row.attack) + " " + std::to_string(row.variant));
        for (const auto& soldier : {stays, leaves}) {
            if (soldier->dead) soldier->owner.Get<CoopSoldier>()->Revive();
        }
        Crab().SetPosition(Spot{}.Place());
        Crab().SetTurn(180);
        Boss().GetPos(4);
        ASSERT_TRUE(Boss().Attack(row.attack, row.variant));
        Vec2 way = row.marked.Place();
        double diedAfter = 0;
        for (int frame = 0; frame < 9 * 60; ++frame) {
            stays->owner.SetPosition(row.marked.Place());
            way = StepToward(way, row.safe.Place(), 4.0f / 60);
            leaves->owner.SetPosition(way);
            Stage::RunFrame(1.0 / 60);
            if (stays->dead && diedAfter == 0) diedAfter = frame / 60.0;
        }
        EXPECT_GT(diedAfter, 2.9);
        EXPECT_FALSE(leaves->dead);
    }
}

TEST_F(CrabTest, NothingComesOutOfItWhileItRests) {
    constexpr double warnsAndLasts = 7, fliesOn = 0.75, rests = 2;
    Begin();
    const Ref<Fighter> soldier = Fighter::Of(*Stage::WithTag("BlackSoldier").at(0));
    const auto wait = [&](Spot where, double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            soldier->owner.SetPosition(where.Place());
            Stage::RunFrame(1.0 / 60);
        }
    };
    const std::pair<int, int> blows[] = {{spits, -90}, {stomps, -10}, {sweeps, 0}};
    for (const auto& [attack, ahead] : blows) {
        Crab().SetPosition(Spot{}.Place());
        Crab().SetTurn(180);
        Boss().GetPos(4);
        ASSERT_TRUE(Boss().Attack(attack, ahead));
        wait({5, 180}, warnsAndLasts + fliesOn);
        wait({5, 0}, rests - fliesOn - 0.1);
        EXPECT_FALSE(soldier->dead) << attack;
        wait({5, 180}, 0.2);
    }
}

TEST_F(CrabTest, FightsHarderFromHalfOfItsHitPointsOn) {
    Begin();
    const auto draw = [] {
        std::set<int> attacks;
        for (int i = 0; i < 300; ++i) {
            const auto [attack, variant] = Boss().Choose();
            attacks.insert(attack);
            if (attack == stomps && Health().Left() > 100) EXPECT_EQ(variant, -10);
            if (attack == charges) EXPECT_NE(variant, 4) << "it stands there";
        }
        return attacks;
    };
    Boss().GetPos(4);
    Health().GetHP(99);
    EXPECT_EQ(draw(), (std::set{spits, pinches, stomps}));
    Health().GetHP(100);
    EXPECT_EQ(draw(), (std::set{stomps, sweeps, charges}));
}

TEST_F(CrabTest, ReportsTheWaypointOfEachCharge) {
    Begin();
    for (const int waypoint : {5, 4}) {
        Boss().Attack(charges, waypoint);
        Soon([&] { return Services::Look("bdcf", "Rooms2/A1B2C3/King/pos").Whole() == waypoint; });
    }
}

TEST_F(CrabTest, IsWonAlsoWhenItFallsAtOnce) {
    Begin();
    Health().GetHP(200);
    EXPECT_EQ(Crab().Tag(), "DeadMantis");
    Run(3.2);
    EXPECT_TRUE(RoomResults::The()->Shown());
    EXPECT_EQ(Puntos.coop.crabtries, 1);
}

TEST_F(CrabTest, IsStrongerAndFasterAtChristmasAndPaysTheFeast) {
    Puntos.events.xcrabcoop = true;
    Puntos.events.evento = Feast::christmas;
    Begin();
    EXPECT_EQ(Health().Full(), 300);
    EXPECT_FLOAT_EQ(Crab().Get<Body>()->speed, 6);
    EXPECT_TRUE(Stage::Find("tilesnow"));
    EXPECT_EQ(Crab().Need<Label>("HpCanvas/hptext").Text(), "Christmas crab");
    Health().GetHP(300);
    Run(3.2);
    EXPECT_EQ(Puntos.events.xcrabbar, 1);
    EXPECT_EQ(Puntos.coop.crabtries, 0);
    EXPECT_TRUE(Stage::Find("xrewobj"));
}

TEST_F(CrabTest, WalksWhereTheLeadersDoes) {
    Tell("/Online/ben888-Ben-00FF00-0", Data::ServerTime());
    Tell("/Lead", "ben888");
    Tell("/Open", 1);
    Tell("/Stat/ben888/qc", 1);
    Tell("/Dyn/ben888", *Data::FromJson(R"({"Pos":"3_50_0","rdy":1})"));
    OpenRoom(2, false);
    Soon(AmIn);
    Tell("/King/tothp", 200);
    Tell("/King/hp/ben888", -1);
    Soon([] { return Crab().InScene(); });
    EXPECT_EQ(Health().Full(), 200);
    for (const Data& nowhere : {Data(77), Data("3_4"), Data(-1)}) Tell("/King/pos", nowhere);
    Run(1);
    EXPECT_EQ(Crab().Position(), Way("wps")[4]);
    Tell("/King/pos", 3);
    Soon([] { return Crab().Position() == Way("wps")[3]; });
    Run(1.9);
    EXPECT_NEAR(TurnBetween(Crab().Turn(), TurnOf(Landmark("roomcenter") - Crab().Position())), 0, 3);
}
