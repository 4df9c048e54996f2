#include "coop/fighters/move_other.h"
#include "platform/widgets/label.h"
#include "server/epoch.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/coop/room_fixture.h"
#include "texts/lang.h"
#include "texts/rooms.h"
#include "units/landmarks.h"
#include "units/steering.h"

namespace {

using CoopRoomTest = RoomTest;

constexpr const char* ben = "/Online/ben888-Ben-00FF00-0";

}  // namespace

TEST_F(CoopRoomTest, EveryRoomBeginsWithPlacesToWaitAt) {
    for (const int room : {1, 2, 3}) {
        OpenRoom(room);
        ASSERT_EQ(Stage::Scene(), RoomRules::Of(room).scene);
        EXPECT_EQ(Way("spots").size(), 10u);
        Soon(AmIn);
        const Vec2 start = Steering::The()->owner.Position();
        EXPECT_LT(Distance(start, {0, 49}), 12) << room;
    }
}

/// The server may remove a room without players at any moment.
TEST_F(CoopRoomTest, ARoomIsNeverOpenWithoutItsLeader) {
    bool empty = false;
    Listener watch = Database::Open("local:bdcf").At("Rooms/A1B2C3").OnValue(nullptr, [&](const Data& room) {
        empty = empty || (room.Exists() && !room["Online"].Exists());
    });
    OpenRoom();
    Soon(AmIn);
    watch.Detach();
    EXPECT_FALSE(empty);
}

TEST_F(CoopRoomTest, AFriendComesWalksAndGoes) {
    OpenRoom();
    Soon(AmIn);
    Soon([] { return Services::Look("bdclist", "Rooms/A1B2C3").Text().starts_with("1-1-"); });
    EXPECT_EQ(Room("/Lead").Text(), Puntos.account.fbid);
    EXPECT_EQ(Room("/Dyn/" + Puntos.account.fbid + "/rdy").Whole(), 0);

    Put("/Dyn/ben888/Pos", "3_50_0");
    Put("/Stat/ben888", *Data::FromJson(R"({"skintype":2,"skinsel":19,"clpspeed":25})"));
    Put(ben, Data::ServerTime());
    Soon([] { return RoomMates::The()->Players() == 2; });
    const RoomMate& mate = *RoomMates::The()->Find("ben888");
    EXPECT_EQ(mate.row->Need<Label>("name").Text(), "Ben");
    EXPECT_EQ(mate.ant->owner.Need<Label>("NickCanvas/name").colour, RoomMates::Readable("00FF00"));
    Soon([] { return Services::Look("bdclist", "Rooms/A1B2C3").Text().starts_with("2-1-"); });
    const Ref<Object> ant = mate.ant->owner;
    Soon([&] { return ant->Position() == Vec2(3, 50); });
    EXPECT_TRUE(ant->Need("ant/skin").Active());
    EXPECT_EQ(ant->Get<Body>()->speed, 5);
    Put("/Dyn/ben888/Pos", "6_50_0");
    Soon([&] { return ant->Position() == Vec2(6, 50); });

    Put(ben, {});
    Soon([] { return RoomMates::The()->Players() == 1; });
    EXPECT_FALSE(ant->InScene());
}

TEST_F(CoopRoomTest, TheListOfACrowdShowsWholeRows) {
    OpenRoom();
    Soon(AmIn);
    for (int i = 0; i < 14; ++i) RoomMates::The()->Add({.id = "friend" + std::to_string(i), .colour = "00FF00"}, false);
    Run(0.1);
    const Object& row = *RoomMates::The()->OwnRow();
    EXPECT_GE(row.Need<Widget>("").Place().Left(), row.Parent()->Need<Widget>("").Place().Left());
}

TEST_F(CoopRoomTest, APlayerWithoutAPlaceGoesHome) {
    Put(ben, Data::ServerTime());
    Put("/Lead", "ben888");
    Put("/Open", 0);
    OpenRoom();
    Soon([] { return Stage::Find("loadintext")->Get<Label>()->Text() == Join({Lang::lobbyfull}); });
    Soon([] { return Stage::Scene() == "Scene01"; });
    EXPECT_FALSE(Room("/Dyn").Exists());
}

