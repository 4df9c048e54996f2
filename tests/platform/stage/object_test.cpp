/*
 * Builds small trees of objects and checks how they are found, switched on and off, copied,
 * attached and destroyed. Several components write their calls into the shared list told, which
 * ObjectTest empties before a test, and the order of its entries is then compared. Destroy takes
 * an object out of the scene at once but frees it at the end of the frame, so several tests run
 * one more frame before they look at references. A scene is built in the frame after OpenScene, so
 * faults in it come out of RunFrames.
 */
#include "platform/stage/object.h"

#include "platform/stage/layout.h"
#include "stage_fixture.h"

namespace {

std::vector<std::string> told;

struct Teller : Component {
    std::string word = "teller";
    void Created() override { told.push_back(word + " created"); }
    void Enabled() override { told.push_back(word + " enabled"); }
    void Started() override { told.push_back(word + " started"); }
    void Disabled() override { told.push_back(word + " disabled"); }
};

struct Pointer : Component {
    Ref<Object> part;
    Ref<Teller> component;
    Ref<Object> outside;
};

/// Comes into the scene in the middle of a frame.
struct Newcomer : Component {
    void Started() override { told.push_back("started"); }
    void PhysicsStep() override { told.push_back("step"); }
    void LateFrame() override { told.push_back("late"); }
};

struct Spawner : Component {
    Ref<Object> wanted;
    void Frame() override { wanted->SetActive(true); }
};

/// Has a copy constructor of its own, which copies its references one by one.
struct Carrier : Component {
    std::vector<Ref<Object>> load;
    Ref<Object> best;
    Carrier() = default;
    // Copies load by copying the references themselves and best by way of a plain pointer, so
    // ACopyPointsIntoItself can check that both ways lead into the copy.
    Carrier(const Carrier& other) : Component(other) {
        for (const auto& each : other.load) load.push_back(each);
        best = other.best.Get();
    }
};

/// Does something when its object leaves the scene.
struct Leaver : Component {
    std::function<void()> last;
    void Disabled() override { last(); }
};

class ObjectTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        told.clear();
    }
};

}  // namespace

TEST_F(ObjectTest, LookUpsByTagCountAtOnceAndStayValidWhileWalked) {
    for (int i = 0; i < 4; ++i) Stage::Add("ant " + std::to_string(i)).SetTag("Ant");
    Stage::Find("ant 1")->SetActive(false);
    std::string names;
    // The loop changes tags and destroys objects while it walks the result, so WithTag must give a
    // list that these changes leave alone. Ant 1 is inactive and is passed over, hence "023".
    for (Object* ant : Stage::WithTag("Ant")) {
        names += ant->Name().back();
        ant->SetTag("Dead");
        ant->Destroy();
    }
    EXPECT_EQ(names, "023");
    EXPECT_EQ(Stage::CountTag("Ant"), 0);
    EXPECT_EQ(Stage::CountTag("ant"), 0);
    Object& revived = Stage::Add("late");
    revived.SetTag("Ant");
    // The destroyed ants keep their places until the frame ends, so index 1 is still ant 1, which
    // becomes active only after "late" was added.
    Stage::TopLevel()[1]->SetActive(true);
    EXPECT_EQ(Stage::WithTag("Ant").front()->Name(), "ant 1") << "in order of creation, not of activation";
}

TEST_F(ObjectTest, FindsChildrenByPathWhileTheyAreInactive) {
    Object& unit = Stage::Add("unit");
    Object& bar = unit.AddChild("HPBar (big)");
    bar.AddChild("pbarMid").SetActive(false);
    bar.SetActive(false);
    ASSERT_NE(unit.Child("HPBar (big)/pbarMid"), nullptr);
    EXPECT_EQ(unit.Child("pbarMid"), nullptr);
    EXPECT_EQ(unit.Everything().size(), 3u);
    EXPECT_THROW(unit.Need("HPBar"), std::runtime_error);
}

TEST_F(ObjectTest, AllAreCreatedBeforeAnyIsStarted) {
    {
        // While this object lives, no handler is called, so word can be set after Add and still be
        // right in the first call.
        Stage::Building together;
        Stage::Add("a").Add<Teller>().word = "a";
        Stage::Add("b").Add<Teller>().word = "b";
        EXPECT_TRUE(told.empty());
    }
    RunFrames(1);
    Stage::Find("a")->SetActive(false);
    // Coming back into the scene calls Enabled again, but neither Created nor Started.
    Stage::TopLevel()[0]->SetActive(true);
    RunFrames(1);
    EXPECT_EQ(told, (std::vector<std::string>{"a created", "b created", "a enabled", "b enabled", "a started",
                                              "b started", "a disabled", "a enabled"}));
}

TEST_F(ObjectTest, AnObjectThatComesInTheMiddleOfAFrameIsStartedFirst) {
    Object& newcomer = Stage::Add("newcomer");
    newcomer.SetActive(false);
    newcomer.Add<Newcomer>();
    // The spawner switches the newcomer on in Frame, after this frame's physics step, so it gets
    // Started and LateFrame but no PhysicsStep.
    Stage::Add("spawner").Add<Spawner>().wanted = newcomer;
    RunFrames(1, 0.02);
    EXPECT_EQ(told, (std::vector<std::string>{"started", "late"}));
}

TEST_F(ObjectTest, ListsEverythingBelowInTheOrderOfTheTree) {
    Object& nest = Stage::Add("nest");
    nest.AddChild("queen").AddChild("crown").SetActive(false);
    nest.AddChild("store");
    nest.AddChild("door").SetSiblingIndex(0);
    std::string names;
    for (const Object* object : nest.Everything()) names += object->Name() + " ";
    EXPECT_EQ(names, "nest door queen crown store ");
}

