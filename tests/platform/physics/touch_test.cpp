#include "physics_fixture.h"

using TouchTest = PhysicsTest;

namespace {
/// Reads the destroyed object that it no longer touches.
struct Mourns : Component {
    bool sawAllOfIt = false;
    void OverlapEnd(const Touch& touch) override {
        const Object* spider = touch.other.Parent();
        sawAllOfIt = spider->Get<Witness>() && spider->Child("eyes") && touch.otherCollider.Trigger();
    }
};
}  // namespace

TEST_F(TouchTest, EveryPairReportsBeginStayAtEachStepAndEndToBoth) {
    const struct {
        bool antIsTrigger, otherIsTrigger, otherMoves;
        const char* family;
    } cases[] = {{false, false, false, "contact "}, {false, false, true, "contact "}, {false, true, false, "overlap "},
                 {true, false, true, "overlap "},   {true, true, false, "overlap "},  {true, true, true, "overlap "}};
    for (const auto& [antIsTrigger, otherIsTrigger, otherMoves, family] : cases) {
        Stage::Clear();
        Object& ant = Walker("ant", {0, 0}, antIsTrigger);
        Object& other = Thing("other", {0.999f, 0}, Shape::Circle(0.5f), otherIsTrigger);
        if (otherMoves) other.Add<PhysicsBody>();
        Of(other).SetSwitchedOn(false);  // stops its Frame handlers, not its touches
        Steps(10);                       // at rest
        ant.SetPosition({0, 0});
        other.SetPosition({50, 0});
        Steps(2);
        Heard expected = {std::string(family) + "begin other"};
        expected.insert(expected.end(), 9, std::string(family) + "stay other");
        expected.push_back(std::string(family) + "end other");
        EXPECT_EQ(Of(ant).heard, expected);
        EXPECT_EQ(Of(other).heard.size(), expected.size()) << family;
    }
}

TEST_F(TouchTest, AHitBoxTellsItsOwnObjectAndTheUnit) {
    Object& spider = Walker("spider", {0, 0});
    Object& claw = spider.AddChild("claw");
    claw.SetLocalPosition({3, 0});
    claw.Add<Collider>(Shape::Circle(0.5f), true);
    claw.Add<Witness>();
    const Collider* with = nullptr;
    Of(spider).atBegin = [&](const Touch& touch) { with = &touch.collider; };
    Object& ant = Walker("ant", {0, 3});
    spider.SetTurn(90);
    Steps(1);
    EXPECT_EQ(Of(claw).heard, Heard{"overlap begin ant"});
    EXPECT_EQ(Of(spider).heard, Heard{"overlap begin ant"});
    EXPECT_EQ(with, claw.Get<Collider>());
    EXPECT_EQ(Of(ant).Take(), Heard{"overlap begin claw"});
    claw.SetActive(false);
    Steps(1);
    EXPECT_EQ(Of(ant).heard, Heard{"overlap end claw"});
    EXPECT_EQ(Of(spider).heard.back(), "overlap end ant");
    EXPECT_EQ(Of(claw).heard.size(), 1u);
}

TEST_F(TouchTest, SwitchingOnOverSomethingBeginsAndOffEnds) {
    Object& pond = Thing("pond", {0, 0}, Shape::Circle(7), true);
    Object& ant = Walker("ant", {1, 1});
    pond.Get<Collider>()->SetOn(false);
    Steps(2);
    EXPECT_TRUE(Of(ant).heard.empty());

    pond.Get<Collider>()->SetOn(true);
    Steps(2);
    EXPECT_EQ(Of(ant).Take(), (Heard{"overlap begin pond", "overlap stay pond"}));

    pond.Get<Collider>()->SetOn(false);
    pond.Get<Collider>()->SetOn(true);
    Steps(1);
    EXPECT_EQ(Of(ant).Take(), (Heard{"overlap end pond", "overlap begin pond"})) << "off and on again within a frame";

    Of(pond).Take();
    pond.SetActive(false);
    pond.SetActive(true);
    Steps(1);
    EXPECT_EQ(Of(ant).Take(), (Heard{"overlap end pond", "overlap begin pond"}));
    EXPECT_EQ(Of(pond).heard, (Heard{"overlap begin ant"})) << "in its new life it knows nothing of the old one";

    pond.SetActive(false);
    Steps(1);
    EXPECT_EQ(Of(ant).heard, (Heard{"overlap end pond"}));
}

