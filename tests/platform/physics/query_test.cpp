#include <filesystem>
#include <fstream>

#include "physics_fixture.h"
#include "platform/stage/layout.h"
#include "tools/passing_folder.h"

using QueryTest = PhysicsTest;

namespace {
std::string NameAt(Vec2 point) {
    const Collider* found = Physics::At(point);
    return found ? found->owner.Name() : "";
}

/// Makes a query when it enters the scene, and another when it leaves.
struct LooksRound : Component {
    std::string seen;
    void Enabled() override { seen += NameAt({3, 0}) + ","; }
    void Disabled() override { Enabled(); }
};
}  // namespace

TEST_F(QueryTest, OutlinesReachAsFarAsTheySay) {
    const struct {
        Shape shape;
        Vec2 inside, outside;
    } cases[] = {
        {Shape::Circle(2.2f), {1.5f, 1.5f}, {1.6f, 1.6f}},
        {Shape::Circle(1, {5, 0}), {5.9f, 0}, {0, 0}},
        {Shape::Box({4, 2}), {1.9f, 0.9f}, {0, 1.1f}},
        {Shape::Capsule({4, 2}), {1.8f, 0}, {1.9f, 0.9f}},
        {Shape::Capsule({2, 4}, {0, 1}), {0, 2.8f}, {0.9f, 2.9f}},
        {Shape::Chain({{0, 0}, {4, 0}, {4, 4}}), {4.4f, 3}, {2, 1}},
    };
    for (const auto& [shape, inside, outside] : cases) {
        Stage::Clear();
        Object& thing = Thing("thing", {100, 50}, shape);
        const auto at = [&](Vec2 point) { return NameAt(thing.ToWorld(point)); };
        for (const bool moves : {false, true}) {
            if (moves) thing.Add<PhysicsBody>();
            thing.SetTurn(0);
            thing.SetLocalScale({1, 1});
            EXPECT_EQ(at(inside) + "," + at(outside), "thing,") << static_cast<int>(shape.form);
            thing.SetTurn(110);
            thing.SetLocalScale({3, 3});
            EXPECT_EQ(at(inside) + "," + at(outside), "thing,") << static_cast<int>(shape.form) << " turned and grown";
        }
    }
}

TEST_F(QueryTest, AFingerFindsTheFrontMostThing) {
    Layers::SetFinger("Ground", Layers::Finger::Last);
    Thing("meadow", {0, 0}, Shape::Box({1, 1}), true).SetLayer("Ground");
    EXPECT_EQ(NameAt({0, 0}), "meadow");
    Thing("room", {0, 0}, Shape::Box({8, 7}), true);
    EXPECT_EQ(NameAt({0, 0}), "room") << "ground lies under everything, however small";
    Object& leaf = Thing("leaf", {9, 9}, Shape::Circle(0.5f), true);
    leaf.SetPosition({0.2f, 0});
    EXPECT_EQ(NameAt({0, 0}), "leaf") << "where it stands now, not at the last step";
    leaf.SetActive(false);
    EXPECT_EQ(NameAt({0, 0}), "room");
    EXPECT_EQ(Physics::At({90, 0}), nullptr);
}

TEST_F(QueryTest, HandlersCanQueryWhileTheirObjectEntersOrLeaves) {
    Thing("leaf", {3, 0}, Shape::Circle(0.5f), true);
    Object& ant = Stage::Add("ant");
    ant.SetActive(false);
    ant.Add<Collider>(Shape::Circle(0.5f));
    auto& looks = ant.Add<LooksRound>();
    ant.Add<PhysicsBody>();
    ant.AddChild("jaws").Add<Collider>(Shape::Circle(0.2f), true);
    ant.SetActive(true);
    Steps(1);
    ant.SetActive(false);
    EXPECT_EQ(looks.seen, "leaf,leaf,");
}

TEST_F(QueryTest, ACircleFindsEachColliderOnceInOrder) {
    Thing("wall", {0, 0}, Shape::Chain({{-5, 2}, {0, 2}, {5, 2}}));
    Thing("far", {14, 0}, Shape::Circle(1));
    Thing("pond", {9, 0}, Shape::Circle(7), true);
    Walker("ant", {1, 0});
    std::string names;
    for (const Collider* found : Physics::InCircle({0, 0}, 3)) names += found->owner.Name() + " ";
    EXPECT_EQ(names, "wall pond ant ");
}

TEST_F(QueryTest, LayoutsNameCollidersBodiesAndLayers) {
    const PassingFolder folder;
    std::ofstream(folder.path / "map.xml") << R"(<layout>
        <layer name="Ants" passes="Ants"/>
        <layer name="Areas" finger="never"/>
        <object name="worker" layer="Ants" senses="2" trigger="no" capsule="1 0.5" body="dynamic"/>
        <object name="other" layer="Ants" at="0.2 0" circle="0.5" body="kinematic"/>
        <object name="portal" layer="Areas" at="2.4 0" box="1 1" offset="0 0.5" trigger="yes"/>
        <object name="wall" chain="0 5, 5 5" thickness="0.5"/>
      </layout>)";
    const std::string before = std::exchange(Layout::folder, folder.path.string());
    Layout::Load("map");
    Layout::folder = before;

    Object& worker = *Stage::Find("worker");
    worker.Add<Witness>();
    Steps(1);
    EXPECT_EQ(Of(worker).heard, Heard{"overlap begin portal"});
    EXPECT_EQ(worker.Get<Collider>()->Outline().form, Shape::Form::Capsule) << "the collider proper comes first";
    EXPECT_TRUE(Stage::Find("other")->Get<PhysicsBody>()->kinematic);
    EXPECT_EQ(NameAt({2.4f, 0.5f}), "") << "no finger finds an area";
    EXPECT_EQ(NameAt({0, 1.5f}), "") << "nor what a unit senses";
    EXPECT_EQ(NameAt({3, 5.2f}), "wall");
    EXPECT_EQ(Stage::TopLevel().size(), 4u) << "the rows of the table are no things";
}