TEST_F(ObjectTest, ACopyPointsIntoItself) {
    Object& original = Stage::Add("spider");
    // An inactive original keeps its Teller silent, so the two entries at the end come from the
    // copy's Created and Enabled; Started waits for a frame.
    original.SetActive(false);
    Object& leg = original.AddChild("leg");
    leg.Add<Teller>();
    auto& pointer = original.Add<Pointer>();
    pointer.part = leg;
    pointer.component = leg.Get<Teller>();
    pointer.outside = Stage::Add("web");
    auto& carrier = original.Add<Carrier>();
    carrier.load = {leg, leg, leg};
    carrier.best = leg;
    original.SetPosition({3, 4});

    Object& copy = original.CopyInactive();
    auto& copied = *copy.Get<Pointer>();
    EXPECT_EQ(copied.part.Get(), copy.Child("leg"));
    EXPECT_EQ(copied.component.Get(), copy.Child("leg")->Get<Teller>());
    EXPECT_EQ(copied.outside, pointer.outside);
    for (const auto& carried : copy.Get<Carrier>()->load) EXPECT_EQ(carried.Get(), copy.Child("leg"));
    EXPECT_EQ(copy.Get<Carrier>()->best.Get(), copy.Child("leg"));
    EXPECT_EQ(copy.Name(), "spider");
    EXPECT_EQ(copy.Position(), (Vec2{3, 4}));
    EXPECT_FALSE(copy.Active());
    EXPECT_TRUE(told.empty());
    copy.SetActive(true);
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(ObjectTest, AReferenceReadsNoneOnceItsObjectIsGone) {
    Object& parent = Stage::Add("parent");
    Ref<Object> child = parent.AddChild("child"), same = child;
    Ref<Teller> teller = child->Add<Teller>();
    child->BeginLife();
    // A new life leaves the object in place: the old reference still leads to it, as the next line
    // shows, but no longer counts as the same life.
    EXPECT_FALSE(child.SameLife());
    child->Destroy();
    parent.Destroy();
    RunFrames(1);
    EXPECT_FALSE(child);
    EXPECT_FALSE(same);
    EXPECT_FALSE(teller);
}

TEST_F(ObjectTest, AttachingCanKeepThePlaceInTheWorld) {
    Object& parent = Stage::Add("parent");
    parent.SetPosition({10, 0});
    parent.SetTurn(90);
    parent.SetLocalScale({2, 2});
    Object& child = Stage::Add("child");
    child.SetPosition({10, 4});
    child.Attach(&parent);
    // The child is 4 above the parent in the world; turned back by 90 degrees that is (4, 0), and
    // halved for the parent's scale it is (2, 0).
    EXPECT_NEAR(child.LocalPosition().x, 2, 1e-5);
    EXPECT_NEAR(child.Position().y, 4, 1e-5);
    EXPECT_NEAR(child.Scale().x, 1, 1e-5);
    child.Detach(false);
    EXPECT_NEAR(child.Position().x, 2, 1e-5);
    EXPECT_THROW(parent.Attach(&parent), std::logic_error);
}

TEST_F(ObjectTest, ChildrenDetachedFromADestroyedObjectLiveOn) {
    Object& ant = Stage::Add("ant");
    const Ref<Object> leaf = ant.AddChild("leaf"), hat = ant.AddChild("hat"), seed = ant.AddChild("seed");
    // Disabled runs while ant.Destroy() goes through the children, so the leaf leaves their list
    // in the middle of it and the hat must not be skipped.
    leaf->Add<Leaver>().last = [&] { leaf->Detach(); };
    ant.Destroy();
    EXPECT_FALSE(hat->InScene()) << "although the child before it was detached meanwhile";
    // Until the frame ends, a child of a destroyed object can still be saved by detaching it.
    seed->Detach();
    RunFrames(1);
    EXPECT_FALSE(hat);
    for (const auto& saved : {leaf, seed}) {
        ASSERT_TRUE(saved);
        EXPECT_TRUE(saved->InScene());
        saved->Destroy();
    }
    RunFrames(1);
    EXPECT_FALSE(leaf || seed);
}

TEST_F(ObjectTest, ASceneWithSomethingMissingListsAllOfIt) {
    struct Looks : Component {
        // Both missing parts must be named, so the first failed Need may not end Created while a
        // scene opens.
        void Created() override {
            owner.Need("window/title");
            owner.Need<Teller>("door");
        }
    };
    Stage::TeachScene("broken", [] { Stage::Add("hud").Add<Looks>(); });
    Stage::OpenScene("broken");
    try {
        RunFrames(1);
        FAIL() << "it opened";
    } catch (const std::runtime_error& error) {
        const std::string message = error.what();
        EXPECT_NE(message.find("hud/window/title"), message.npos) << message;
        EXPECT_NE(message.find("hud/door"), message.npos) << message;
    }
}

TEST_F(ObjectTest, KeptObjectsOutliveTheirScene) {
    Stage::TeachScene("first", [] {
        Stage::Add("music").KeepAcrossScenes();
        Stage::Add("panel").Add<Leaver>().last = [] { Stage::Add("crumbs"); };
    });
    Stage::TeachScene("second", [] {});
    Stage::OpenScene("first");
    RunFrames(1);
    Ref<Object> panel = Stage::Find("panel");
    Stage::OpenScene("second");
    RunFrames(1);
    EXPECT_FALSE(panel);
    EXPECT_NE(Stage::Find("music"), nullptr);
    EXPECT_EQ(Stage::Find("crumbs"), nullptr) << "an object that is added while a scene ends belongs to that scene";
}
