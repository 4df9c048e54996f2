/*
 * Tests the search for an empty place in a rectangle, on a stage that holds nothing but stones.
 * FreeSpot is filled in as a plain struct, and Find returns whole coordinates, even where no place
 * meets the wanted distance.
 */
#include "homemap/free_spot.h"

#include <gtest/gtest.h>

#include "platform/physics/collider.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"

namespace {

bool IsStone(const Object& object) { return object.Tag() == "Stone"; }

class FreeSpotTest : public testing::Test {
protected:
    void SetUp() override {
        Stage::Clear();
        // A fixed seed makes each run draw the same places.
        Random::Seed(3);
    }
    void TearDown() override { Stage::Clear(); }
    static Object& AddStone(Vec2 place) {
        Object& stone = Stage::Add("stone");
        stone.SetTag("Stone");
        stone.SetPosition(place);
        stone.Add<Collider>(Shape::Circle(1), true);
        return stone;
    }
};

TEST_F(FreeSpotTest, KeepsItsDistanceOnWholeNumbers) {
    const Object& stone = AddStone({10, 10});
    // The room of 12 applies to objects that keepsAway accepts; the points in avoid get a distance
    // of 25. The upper bounds are exclusive.
    const FreeSpot search{.low = {-20, -20}, .high = {40, 40}, .avoid = {{0, 0}}, .room = 12, .keepsAway = IsStone};
    for (int i = 0; i < 300; ++i) {
        const Vec2 spot = search.Find();
        ASSERT_EQ(spot, Vec2(std::round(spot.x), std::round(spot.y)));
        ASSERT_TRUE(spot.x >= -20 && spot.x < 40 && spot.y >= -20 && spot.y < 40);
        ASSERT_GE(Distance(spot, {0, 0}), 25);
        ASSERT_GE(Distance(spot, stone.Position()), 12);
    }
}

TEST_F(FreeSpotTest, EndsWhereNothingIsFree) {
    for (float x = 0; x <= 30; x += 5) {
        for (float y = 0; y <= 30; y += 5) AddStone({x, y});
    }
    // The stones end at x = 30, so even the right edge is less than 40 from one. The search must
    // then settle for the widest gap, near x = 60.
    const Vec2 spot = FreeSpot{.low = {0, 0}, .high = {60, 30}, .room = 40, .keepsAway = IsStone}.Find();
    EXPECT_GE(spot.x, 55) << "the roomiest";
}

}  // namespace
