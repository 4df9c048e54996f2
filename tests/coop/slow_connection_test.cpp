#include "coop/fighters/boss_health.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_results.h"
#include "server/epoch.h"
#include "tests/coop/room_fixture.h"
#include "units/landmarks.h"

namespace {

/// Bosses have 200 hit points.
class SlowConnectionTest : public TimedRoomTest {
protected:
    void SetUp() override {
        TimedRoomTest::SetUp();
        Puntos.coop.tkhp = Puntos.coop.tqhp = Puntos.coop.crabhp = 300;
    }
    void TearDown() override {
        Services::SetLag(0);
        Services::SetOffline(false);
        TimedRoomTest::TearDown();
    }
    static void Begin(int room, bool leads) {
        Put("", {});
        leads ? OpenRoom(room) : FollowBen(room);
        Soon(AmIn);
        leads ? RoomLink::The()->EnterTerKingNew() : Put("/King/hp/ben888", -1);
        Soon([] { return FightCourse::The()->Fights(); });
    }
    static Object& Boss() { return BossHealth::Of(1)->owner; }
    /// As the leader's game writes it.
    static std::string Move(const std::string& attack) {
        return attack + '_' + std::to_string(FightCourse::The()->SecondsLeft());
    }
};

}  // namespace

TEST_F(SlowConnectionTest, TheLeaderBeginsTheFightHoweverLateTheServerAnswers) {
    OpenRoom();
    Soon(AmIn);
    Services::SetLag(3.5);
    RoomLink::The()->EnterTerKingNew();
    Pass(3.2);
    EXPECT_EQ(Room("/Open").Whole(), 0);
    EXPECT_FALSE(FightCourse::The()->Fights());
    EXPECT_EQ(Online::Shown(), Online::Warning::Offline);
    Pass(0.5);
    EXPECT_TRUE(FightCourse::The()->Fights());
}

TEST_F(SlowConnectionTest, AFriendWhoComesTogetherWithTheReturningLeaderStays) {
    const std::string& me = Puntos.account.fbid;
    Services::Put("cl1", "Clans/Diggers/Membs/" + me + "/rank", 5);
    for (const auto& [key, value] : {std::pair("NewCode", Data("A1B2C3")), {"Cooplead", me}, {"Dung", 1}}) {
        Services::Put("cl1", std::string("Clans/Diggers/Upds/") + key, value);
    }
    Puntos.coop.cooproom = Puntos.coop.cooprank = Puntos.coop.coopbd = 1;
    Puntos.coop.coopclanleaderid = me;
    const struct {
        int mode;
        const char *instance, *name, *eve, *ben;
    } rooms[] = {{2, "bdcf", "A1B2C3", "eve555-Eve-00FF00-0", "ben888-Ben-00FF00-0"},
                 {1, "bdc", "Diggers_A1B2C3", "eve555", "ben888"}};
    for (const auto& room : rooms) {
        SCOPED_TRACE(room.name);
        const std::string record = "Rooms/" + std::string(room.name), online = record + "/Online/";
        Services::Put(room.instance, online + room.eve, ServerTime::Milliseconds() - from1900To1970 - 61'000);
        if (room.mode != 1) Services::Put(room.instance, record + "/Lead", me);
        Puntos.coop.coopmode = room.mode;
        Puntos.coop.coopname = room.name;
        Services::SetLag(3);
        Stage::OpenScene(RoomRules::Now().scene);
        Pass(1);
        Services::Put(room.instance, online + room.ben, Data::ServerTime());
        Soon(AmIn);
        Services::SetLag(0);
        Pass(1);
        EXPECT_TRUE(Services::Look(room.instance, online + room.ben).Exists());
        EXPECT_FALSE(Services::Look(room.instance, online + room.eve).Exists());
    }
    Services::Put("bdc", "Rooms", {});
    Services::Put("cl1", "Clans", {});
}

TEST_F(SlowConnectionTest, AFriendWhoTellsLateWhoTheyAreGetsTheirSoldiers) {
    OpenRoom();
    Soon(AmIn);
    Put("/Online/ben888-Ben-00FF00-0", Data::ServerTime());
    Soon([] { return IsThere("ben888"); });
    Pass(4);
    Put("/Stat/ben888/sol", 5);
    Soon([] { return RoomMates::The()->Find("ben888")->squad.size() == 5; });
}

TEST_F(SlowConnectionTest, ABlowThatFellInTimeWinsThoughItIsHeardLater) {
    for (const bool leads : {true, false}) {
        SCOPED_TRACE(leads);
        Puntos.coop.cooproom = 2;
        Puntos.coop.dungsegs = 10;
        Begin(2, leads);
        Services::SetLag(2);
        Pass(9);
        Put("/King/hp/ben888", 201);  // the leader's mark, -1, counts too
        if (!leads) Put("/chat", "zx81cpm2-2");
        Pass(1.5);
        EXPECT_FALSE(RoomResults::The()->Shown());
        Soon([] { return RoomResults::The()->Shown(); });
        EXPECT_TRUE(RoomResults::The()->IsWon());
        Services::SetLag(0);
    }
}

TEST_F(SlowConnectionTest, AfterAnOutageABossIsWhereTheLeadersIs) {
    const auto isAt = [](int room, const Data& reported, const std::string& attack, double ago = 6) {
        Begin(room, false);
        Services::SetOffline(true);
        Pass(7 - ago);
        Put("/King/pos", reported);
        Put("/King/atk", Move(attack));
        Pass(ago);
        Services::SetOffline(false);
        Pass(1);
        return Boss().Position();
    };
    Puntos.coop.cooproom = 2;
    for (const double ago : {1, 6}) {
        const Vec2 crab = isAt(2, 7, "2_1", ago);
        EXPECT_EQ(crab, Way("wps")[7]) << ago;
    }
    Put("/King/pos", 6);
    Put("/King/atk", Move("2_1"));
    Soon([] { return Boss().Need("aoeright").Active(); });  // it repeats the leader's next attack

    Puntos.coop.cooproom = 1;
    const Vec2 throne = isAt(1, "unknown", "1_1");
    const std::string beside = std::to_string(throne.x + 3) + '_' + std::to_string(throne.y);
    const Vec2 strolled = isAt(1, beside, "3_1"), ran = isAt(1, "unknown", "2_5");
    EXPECT_LT(Distance(strolled, throne + Vec2{3, 0}), 0.1f);
    EXPECT_EQ(ran, Way("targs")[5]);
}
