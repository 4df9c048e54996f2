#include "coop/framework/ready_check.h"

#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_results.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/coop/room_fixture.h"

namespace {

class ReadyCheckTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Puntos.account.nettime = 3'900'000'000'000;  // a game that doesn't know the server's time counts as offline
        Puntos.raid.pherobdaily = 4;
        Puntos.stock.leafammount = 600;
        Puntos.stock.seedammount = 400;  // fewer than the price: some were used up since she entered
        Puntos.stock.gems = 130;
        Puntos.coop.boostaccgems = 125;
        Puntos.coop.tkhp = Puntos.coop.tqhp = 300;
    }
    static bool Shown(const char* name) { return Stage::Find(name) != nullptr; }
    static bool DoorOpen() { return Shown("doornext") && !Shown("blockdoor"); }
    static const RoomMate* Mate(const char* id) { return RoomMates::The()->Find(id); }
    static bool IsReady(const char* id) { return Mate(id) && Mate(id)->ready; }
    static std::string Clock() { return Stage::FindAlsoInactive("timeleft")->Get<Label>()->Text(); }
    static void PressReady() { Stage::Find("rdybt")->Get<Button>()->Press(); }
    static void FollowBen() {
        Come("ben888", true);
        Put("/Lead", "ben888");
        Put("/Open", 1);
        OpenRoom(1, false);
        Soon(AmIn);
    }
    static void KeepTheOthersWaiting() {
        Come("eve555", true);
        FollowBen();
        Soon([] { return Shown("idletx"); });
    }
    static std::string SecondsLeft() { return Stage::Find("idletx")->Get<Label>()->Text(); }
    static void WaitForEveOnly() {
        OpenRoom();
        Soon(AmIn);
        PressReady();
        Come("ben888", true);
        Come("eve555");
        Soon([] { return IsReady("ben888") && Mate("eve555"); });
    }
};

}  // namespace

TEST_F(ReadyCheckTest, TheDoorOpensWhenAllWhoAreHereAreReady) {
    OpenRoom();
    Soon(AmIn);
    EXPECT_FALSE(DoorOpen());
    PressReady();
    EXPECT_TRUE(DoorOpen()) << "alone";
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/rdy").Whole() == 1; });

    Come("ben888");
    Come("eve555", true);
    Soon([] { return Mate("ben888") && IsReady("eve555"); });
    EXPECT_FALSE(DoorOpen());
    Put("/Dyn/ben888/rdy", 1);
    Soon(DoorOpen);
    Put("/Dyn/ben888", *Data::FromJson(R"({"Pos":"6_50_0","rdy":0})"));
    Soon([] { return Mate("ben888")->ant->owner.Position() == Vec2(6, 50); });
    EXPECT_TRUE(DoorOpen()) << "nobody can take it back";
    Come("fay444");
    Soon([] { return !DoorOpen(); });
    Go("fay444");
    Soon(DoorOpen);
}

TEST_F(ReadyCheckTest, TheFrogWaitsForEight) {
    OpenRoom(3);
    Soon(AmIn);
    PressReady();
    EXPECT_FALSE(DoorOpen());
}

TEST_F(ReadyCheckTest, APlayerWhoKeepsTheOthersWaitingGoesHome) {
    KeepTheOthersWaiting();
    EXPECT_EQ(SecondsLeft(), "30");
    Run(10);
    Come("fay444");  // she isn't ready either
    Run(18);
    EXPECT_TRUE(AmIn());
    Run(3);
    EXPECT_FALSE(AmIn());
    Soon([] { return Stage::Scene() == "Scene01"; });
}

TEST_F(ReadyCheckTest, TheLeaderDropsLatePlayersWhoseOwnGameDoesNot) {
    WaitForEveOnly();
    Run(30);
    EXPECT_TRUE(Mate("eve555"));
    Run(6);
    Soon([] { return !Mate("eve555"); });
    EXPECT_TRUE(Mate("ben888"));
    Soon(DoorOpen);
}

