#include "platform/physics/collider.h"
#include "state/puntos.h"
#include "tests/platform/stage/stage_fixture.h"
#include "units/body.h"
#include "units/path.h"
#include "units/steering.h"
#include "units/wander.h"

namespace {

class WalkingTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        Puntos.StartAfresh();
        Object& ant = Stage::Add("ant");
        body = &ant.Add<Body>();
        body->speed = 2;
    }
    Vec2 Here() const { return body->owner.Position(); }

    Body* body = nullptr;
};

TEST_F(WalkingTest, TurnsRoundBeforeItWalksBack) {
    const Vec2 behind{-3, 0};
    float turn = 0;
    bool there = false;
    for (int frame = 0; frame < 150 && !there; ++frame) {
        RunFrames(1);
        there = body->StepTo(behind);
        const float now = body->owner.Turn();
        EXPECT_LE(std::abs(TurnBetween(turn, now)), 9.01f);
        EXPECT_EQ(Here().y, 0);
        turn = now;
    }
    EXPECT_TRUE(there);
    EXPECT_EQ(Here(), behind);
    EXPECT_NEAR(std::abs(TurnBetween(0, turn)), 180, 5);
}

TEST_F(WalkingTest, JoinsAWayAtItsNearestPoint) {
    Object& way = Stage::Add("way");
    for (const Vec2 point : {Vec2{0, 0}, Vec2{5, 0}, Vec2{5, 5}}) way.AddChild("point").SetPosition(point);
    body->owner.SetPosition({5, -1});
    Path path;
    float lowest = 5;
    int points = 0;
    for (int frame = 0; frame < 600; ++frame) {
        RunFrames(1);
        const Path::Progress progress = path.Step(*body, "way", 0);
        lowest = std::min(lowest, Here().x);
        points += progress == Path::NextPoint;
        if (progress == Path::Arrived) break;
    }
    EXPECT_EQ(Here(), (Vec2{5, 5}));
    EXPECT_EQ(lowest, 5);
    EXPECT_EQ(points, 1);
}

TEST_F(WalkingTest, WandersBetweenTheWallsOfATunnel) {
    for (const float x : {-1.5f, 1.5f}) {
        Object& wall = Stage::Add("wall");
        wall.SetTag("ChamberWall");
        wall.Add<Collider>(Shape::Chain({{x, -9}, {x, 9}}, 0.4f));
    }
    Wander wander;
    wander.centre = {0.5f, 0};
    wander.halfWidths = {3, 3};
    wander.indoors = true;
    float walked = 0;
    for (int frame = 0; frame < 60 * 60; ++frame) {
        RunFrames(1);
        const Vec2 before = Here();
        wander.Step(*body);
        walked += Distance(before, Here());
        ASSERT_LT(std::abs(Here().x), 1.3f);
    }
    EXPECT_GT(walked, 20);
}

TEST_F(WalkingTest, NoWallIsTooThinForAFrameThatTookLong) {
    Object& wall = Stage::Add("wall");
    wall.SetTag("ChamberWall");
    wall.Add<Collider>(Shape::Chain({{2, -9}, {2, 9}}, 0.4f));
    Steering& steering = body->owner.Add<Steering>();
    body->speed = 10;
    steering.WalkTo({6, 0});
    RunFrames(20, 0.1);
    EXPECT_NEAR(Here().x, 1.35f, 0.01f);
    EXPECT_FALSE(steering.Walking());
}

TEST_F(WalkingTest, AHeldAntStopsAndThenGoesOn) {
    Steering& steering = body->owner.Add<Steering>();
    steering.WalkTo({2, 0});
    RunFrames(6);
    steering.held = true;
    const Vec2 there = Here();
    RunFrames(60);
    EXPECT_EQ(Here(), there);
    steering.held = false;
    RunFrames(60);
    EXPECT_EQ(Here(), Vec2(2, 0));
}

}  // namespace
