#include <gmock/gmock.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_soldier.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/fight_sync.h"
#include "coop/framework/squads.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "tests/coop/room_fixture.h"

namespace {

/// Ben leads. `Begin` starts the fight, against two termites of 200 hit points each.
class RoomFightTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Come("ben888", true);
        Put("/Lead", "ben888");
        Put("/Open", 1);
        Put("/Stat/ben888/sol", 3);
        OpenRoom(1, false);
        Soon(AmIn);
        Soon([] { return Ben() && Ben()->squad.size() == 3; });
    }
    static void Begin() {
        Put("/King/tothp", "200_200");
        Put("/King/hp/ben888", -1);
        Soon([] { return BossHealth::Of(1)->Full() == 200; });
    }
    static RoomMate* Ben() { return RoomMates::The()->Find("ben888"); }
    static std::string Share(const Object& row) { return row.Need<Label>("dmgbar/dmg").Text(); }
    static std::string OwnShare() { return Share(*RoomMates::The()->owner.Get<List>()->Entries().front()); }
    static std::string Own(const std::string& key) { return Room(key + Puntos.account.fbid).Json(); }
};

}  // namespace

TEST_F(RoomFightTest, ABossLosesWhatAllHaveDealt) {
    Begin();
    BossHealth& king = *BossHealth::Of(1);
    for (const int bite : {2, 1, 1}) king.Strike(bite);
    EXPECT_EQ(king.Left(), 200);
    Run(0.1);
    EXPECT_EQ(Own("/King/hp/"), "null") << "single bites are not worth a report";
    for (int i = 0; i < 116; ++i) king.Strike(1);
    Soon([] { return Own("/King/hp/") == "120"; });
    EXPECT_EQ(OwnShare(), "30%");
    FightSync::The()->SendKingHp(60);
    Put("/King/hp/ben888", 53);
    Soon([&] { return king.Left() == 27; });
    EXPECT_EQ(Own("/King/hp/"), "120") << "a total never shrinks";
    EXPECT_EQ(Share(*Ben()->row), "13.25%");

    Put("/King/hp/ben888", 10);
    Run(0.2);
    EXPECT_EQ(king.Left(), 27) << "hit points never rise";
    Put("/King/hp/ben888", 80);
    Soon([&] { return king.Dead(); });
    EXPECT_TRUE(Stage::Find("doornextQ"));

    Put("/Queen/hp/ben888", -1);
    Soon([] { return BossHealth::Of(2)->owner.InScene(); });
    EXPECT_EQ(Share(*Ben()->row), "20%");
    Put("/Queen/hp/ben888", 120);
    Soon([] { return BossHealth::Of(2)->Left() == 80; });
    EXPECT_EQ(Share(*Ben()->row), "50%") << "both bosses count";
    Put("/King/hp/ben888", 84);
    Soon([] { return Share(*Ben()->row) == "51%"; });
}

TEST_F(RoomFightTest, ThePlayerTellsTheOthersUntilTheRunIsOver) {
    Begin();
    const auto told = [] { return Room("/Dyn/" + Puntos.account.fbid + "/Pos").Text(); };
    const std::string shot = "1_2_5_" + std::to_string(FightCourse::The()->SecondsLeft());
    RoomLink::The()->Tell(RoomRecord::place, {{1, 2}, AntReport::Spits});
    Soon([&] { return told() == shot; });
    SharedRoom::The()->FallSilent();
    RoomLink::The()->Tell(RoomRecord::place, {{3, 4}});
    Run(0.2);
    EXPECT_EQ(told(), shot);
}

TEST_F(RoomFightTest, CopiesDoAsTheirPlayerReports) {
    Begin();
    const auto copy = [](int index) { return Ben()->squad[index]->Get<CoopSoldier>(); };
    Put("/Dyn/ben888/sol", "011-101-211-1911");  // he never had a twentieth
    Soon([&] { return !copy(1)->Lives(); });
    EXPECT_EQ(Ben()->soldiers, 2);
    EXPECT_EQ(Ben()->row->Need<Label>("solds/amount").Text(), "2");
    const auto together = [] { return Stage::Find("scripter")->Need<Label>("total/amount").Text(); };
    Soon([&] { return together() == "7"; });
    const Vec2 king = BossHealth::Of(1)->owner.Position();
    Ben()->ant->owner.SetPosition(king + Vec2{0, 8});
    Soon([&] { return Distance(copy(0)->owner.Position(), king) < 4; });

    Put("/Dyn/ben888/sol", "010-110-210");
    Soon([&] { return copy(1)->Lives(); });
    EXPECT_EQ(Ben()->soldiers, 3);
    Go("ben888");
    Soon([&] { return together() == "5"; });
}

TEST_F(RoomFightTest, TheSquadReportsWhichSoldiersAreAlive) {
    EXPECT_EQ(Squads::The()->Own(), 5);
    EXPECT_EQ(Room("/Dyn/" + Puntos.account.fbid + "/sol").Text(), "010-110-210-310-410");
    Begin();
    RoomLink::The()->SoldiersAtk(2);
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/sol").Text() == "012-112-212-312-412"; });
    Fighter::Of(*Stage::FirstWithTag("BlackSoldier"))->GettingHit();
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/sol").Text() == "000-110-210-310-410"; });
    EXPECT_EQ(Room("/Stat/" + Puntos.account.fbid + "/sol").Whole(), 4);
    Squads::The()->Revive();
    Soon([] { return Room("/Stat/" + Puntos.account.fbid + "/sol").Whole() == 5; });
    EXPECT_EQ(Stage::CountTag("BlackSoldier"), 5);
}