TEST_F(ReadyCheckTest, OfTwoPlayersNobodyIsSentAway) {
    for (const bool leads : {true, false}) {
        SCOPED_TRACE(leads);
        Put("", {});
        leads ? WaitForEveOnly() : KeepTheOthersWaiting();
        Run(20);
        Go(leads ? "ben888" : "eve555");
        Soon([] { return RoomMates::The()->Players() == 2; });
        EXPECT_FALSE(Shown("idletx"));
        Run(20);
        ASSERT_TRUE(AmIn());
        EXPECT_EQ(RoomMates::The()->Players(), 2);
    }
}

TEST_F(ReadyCheckTest, APlayerWhoComesBackGetsANewCountdown) {
    WaitForEveOnly();
    Run(25);
    Go("eve555");
    Soon([] { return !Mate("eve555"); });
    Come("eve555");
    Soon([] { return Mate("eve555"); });
    Run(15);
    EXPECT_TRUE(Mate("eve555"));
}

TEST_F(ReadyCheckTest, TheLeaderBeginsForAllAndPays) {
    OpenRoom();
    Soon(AmIn);
    Come("ben888", true);
    Soon([] { return IsReady("ben888"); });
    PressReady();
    ReadyCheck::The()->EnterTerKingNew();
    ReadyCheck::The()->EnterTerKingNew();
    EXPECT_FALSE(FightCourse::The()->Fights()) << "before the server has answered";
    Soon([] { return FightCourse::The()->Fights(); });
    EXPECT_EQ(Clock(), "Time left: 10:00");
    EXPECT_EQ(Puntos.raid.pherobdaily, 1);
    EXPECT_EQ(Puntos.stock.leafammount, 100);
    EXPECT_EQ(Puntos.stock.seedammount, 0);
    Soon([] { return Room("/King/hp/" + Puntos.account.fbid).Whole() == -1; });
    EXPECT_EQ(Room("/King/tothp").Text(), "200_200");
    EXPECT_EQ(Room("/Open").Whole(), 0);
    EXPECT_FALSE(Services::Look("bdclist", "Rooms/A1B2C3").Exists());

    EXPECT_EQ(Puntos.stock.gems, 130);
    Run(5.1);
    EXPECT_EQ(Puntos.stock.gems, 5);
    EXPECT_EQ(Puntos.coop.boostaccgems, 0);
    EXPECT_EQ(Puntos.statistics.gemspent, 125);
}

TEST_F(ReadyCheckTest, WhoComesWhileTheLeaderGoesThroughTheDoorPaysOnlyOnceReady) {
    for (const int room : {3, 1}) {
        SCOPED_TRACE(room);
        Puntos.coop.cooproom = room;
        const bool needsAnother = room == 3;
        OpenRoom(room);
        if (needsAnother) SharedRoom::The()->lobbylimit = 2;
        Soon(AmIn);
        if (!needsAnother) Come("ben888");
        Soon([&] { return RoomMates::The()->Players() == (needsAnother ? 1 : 2); });
        ReadyCheck::The()->EnterTerKingNew();
        Run(0.5);
        Soon([&] { return Room("/Open").Whole() == needsAnother; });
        if (needsAnother) Come("ben888");
        Soon([] { return Mate("ben888"); });
        Run(7);
        EXPECT_FALSE(FightCourse::The()->Fights());
        Put("/Dyn/ben888/rdy", 1);
        Soon([] { return FightCourse::The()->Fights(); });
        EXPECT_EQ(Room("/Open").Whole(), 0);
    }
}

TEST_F(ReadyCheckTest, TheLeaderIsNotStuckBehindTheDoorIfALateFriendNeverGetsReady) {
    OpenRoom();
    Soon(AmIn);
    Come("ben888");
    Soon([] { return RoomMates::The()->Players() == 2; });
    ReadyCheck::The()->EnterTerKingNew();
    Run(16);
    Soon([] { return !Mate("ben888"); });
    Soon([] { return FightCourse::The()->Fights(); });
}

