#include "physics_fixture.h"

using MovementTest = PhysicsTest;

namespace {

// Walks right by writing its position, as all units do.
struct Walks : Component {
    float speed = 0;
    void Frame() override { owner.SetPosition(owner.Position() + Vec2{speed * Clock::Frame(), 0}); }
};

// Moves with PhysicsBody::MoveTo.
struct Travels : Component {
    Vec2 to;
    void PhysicsStep() override { owner.Get<PhysicsBody>()->MoveTo(to); }
};

}  // namespace

TEST_F(MovementTest, WallsStopObjectsThatSetTheirOwnPosition) {
    const struct {
        float speed, thickness, frame;
    } cases[] = {{4, 0.4f, 1.0f / 60}, {8, 0.4f, 1.0f / 60}, {14, 1, 1.0f / 60}, {8, 0.4f, 0.1f}, {14, 0.4f, 0.1f}};
    for (const auto& [speed, thickness, frame] : cases) {
        Stage::Clear();
        Thing("wall", {0, 0}, Shape::Chain({{3, -9}, {3, 1}, {3, 9}}, thickness));
        Object& ant = Walker("ant", {0, 0});
        ant.Add<Walks>().speed = speed;
        RunFrames(300, frame);
        EXPECT_GT(Of(ant).Count("contact stay wall"), 200);
        ant.Get<Walks>()->speed = 0;
        Steps(20);
        EXPECT_NEAR(ant.Position().x, 2.5f - thickness / 2, 0.03f) << "at speed " << speed << ", frames of " << frame;
    }
}

TEST_F(MovementTest, APlaceThatWasWrittenStaysExact) {
    Object& ant = Walker("ant", {0.1f, 70.3f});
    ant.SetTurn(33);
    Thing("pond", {0, 70}, Shape::Circle(7), true);
    Steps(100);
    EXPECT_EQ(ant.Position(), (Vec2{0.1f, 70.3f}));
    EXPECT_EQ(ant.Turn(), 33);
}

TEST_F(MovementTest, RivalsPushEachOtherAsideAndKeepNoSpeed) {
    Object& ant = Walker("ant", {0, 0});
    Object& rival = Walker("rival", {0.6f, 0});
    Steps(50);
    EXPECT_NEAR(Distance(ant.Position(), rival.Position()), 1, 0.03);
    EXPECT_LT(ant.Position().x, 0);
    const Vec2 pushed = rival.Position();
    Steps(50);
    EXPECT_NEAR(rival.Position().x, pushed.x, 0.01);

    rival.Get<PhysicsBody>()->kinematic = true;
    const Vec2 stands = rival.Position();
    ant.SetPosition(stands - Vec2{0.5f, 0});
    Steps(50);
    EXPECT_EQ(rival.Position(), stands);
    EXPECT_NEAR(Distance(ant.Position(), stands), 1, 0.05);
}

TEST_F(MovementTest, TravellingStopsAtTheThinnestWallAndLandsExactly) {
    Clock::physicsStep = 0.01f;
    Thing("maze wall", {3, 0}, Shape::Box({0.05f, 10}));
    Object& ant = Walker("ant", {0, 0});
    auto& travels = ant.Add<Travels>();
    travels.to = {1.3f, 0.7f};
    Steps(2);
    EXPECT_EQ(ant.Position(), travels.to);
    travels.to = {6, 0.7f};
    Steps(20);
    EXPECT_NEAR(ant.Position().x, 2.475f, 0.05);
    EXPECT_GT(Of(ant).Count("contact stay maze wall"), 0);
}

TEST_F(MovementTest, AnObjectThatWasNeverActiveAcceptsEveryCall) {
    Object& ant = Stage::Add("ant");
    ant.SetActive(false);
    auto& collider = ant.Add<Collider>(Shape::Circle(9));
    auto& body = ant.Add<PhysicsBody>();
    ant.Add<Witness>();
    collider.SetOn(false);
    collider.SetOn(true);
    collider.SetShape(Shape::Circle(0.5f));
    body.kinematic = true;
    body.MoveTo({50, 50});
    body.StopRoutines();
    body.After(0, [] { FAIL() << "it is not in the scene"; });
    body.SetSwitchedOn(false);
    Thing("pond", {2, 0}, Shape::Circle(1), true);
    Thing("leaf", {0, 0}, Shape::Circle(1));
    Steps(1);
    ant.SetActive(true);
    Steps(2);
    EXPECT_EQ(Of(ant).heard, (Heard{"contact begin leaf", "contact stay leaf"}));
    EXPECT_EQ(ant.Position(), Vec2{});
}

TEST_F(MovementTest, MoveToIsForgottenWhenTheObjectLeavesTheScene) {
    Object& ant = Walker("ant", {0, 0});
    Steps(1);
    ant.Get<PhysicsBody>()->MoveTo({1, 0});
    ant.SetActive(false);
    ant.SetPosition({9, 9});
    ant.SetActive(true);
    Steps(2);
    EXPECT_EQ(ant.Position(), (Vec2{9, 9}));
}

TEST_F(MovementTest, ABodyFallsAsLongAsItHasGravity) {
    Object& soldier = Walker("soldier", {0, 230});
    auto& body = *soldier.Get<PhysicsBody>();
    soldier.Get<Collider>()->SetOn(false);
    body.gravity = 0.5f;
    Steps(50);
    EXPECT_NEAR(soldier.Position().y, 230 - 0.5 * 9.81 * 0.5, 0.1);
    body.gravity = 0;
    const Vec2 place = soldier.Position();
    Steps(10);
    EXPECT_EQ(soldier.Position(), place);
}

TEST_F(MovementTest, ARunRepeatsItselfExactly) {
    const auto run = [] {
        Stage::Clear();
        Random::Seed(7);
        for (int i = 0; i < 60; ++i) Walker("ant", {Random::Between(0.0f, 5.0f), Random::Between(0.0f, 5.0f)});
        Steps(30);
        std::vector<Vec2> places;
        for (const Object* ant : Stage::InScene()) places.push_back(ant->Position());
        return places;
    };
    EXPECT_EQ(run(), run());
}
