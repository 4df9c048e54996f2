#include "coop/fighters/move_other.h"
#include "coop/framework/coop_menus.h"
#include "platform/widgets/label.h"
#include "tests/coop/room_fixture.h"
#include "units/landmarks.h"
#include "units/steering.h"

namespace {

/// What the player sees of friends' ants.
class FriendsAntsTest : public RoomTest {
protected:
    static RoomMate* Ben() { return RoomMates::The()->Find("ben888"); }
    static void ComeWith(const char* stat) {
        Come("ben888");
        Put("/Stat/ben888", *Data::FromJson(stat));
    }
    /// Ben leads, and was there first.
    static void Follow() {
        Put("/Lead", "ben888");
        Put("/Open", 1);
        OpenRoom(1, false);
        Soon([] { return AmIn() && Ben(); });
    }
    static bool Sees(const char* sign) { return Ben()->ant->owner.Need("NickCanvas").Need(sign).Active(); }
};

TEST_F(FriendsAntsTest, NewcomersWalkInAndOthersStandWhereTheyWere) {
    Come("ben888");
    Follow();
    ASSERT_TRUE(Ben());
    EXPECT_EQ(Ben()->ant->owner.Position(), Vec2(3, 50));
    Come("eve55");
    Soon([] { return RoomMates::The()->Find("eve55"); });
    const Object& eve = RoomMates::The()->Find("eve55")->ant->owner;
    EXPECT_EQ(eve.Position(), Landmark("spawnpoint"));
    Run(2.2);
    Soon([&] { return eve.Position() == Vec2(3, 50); });
}

TEST_F(FriendsAntsTest, GoThroughADoorOnce) {
    Come("ben888");
    Follow();
    Soon([] { return !!Ben()->ant; });
    const Object& ant = Ben()->ant->owner;
    const Vec2 inside = Landmark("roomspawnpoint") - Vec2{0, 3};
    Put("/Dyn/ben888/Pos", "0_42_1");
    Soon([&] { return ant.Position() == inside; });
    Put("/Dyn/ben888/sol", "011");
    Put("/Dyn/ben888/rdy", 1);
    Soon([] { return Ben()->ready; });
    EXPECT_EQ(ant.Position(), inside) << "the news wasn't about his place";
}

TEST_F(FriendsAntsTest, ShowTheBoostersThatTheirPlayersBought) {
    ComeWith(R"({"boosts":"1-0-1","qc":4})");
    Follow();
    Soon([] { return Ben() && Sees("boostsp"); });
    EXPECT_FALSE(Sees("boostmore"));
    EXPECT_TRUE(Sees("boostspit"));
    EXPECT_FALSE(Sees("boostaphid"));
}

TEST_F(FriendsAntsTest, NamesOnOneSpotStandAboveOneAnother) {
    ComeWith(R"({"nick":"Ben"})");
    Follow();
    Soon([] { return Ben() && Ben()->ant; });
    const Object& own = Steering::The()->owner;
    Run(0.1);
    const auto apart = [&] {
        const Vec2 one = own.Need<Label>("NickCanvas/name").Place().middle;
        const Vec2 other = Ben()->ant->owner.Need<Label>("NickCanvas/name").Place().middle;
        return other.y - one.y;
    };
    Steering::The()->PutAt(Ben()->ant->owner.Position());
    Run(1);
    EXPECT_GT(apart(), 16);
    Steering::The()->PutAt(Ben()->ant->owner.Position() - Vec2{6, 0});
    Run(1);
    EXPECT_NEAR(apart(), 0, 1);
}

TEST_F(FriendsAntsTest, PetsFollowAndLeaveWithTheirAnt) {
    ComeWith(R"({"petcolor":"FF8800","petname":"Bug","qc":1})");
    Follow();
    Soon([] { return Ben() && Ben()->pet; });
    ASSERT_TRUE(Ben() && Ben()->pet);
    const Ref<Object> pet = Ben()->pet;
    EXPECT_TRUE(pet->Need("label").InScene());
    CoopMenus::The()->ClickHide();
    EXPECT_FALSE(pet->Need("label").InScene());
    Go("ben888");
    Soon([] { return !Ben(); });
    EXPECT_FALSE(pet->InScene());
}

TEST(ColourOfAPlayer, CanBeReadInTheDark) {
    for (const char* dark : {"201000", "000040", "800000", "202020", "000000"}) {
        const Colour colour = RoomMates::Readable(dark);
        EXPECT_GT(0.3f * colour.r + 0.59f * colour.g + 0.11f * colour.b, 0.59f) << dark;
    }
    const Colour brown = RoomMates::Readable("201000");
    EXPECT_GT(brown.r - brown.b, 0.4f) << "bright, not grey";
    EXPECT_EQ(RoomMates::Readable("<red>"), Colour());
}

}  // namespace