TEST_F(TouchTest, AnObjectSwitchedOffByAnEarlierHandlerIsNotCalled) {
    Object& spider = Walker("spider", {0, 0}, true);
    Object& first = Walker("first", {0.5f, 0});
    Object& second = Walker("second", {-0.5f, 0});
    Of(spider).atBegin = [&](const Touch&) { second.SetActive(false); };
    Of(second).atBegin = [&](const Touch&) { FAIL() << "it is out of the scene"; };
    Steps(3);
    EXPECT_EQ(Of(spider).Count("overlap begin first"), 1);
    EXPECT_EQ(Of(spider).Count("overlap end second"), 0) << "what never began does not end";
    EXPECT_EQ(Of(first).Count("overlap begin spider"), 1);
}

TEST_F(TouchTest, EndsComeBeforeBeginnings) {
    Thing("left", {0, 0}, Shape::Circle(1), true);
    Thing("right", {10, 0}, Shape::Circle(1), true);
    Object& ant = Walker("ant", {10, 0});
    Steps(1);
    ant.SetPosition({0, 0});
    Steps(1);
    EXPECT_EQ(Of(ant).heard, (Heard{"overlap begin right", "overlap end right", "overlap begin left"}));
}

TEST_F(TouchTest, TheEndOfADestroyedThingIsHeardWhileItCanStillBeRead) {
    Object& leaf = Thing("leaf", {0, 0}, Shape::Circle(1), true);
    Object& ant = Walker("ant", {0, 0});
    Steps(1);
    leaf.SetActive(false);
    leaf.Destroy();
    Steps(2);
    EXPECT_EQ(Of(ant).heard, (Heard{"overlap begin leaf", "overlap end leaf"}));

    Object& spider = Stage::Add("spider");
    spider.AddChild("eyes");
    spider.AddChild("claw").Add<Collider>(Shape::Circle(1), true);
    spider.Add<Witness>();
    auto& mourns = ant.Add<Mourns>();
    Steps(1);
    spider.Destroy();
    Steps(1);
    EXPECT_TRUE(mourns.sawAllOfIt);
}

TEST_F(TouchTest, ACopyHasCollidersAndABodyOfItsOwn) {
    Object& spider = Walker("spider", {0, 0});
    spider.AddChild("claw").Add<Collider>(Shape::Circle(2), true);
    Steps(1);
    Object& copy = spider.CopyInactive();
    copy.SetPosition({20, 0});
    copy.SetActive(true);
    Object& ant = Walker("ant", {21.5f, 0});
    spider.Destroy();
    Steps(1);
    EXPECT_EQ(Of(ant).heard, (Heard{"overlap begin claw"}));
    EXPECT_EQ(Of(copy).heard, (Heard{"overlap begin ant"}));
}

TEST_F(TouchTest, ACarriedPieceIsPartOfItsCarrier) {
    Object& leaf = Thing("leaf", {0, 0}, Shape::Circle(0.3f), true);
    Object& ant = Walker("ant", {0, 0});
    Steps(1);
    leaf.Attach(&ant);
    Steps(2);
    EXPECT_EQ(Of(ant).Take(), (Heard{"overlap begin leaf", "overlap end leaf"}));
    leaf.Detach();
    Steps(1);
    EXPECT_EQ(Of(ant).heard, (Heard{"overlap begin leaf"}));
}

TEST_F(TouchTest, LayersDecideWhoMeetsAndChangeAtOnce) {
    Layers::Pass("Ants", "Ants");
    Layers::Pass("HitBoxes", "all");
    Object& worker = Walker("worker", {0, 0});
    Object& soldier = Walker("soldier", {0.2f, 0});
    Object& box = Thing("box", {0, 0}, Shape::Circle(1), true);
    worker.SetLayer("Ants");
    soldier.SetLayer("Ants");
    box.SetLayer("HitBoxes");
    Steps(2);
    EXPECT_EQ(Of(worker).heard, Heard{});
    EXPECT_EQ(soldier.Position(), (Vec2{0.2f, 0}));
    soldier.SetLayer("Rivals");
    Steps(1);
    EXPECT_EQ(Of(worker).Take(), Heard{"contact begin soldier"});
    soldier.SetLayer("Ants");
    Steps(1);
    EXPECT_EQ(Of(worker).heard, Heard{"contact end soldier"});
}

TEST_F(TouchTest, ShapeAndSizeCanChangeDuringPlay) {
    Object& heap = Thing("heap", {0, 0}, Shape::Box({2, 2}), true);
    Object& ant = Walker("ant", {0.9f, 0});
    Steps(1);
    heap.Get<Collider>()->SetShape(Shape::Box({2, 1}));
    Steps(1);
    EXPECT_EQ(Of(ant).Take(), (Heard{"overlap begin heap", "overlap stay heap"})) << "it still reaches";
    heap.SetLocalScale({0.2f, 1});
    Steps(1);
    EXPECT_EQ(Of(ant).Take(), Heard{"overlap end heap"});
}
