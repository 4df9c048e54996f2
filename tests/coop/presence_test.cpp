#include "coop/fighters/boss_health.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_results.h"
#include "persistence/online.h"
#include "server/room_forms.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/raid.h"
#include "tests/coop/room_fixture.h"

class PresenceTest : public TimedRoomTest {
protected:
    static void Beat(const std::string& id) {
        Put("/Online/" + id + '-' + id + "-00FF00-0", Data::ServerTime());
        Put("/Online/Time", Data::ServerTime());
    }
    /// As Ben's game does with a player who is silent.
    static void DropMe() {
        Put("/Online/" + Puntos.account.fbid + "-Anna-" + Puntos.coop.coopcolor + "-0", {});
        Put("/Stat/" + Puntos.account.fbid, {});
        Put("/Dyn/" + Puntos.account.fbid, {});
    }
    /// In a new room, which the player or Ben leads.
    static void MeetBen(bool leads) {
        Put("", {});
        if (!leads) return FollowBen();
        OpenRoom();
        Soon(AmIn);
        Come("ben888");
        Soon([] { return IsThere("ben888"); });
    }
};

TEST_F(PresenceTest, TheLeaderDropsSilentPlayers) {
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

TEST_F(PresenceTest, ALeaderWhoIsNotHeardIsMissed) {
    const auto shown = [] { return RoomResults::The()->Shown(); };
    enum Eve { IsNotThere, IsSilentToo, IsThere };
    const struct {
        const char* why;
        Eve eve;
        bool leftForAnother;
    } cases[] = {{"one friend decides alone", IsNotThere, false},
                 {"also when the leader has gone to another room", IsNotThere, true},
                 {"and when the other friend's game has died with the leader's", IsSilentToo, false},
                 {"of two friends both must miss him", IsThere, false}};
    for (const auto& [why, eve, leftForAnother] : cases) {
        SCOPED_TRACE(why);
        Put("", {});
        Beat("ben888");
        if (eve != IsNotThere) Come("eve555");
        FollowBen();
        if (leftForAnother) Go("ben888");
        for (int second = 0; second < 60; second += 10) {
            EXPECT_FALSE(second <= 40 && shown());
            if (eve == IsThere) Beat("eve555");
            Pass(10);
        }
        EXPECT_EQ(shown(), eve != IsThere);
        if (eve == IsThere) Put("/Dyn/eve555/leadafk", 1);
        Soon(shown);
    }
}

TEST_F(PresenceTest, TheLastFriendOfALostLeaderMayFinishAHalfBeatenBoss) {
    for (const int dealt : {99, 100}) {
        SCOPED_TRACE(dealt);
        Put("", {});
        FollowBen();
        Put("/King/tothp", "200_200");
        Put("/King/hp/ben888", 200);
        Put("/Queen/hp/ben888", dealt);
        Pass(61);
        ASSERT_EQ(RoomResults::The()->Shown(), dealt < 100);
    }
    Pass(60);
    BossHealth::Last().GettingHit(100);
    Pass(11);
    EXPECT_TRUE(RoomResults::The()->Shown());
    EXPECT_TRUE(RoomResults::The()->IsWon());
}

TEST_F(PresenceTest, ALeaderWhoIsHeardIsNotVotedAway) {
    for (const char* id : {"eve555", "max666", "dora44"}) Come(id);
    FollowBen();
    for (const char* id : {"eve555", "max666", "dora44"}) Put("/Dyn/" + std::string(id) + "/leadafk", 1);
    for (int beat = 0; beat < 5; ++beat) {
        Beat("ben888");
        Pass(5);
    }
    EXPECT_FALSE(RoomResults::The()->Shown());
}

TEST_F(PresenceTest, WhenTheClockJumpsNobodyHasBeenSilent) {
    for (const bool leads : {true, false}) {
        MeetBen(leads);
        for (int beat = 0; beat < 12; ++beat) {
            if (beat == 4) Services::SkipTime(50);
            Beat("ben888");
            Pass(5);
        }
        EXPECT_TRUE(IsThere("ben888"));
        EXPECT_FALSE(RoomResults::The()->Shown());
    }
}

TEST_F(PresenceTest, AfterAnOutageForAllTheFirstOneWhoIsBackWaitsForTheOthers) {
    for (const bool leads : {true, false}) {
        MeetBen(leads);
        Beat("ben888");
        Pass(20);
        Services::SetOffline(true);
        Pass(60);
        Services::SetOffline(false);
        Pass(5);
        for (int beat = 0; beat < 6; ++beat) {
            Beat("ben888");
            Pass(5);
        }
        EXPECT_TRUE(IsThere("ben888"));
        EXPECT_FALSE(RoomResults::The()->Shown());
    }
}

TEST_F(PresenceTest, TheLastPlayerOfALostLeaderRemovesTheRoom) {
    FollowBen();
    Services::Put("bdclist", "Rooms/A1B2C3", "2-1-4007000000");
    Pass(61);
    RoomResults::The()->ContinueBT();
    Pass(6);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    EXPECT_FALSE(Room("").Exists());
    EXPECT_FALSE(Services::Look("bdclist", "Rooms/A1B2C3").Exists());
}

TEST_F(PresenceTest, ASlowPlayerLearnsOfALostLeaderToo) {
    FollowBen();
    Put("", {});  // as other players do who miss the leader first
    Pass(16);
    EXPECT_TRUE(RoomResults::The()->Shown());
}

TEST_F(PresenceTest, APlayerDroppedWhileOfflineGoesHomeWithoutATrace) {
    Puntos.raid.pherobdaily = 3;
    FollowBen();
    Services::SetOffline(true);
    Pass(20);
    DropMe();
    Put("/King/hp/ben888", -1);  // the others have begun the fight
    Services::SetOffline(false);
    Soon([] { return Stage::Scene() == "Scene01"; });
    EXPECT_EQ(Told(), "Connection error");
    EXPECT_EQ(Puntos.raid.pherobdaily, 3);
    EXPECT_EQ(Room("/Online").Children().size(), 1u);
    EXPECT_EQ(Room("/Dyn").Children().size(), 1u);
    EXPECT_EQ(Room("/chat").Text(), "zx81cpm3-1-Anna");
}

TEST_F(PresenceTest, WhoWasOfflineFromBeginningToEndNeitherPaysNorWins) {
    enum End { Won, Lost, WonByOthers };
    for (const End end : {Won, Lost, WonByOthers}) {
        SCOPED_TRACE(end);
        Put("", {});
        Puntos.raid.pherobdaily = 3;
        Puntos.coop.tertries = 0;
        FollowBen();
        Services::SetOffline(true);
        Pass(20);
        if (end == WonByOthers) DropMe();
        Put("/King", *Data::FromJson(R"({"tothp":"200_200","hp":{"ben888":200}})"));
        Put("/Queen/hp/ben888", end == Lost ? 100 : 200);
        if (end == Lost) Put("/chat", "zx81cpm2-2");
        Services::SetOffline(false);
        Soon([&] { return end == Lost ? RoomResults::The()->Shown() : RoomResults::The()->IsWon(); });
        Pass(2);
        EXPECT_EQ(Puntos.raid.pherobdaily, 3);
        EXPECT_EQ(Puntos.coop.tertries, 0) << "today's prize can still be won";
    }
}