TEST_F(CoopRoomTest, AFullRoomIsListedAgainWhenSomebodyGoes) {
    const auto listed = [] { return Services::Look("bdclist", "Rooms/A1B2C3").Text().substr(0, 4); };
    Puntos.coop.lobbylimit = 2;
    OpenRoom();
    Soon([&] { return AmIn() && listed() == "1-1-"; });
    Come("ben888");
    Soon([&] { return Room("/Open").Whole() == 0 && listed().empty(); });
    Go("ben888");
    Soon([&] { return Room("/Open").Whole() == 1 && listed() == "1-1-"; });
}

TEST_F(CoopRoomTest, AnAbandonedRoomCanBeOpenedAnew) {
    for (const std::string& leader : {std::string("ben888"), Puntos.account.fbid}) {
        Put("", {});
        Put("/Lead", leader);
        Put("/Open", 0);
        Put("/King/hp/ben888", 20);
        Put("/chat", "zx81cpm2-2");
        Put(ben, ServerTime::Milliseconds() - from1900To1970 - 61'000);
        OpenRoom();
        Soon(AmIn);
        Soon([] {
            return Room("/Lead").Text() == Puntos.account.fbid && !Room("/King").Exists() && !Room(ben).Exists();
        });
    }
}

TEST_F(CoopRoomTest, ALeaderComesBackToTheWaitingFriends) {
    Put(ben, Data::ServerTime());
    Put("/Lead", Puntos.account.fbid);
    Put("/Open", 1);
    Put("/Online/" + Puntos.account.fbid + "-Anna-123456-0", Data::ServerTime());
    Put("/Stat/" + Puntos.account.fbid + "/petcolor", "FF8800");  // that pet has left her since
    Put("/Dyn/ben888/rdy", 1);
    Put("/Online/eve555-Eve-00FF00-0", ServerTime::Milliseconds() - from1900To1970 - 61'000);
    for (const char* told : {"/Stat/eve555/qc", "/Dyn/eve555/rdy"}) Put(told, 1);
    OpenRoom();
    Soon(AmIn);
    Soon([] { return RoomMates::The()->Players() == 2; });
    EXPECT_EQ(Room("/Dyn/ben888/rdy").Whole(), 1);
    for (const char* left : {"/Stat/eve555", "/Dyn/eve555"}) EXPECT_FALSE(Room(left).Exists()) << left;
    EXPECT_FALSE(Room("/Online/" + Puntos.account.fbid + "-Anna-123456-0").Exists());
    EXPECT_FALSE(Room("/Stat/" + Puntos.account.fbid + "/petcolor").Exists());

    Put(ben, {});
    Soon([] { return RoomMates::The()->Players() == 1; });
    CoopRoom::The()->Return();
    Soon([] { return Room("/chat").Text() == "zx81cpm2-1"; });  // a game master may be watching
    Soon([] { return Stage::Scene() == "Scene01"; });
    EXPECT_FALSE(Room("").Exists());
}

TEST_F(CoopRoomTest, ClosingTheWindowLeavesNobodyWaiting) {
    for (const bool benIsThere : {false, true}) {
        OpenRoom();
        Soon(AmIn);
        if (benIsThere) Come("ben888");
        Soon([&] { return RoomMates::The()->Players() == 1 + benIsThere; });
        Soon([] { return Services::Look("bdclist", "Rooms/A1B2C3").Exists(); });
        Stage::AskToQuit();
        Soon(Stage::Quitting);
        Soon([] { return !Services::Look("bdclist", "Rooms/A1B2C3").Exists(); });
        Soon([] { return !Room("/Stat/" + Puntos.account.fbid).Exists(); });
        EXPECT_EQ(Room("/chat").Text(), benIsThere ? "zx81cpm2-1" : "");
    }
}
