/*
 * Measures the hall of the fire ants' nest on the real map: its wall, the floor, the doors, the
 * creatures' posts and the mound outside. Each test opens the map, takes places from landmarks and
 * named objects, and probes the physics world with circles. No ant is moved; a way counts as free
 * if a circle of the ant's size fits all along it.
 */
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/sprite.h"
#include "tests/colony/home_map_fixture.h"
#include "units/landmarks.h"
#include "units/portals.h"

// The one hall that serves as all fifteen chambers of the fire ants' nest.

namespace {

constexpr float antReach = 0.6f;
constexpr int chambersBelow = 15;

// Counts only solid colliders with the wall's tag. Triggers such as doors don't block, so a way
// may lead through them.
bool Walls(Vec2 place, float reach) {
    return std::ranges::any_of(Physics::InCircle(place, reach), [](const Collider* found) {
        return !found->Trigger() && found->owner.Tag() == "ChamberWall";
    });
}

// Probes in steps of a fiftieth of the way, so the gaps grow with its length. With an ant's reach
// of 0.6, neighbouring circles overlap on ways shorter than 60.
bool IsFree(Vec2 from, Vec2 to, float reach = antReach) {
    for (float share = 0; share <= 1; share += 0.02f) {
        if (Walls(Lerp(from, to, share), reach)) return false;
    }
    return true;
}

Vec2 Of(const char* name) { return Stage::FindAlsoInactive(name)->Position(); }

// Half the outline's width, which is the radius only for a circle.
float Radius(const Object& object) { return object.Get<Collider>()->Outline().size.x / 2; }
float Radius(const char* name) { return Radius(*Stage::FindAlsoInactive(name)); }

}  // namespace

class DungeonLayoutTest : public HomeMapTest {};

TEST_F(DungeonLayoutTest, TheWallIsClosedAllAround) {
    Open();
    const Vec2 middle = Landmark("fireantspawnpoint");
    // One ray every 2 degrees, 180 in all, each 22 long. The thin reach of 0.1 keeps a narrow gap
    // from passing for a wall.
    for (float turn = 0; turn < 360; turn += 2) {
        EXPECT_FALSE(IsFree(middle, middle + Turned({22, 0}, turn), 0.1f)) << "towards " << turn << " degrees";
    }
}

// No creature sees farther than a bombardier, and none roams more than 4 units from where it appears.
TEST_F(DungeonLayoutTest, AnAntThatComesInIsOnlySeenOnceItMoves) {
    Open();
    // Roaming 4 along both axes leads at most 4 times the square root of 2 away, a little less
    // than 5.68. Together with the sight of 6.8, a post must be more than 12.48 from the point 2
    // below the entrance.
    constexpr float sees = 6.8f, roams = 4 * 1.42f;
    const Vec2 entrance = Landmark("spawnpoint");
    const auto& posts = Way("creatspawnpoints");
    ASSERT_GE(posts.size(), 5);
    for (const Vec2 post : posts) {
        EXPECT_GT(entrance.y - 2 - post.y, sees + 4) << "from " << post.x;
        EXPECT_GT(Distance(entrance - Vec2{0, 2}, post), sees + roams) << "from " << post.x;
        EXPECT_TRUE(IsFree(post, entrance - Vec2{0, 1}, 1));
    }
    EXPECT_TRUE(IsFree(Landmark("fireantspawnpoint") - Vec2{0, 1}, entrance));
}

TEST_F(DungeonLayoutTest, BothDoorsCanBeReachedAndTheQueenLeavesRoom) {
    Open();
    // The way on and the queen start hidden. They are switched on so that Stage::Find sees the
    // queen below.
    for (const char* hidden : {"teleport", "qobjs"}) Stage::FindAlsoInactive(hidden)->SetActive(true);
    const Vec2 entrance = Landmark("spawnpoint"), next = Of("doornext"), queen = Of("FireQueen");
    EXPECT_TRUE(IsFree(entrance, next));
    EXPECT_FLOAT_EQ(Radius("doornext"), 1.2f);
    EXPECT_FLOAT_EQ(Radius("FireQueen"), 1.8f);
    EXPECT_FLOAT_EQ(Radius(Stage::Find("FireQueen")->Need("aoe")), 4);
    // Her strike reaches 4 and an ant 0.6, so an ant at 4.7 stands just outside it. Left, right
    // and above her there must be room for that.
    for (const Vec2 aside : {Vec2{-4.7f, 0}, {4.7f, 0}, {0, 4.7f}}) {
        EXPECT_FALSE(Walls(queen + aside, antReach)) << "no ant could stand beside her strike";
    }
}

// A tap inside the wall hits the floor, and one on the rock outside doesn't: plants can only be put on the floor.
TEST_F(DungeonLayoutTest, TheFloorEndsAtTheWall) {
    Open();
    // Asks for the one collider that a tap would hit, so something lying over the floor would fail
    // the test as well.
    const auto floor = [](Vec2 place) {
        const Collider* found = Physics::At(place);
        return found && found->owner.Tag() == "TerrainToWalk";
    };
    for (const Vec2 place : {Vec2{210, 20}, {201.5f, 20}, {218.5f, 20}, {210, 9}, {210, 30}}) {
        EXPECT_TRUE(floor(place)) << place.x << " " << place.y;
    }
    for (const Vec2 place : {Vec2{200.7f, 31.3f}, {219.3f, 31.3f}, {200.7f, 8.7f}, {219.3f, 8.7f}, {210, 34}}) {
        EXPECT_FALSE(floor(place)) << place.x << " " << place.y;
    }
}

TEST_F(DungeonLayoutTest, EachChamberHasItsOwnThingsAndNoneIsInTheWay) {
    Open();
    for (int number = 1; number <= chambersBelow; ++number) {
        Object* chamber = Stage::FindAlsoInactive("chamber" + std::to_string(number));
        ASSERT_TRUE(chamber) << number;
        EXPECT_FALSE(chamber->Active()) << number;
        // Switched on before the search, so that the chamber is examined as it is in play.
        chamber->SetActive(true);
        EXPECT_FALSE(chamber->Below<Collider>()) << number;
    }
}

// The entrance lies on the mound, and an ant that comes back doesn't stand in it.
TEST_F(DungeonLayoutTest, TheMoundHasItsEntrance) {
    Open();
    EXPECT_EQ(Of("DungEntrance"), Landmark("fireanthillspot"));
    EXPECT_FLOAT_EQ(Radius("DungEntrance"), 1.2f);
    // 1.2 for the entrance and 0.6 for the ant: nearer than 1.8, the two would touch.
    EXPECT_GT(Distance(Of("DungEntrance"), {90, -24}), 1.2f + antReach);
    EXPECT_FALSE(Walls({90, -24}, antReach));
}