TEST_F(ReadyCheckTest, WhoComesWhileTheLeaderGoesThroughTheDoorSeesHowLittleTimeIsLeft) {
    for (const bool eveIsThere : {false, true}) {
        SCOPED_TRACE(eveIsThere);
        Put("", {});
        eveIsThere ? KeepTheOthersWaiting() : FollowBen();
        Soon([] { return IsReady("ben888"); });
        EXPECT_EQ(Shown("idletx"), eveIsThere);
        Put("/Dyn/ben888/Pos", "-13_-6.8_0");  // in the king's hall
        Soon([] { return Shown("idletx") && SecondsLeft() == "10"; });
        Run(10.1);
        EXPECT_FALSE(AmIn());
    }
}

TEST_F(ReadyCheckTest, AFollowerBeginsAlsoWhenBlowsHaveFallen) {
    FollowBen();
    PressReady();
    ReadyCheck::The()->EnterTerKingNew();
    Run(0.2);
    EXPECT_FALSE(FightCourse::The()->Fights());
    Put("/King", *Data::FromJson(R"({"tothp":"150_250","hp":{"ben888":12}})"));
    Soon([] { return FightCourse::The()->Fights() && Puntos.coop.tkhpfinal == 150; });
    EXPECT_EQ(Puntos.coop.tqhpfinal, 250);
    EXPECT_TRUE(DoorOpen());
    EXPECT_FALSE(Shown("rdybt"));
    Soon([] { return Puntos.raid.pherobdaily == 1; });
}

TEST_F(ReadyCheckTest, ALeaderWhoEndsTheFightAtOnceCostsHisFriendsNothing) {
    constexpr const char *givesUp = "zx81cpm2-1", *timeIsUp = "zx81cpm2-2", *opensItAnew = "";
    constexpr struct {
        const char* how;
        int after;  // seconds
        bool ready, pays;
    } cases[] = {{givesUp, 20, false, false}, {givesUp, 0, true, false},      {givesUp, 20, true, false},
                 {timeIsUp, 20, true, false}, {opensItAnew, 20, true, false}, {givesUp, 100, true, true}};
    Puntos.chambers[Chamber::Leaf].level = Puntos.chambers[Chamber::Seed].level = 6;
    for (const auto& [how, after, ready, pays] : cases) {
        SCOPED_TRACE(testing::Message() << '"' << how << "\" after " << after << " s, ready: " << ready);
        Puntos.raid.pherobdaily = 4;
        Puntos.stock.leafammount = 600;
        Puntos.stock.gems = 130;
        Puntos.coop.boostaccgems = 125;
        Puntos.statistics.gemspent = 0;
        FollowBen();
        if (ready) PressReady();
        Put("/King", *Data::FromJson(R"({"tothp":"150_250","hp":{"ben888":-1}})"));
        Soon([] { return FightCourse::The()->Fights(); });
        if (ready && after) Soon([] { return Puntos.raid.pherobdaily == 1; });
        Run(after);
        if (how == opensItAnew) {
            Put("", {});
            Come("ben888", true);
        } else {
            Put("/chat", how);
        }
        Soon([] { return !AmIn(); });
        Run(6);
        EXPECT_EQ(Puntos.raid.pherobdaily, pays ? 1 : 4);
        EXPECT_EQ(Puntos.stock.leafammount, pays ? 100 : 600);
        EXPECT_EQ(Puntos.stock.gems, pays ? 5 : 130);
        EXPECT_EQ(Puntos.statistics.gemspent, pays ? 125 : 0);
        Put("", {});
    }
}

TEST_F(ReadyCheckTest, TheClockEndsTheRun) {
    Puntos.coop.dungsegs = 40;
    OpenRoom();
    Soon(AmIn);
    ReadyCheck::The()->EnterTerKingNew();
    Soon([] { return FightCourse::The()->Fights(); });
    Run(30);
    EXPECT_TRUE(AmIn());
    EXPECT_EQ(Clock().substr(0, 14), "Time left: 0:1");
    Run(10.5);
    Soon([] { return Room("/chat").Text() == "zx81cpm2-2" || !Room("/chat").Exists(); });
}
