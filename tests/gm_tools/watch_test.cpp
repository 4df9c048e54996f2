#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/onlooker.h"
#include "gm_tools/test_coop3_manager.h"
#include "platform/widgets/button.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/coop/room_fixture.h"

/// Ben and Eve fight the great frog, and a game master comes to see them.
class WatchTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Puntos.coop.cooproom = 3;
        Services::Put("us1", "GameMasters/" + Puntos.account.fbid, 1);
        Come("ben888", true);
        Put("/Lead", "ben888");
        Put("/Open", 0);
        Come("eve555", true);
        Put("/Online/Time", Data::ServerTime());
    }
    void TearDown() override {
        Services::Put("us1", "GameMasters/" + Puntos.account.fbid, {});
        RoomTest::TearDown();
    }
    static void Fight() {
        Put("/King", *Data::FromJson(R"({"hp":{"ben888":10000,"eve555":2000},"atk":"3_90_500","shnolead":"345_500"})"));
    }
    static void Join(std::string_view code) {
        const Object& panel = *Stage::FindAlsoInactive("enterpanel");
        panel.Need<TextField>("lentrada").SetText(code);
        panel.Need<Button>("join").Press();
    }
    static bool Watches() { return TestCoop3Manager::The()->IsIn(); }
    static const std::string& Ending() { return Stage::Find("resulttx")->Get<Label>()->Text(); }
};

TEST_F(WatchTest, AWatcherWhoComesInMidFightSeesTheFrogAsItIs) {
    Fight();
    Stage::OpenScene("TestCoop3");
    Run(0.1);
    Join("a1b2c3");
    Soon([] { return RoomMates::The()->Players() == 2; });
    Soon([] { return FightCourse::The()->Fights() && FrogBoss::The()->health->Left() == 28000; });
    Soon([] { return FrogBoss::The()->owner.Position() == Vec2(5, -24); });
    EXPECT_EQ(Puntos.coop.frogshieldhp, 345);
    EXPECT_NEAR(FightCourse::The()->SecondsLeft(), 500, 2);
    EXPECT_EQ(RoomMates::The()->Find("ben888")->row->Need<Label>("dmgbar/dmg").Text(), "25%");
    EXPECT_TRUE(Onlooker::The()->Follows()) << "the leader";
    Run(3);
    const Object& chat = *Stage::FindAlsoInactive("roompanel");
    chat.Need<TextField>("entrada").SetText("<b>Who said shit?");
    chat.Need<Button>("sendbt").pressed();
    Soon([] { return Room("/chat").Text() == "<b><color=#FFCA4C>Varnholt[GM]: bWho said shit?</color></b>"; });
    FrogBoss::The()->Reach(FrogBoss::Progress::Mortal);
    EXPECT_TRUE(FightCourse::The()->ClockRuns());
    Put("/King/hp/ben888", 40000);
    Soon([] { return !FightCourse::The()->ClockRuns(); });
    Put("/chat", "zx81cpm2-4");
    Soon([] { return !Watches(); });
    EXPECT_EQ(Ending(), "The frog has been defeated!");
    EXPECT_EQ(Room("/Online").Children().size(), 3u) << "the game master leaves no trace";
}

TEST_F(WatchTest, OnlyGameMastersFindARoom) {
    Stage::OpenScene("TestCoop3");
    Run(0.1);
    Join("A1B2C4");
    EXPECT_EQ(Told(), "Invalid lobby");
    Join("../us1");
    EXPECT_EQ(Told(), "Invalid code");
    Services::Put("us1", "GameMasters/" + Puntos.account.fbid, {});
    Join("A1B2C3");
    EXPECT_EQ(Told(), "Invalid lobby");
    EXPECT_TRUE(Stage::Find("enterpanel"));
    EXPECT_FALSE(Watches());
}

TEST_F(WatchTest, ALostLeaderIsToldAtOnce) {
    const int64_t now = Room("/Online/Time").Whole().value();
    Put("/Online/ben888-ben888-00FF00-0", now - 41'000);
    Stage::OpenScene("TestCoop3");
    Run(0.1);
    Join("A1B2C3");
    Soon([] { return Stage::Find("resultpanel") != nullptr; });
    EXPECT_EQ(Ending(), "The leader disconnected");
}

TEST_F(WatchTest, AGameMasterReadsAShorterTextWhenTheFightFails) {
    Fight();
    Stage::OpenScene("TestCoop3");
    Run(0.1);
    Join("A1B2C3");
    Soon([] { return FightCourse::The()->Fights(); });
    Put("/chat", "zx81cpm2-5");
    Soon([] { return Stage::Find("resultpanel") != nullptr; });
    EXPECT_EQ(Ending(), "Failed");
}
