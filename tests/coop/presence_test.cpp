#include "coop/framework/ready_check.h"
#include "coop/framework/room_results.h"
#include "server/room_forms.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/coop/room_fixture.h"

/// Here the world's clock runs as fast as the game's.
class PresenceTest : public RoomTest {
protected:
    void SetUp() override {
        Services::FollowGameClock(1'700'000'000'000);
        RoomTest::SetUp();
    }
    static void Pass(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            Stage::RunFrame(1.0 / 60);
            Services::WaitForAnswers();
        }
    }
    static void Beat(const std::string& id) {
        Put("/Online/" + id + '-' + id + "-00FF00-0", Data::ServerTime());
        Put("/Online/Time", Data::ServerTime());
    }
    static bool IsThere(const std::string& id) { return RoomMates::The()->Find(id); }
    static void FollowBen() {
        Put("/Lead", "ben888");
        Put("/Open", 1);
        Come("ben888");
        OpenRoom(1, false);
        Soon(AmIn);
        Soon([] { return IsThere("ben888"); });
    }
};

TEST_F(PresenceTest, TheLeaderDropsWhoIsSilent) {
    OpenRoom();
    Soon(AmIn);
    Come("ben888");
    Come("eve555");
    Soon([] { return IsThere("ben888") && IsThere("eve555"); });
    Pass(30);
    Beat("eve555");
    Pass(11);
    EXPECT_TRUE(IsThere("ben888"));
    Pass(17);
    EXPECT_FALSE(IsThere("ben888"));
    EXPECT_TRUE(IsThere("eve555"));
    EXPECT_EQ(Room("/chat").Text(), "zx81cpm3-3-ben888");
    EXPECT_FALSE(Room("/Stat/ben888").Exists());
    EXPECT_FALSE(Room("/Dyn/ben888").Exists());
}

TEST_F(PresenceTest, MoreThanHalfMustMissALeader) {
    const auto open = [](bool eveIsThere) {
        Put("", {});
        if (eveIsThere) Come("eve555");
        FollowBen();
        Pass(61);
        EXPECT_EQ(Room("/Dyn/" + Puntos.account.fbid + "/leadafk").Whole(), 1);
        EXPECT_FALSE(RoomResults::The()->Shown());
    };
    open(false);
    open(true);
    Put("/Dyn/eve555/leadafk", 1);
    Soon([] { return RoomResults::The()->Shown(); });
}

TEST_F(PresenceTest, WhoIsLeftWithALostLeaderTakesTheRoomAlong) {
    FollowBen();
    Services::Put("bdclist", "Rooms/A1B2C3", "2-1-4007000000");
    Pass(61);
    CoopRoom::The()->Return();
    Pass(3);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    EXPECT_FALSE(Room("").Exists());
    EXPECT_FALSE(Services::Look("bdclist", "Rooms/A1B2C3").Exists());
}

TEST_F(PresenceTest, WhoIsSlowToMissALeaderIsToldAsWell) {
    FollowBen();
    Put("", {});  // by those who were quicker
    Pass(16);
    EXPECT_TRUE(RoomResults::The()->Shown());
}

TEST_F(PresenceTest, WhoWasDroppedMeanwhileGoesHomeWithoutATrace) {
    FollowBen();
    Services::SetOffline(true);
    Pass(20);
    Put("/Online/" + Puntos.account.fbid + "-Anna-" + Puntos.coop.coopcolor + "-0", {});
    Put("/Stat/" + Puntos.account.fbid, {});
    Put("/Dyn/" + Puntos.account.fbid, {});
    Services::SetOffline(false);
    Pass(20);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    EXPECT_EQ(Room("/Online").Children().size(), 1u);
    EXPECT_EQ(Room("/Dyn").Children().size(), 1u);
    EXPECT_EQ(Room("/chat").Text(), "zx81cpm3-1-Anna");
}
