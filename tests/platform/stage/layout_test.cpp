/*
 * Writes small XML files into a folder of its own and loads them as object trees. LayoutTest
 * points Layout::folder there before a test, so that loading "nest" finds the nest.xml that Write
 * made. A correct file must yield placed objects with behaviours, a faulty one an error that names
 * what is wrong.
 */
#include "platform/stage/layout.h"

#include <filesystem>
#include <fstream>

#include "stage_fixture.h"
#include "tools/passing_folder.h"

namespace {

struct Digs : Component {};
const Behaviour digs("Digs", Behaviour::Adds<Digs>);

class LayoutTest : public StageTest {
protected:
    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;

    void SetUp() override {
        StageTest::SetUp();
        Layout::folder = folder.string();
    }
    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".xml")) << text; }
};

}  // namespace

TEST_F(LayoutTest, BuildsATreeWithBehaviours) {
    Write("nest", R"(<layout>
        <object name="nest" at="2 -90"><object name="queen" at="1 0.5" tag="Queen" does="Digs"/>
        <use file="door"/></object></layout>)");
    Write("door", R"(<object name="door" active="no"/>)");
    Object& nest = Layout::Load("nest");
    // Places add up down the tree: the nest at (2, -90) and the queen at (1, 0.5) within it give
    // (3, -89.5).
    EXPECT_EQ(Stage::FirstWithTag("Queen")->Position(), (Vec2{3, -89.5f}));
    EXPECT_NE(nest.Child("queen")->Get<Digs>(), nullptr);
    EXPECT_FALSE(nest.Child("door")->InScene());
}

TEST_F(LayoutTest, ListsEveryFaultOfAScene) {
    Write("faulty", R"(<layout><objekt name="a"/><object name="b" at="1 x" colour="red" does="Flies"/>
        <use file="nowhere"/></layout>)");
    Stage::TeachScene("faulty", [] { Layout::Load("faulty"); });
    Stage::OpenScene("faulty");
    try {
        // OpenScene only asks for the scene; it is built in the next frame, so the error comes out
        // of RunFrames.
        RunFrames(1);
        FAIL() << "it opened";
    } catch (const std::runtime_error& error) {
        const std::string message = error.what();
        for (const char* part : {"objekt", "at=\"1 x\"", "colour", "Flies", "nowhere"}) {
            EXPECT_NE(message.find(part), message.npos) << part << " is not in: " << message;
        }
    }
}
