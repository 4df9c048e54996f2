/*
 * Puts widgets on a canvas 720 units high, with (0, 0) in the middle, and checks where they stand,
 * which of them are seen and which catch fingers. Place and StandOf give the place that follows
 * from anchor, parent and followed unit; Interface::At and Hears tell what a finger would meet
 * there. The WidgetLayoutTest cases go the whole way from a written window.xml through
 * Layout::Load to working buttons and error texts.
 */
#include <filesystem>
#include <fstream>
#include <future>

#include "platform/picture/map_drawing.h"
#include "platform/picture/textures.h"
#include "platform/picture/window.h"
#include "platform/stage/layout.h"
#include "platform/widgets/button.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/on_screen.h"
#include "platform/widgets/overlay.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/walk.h"
#include "tests/platform/widgets/widget_fixture.h"
#include "tools/passing_folder.h"

namespace {

TEST_F(WidgetTest, WhatIsAnchoredKeepsToItsEdgeInEveryWindow) {
    auto& panel = Put<Panel>({-20, -10}, {200, 100});
    panel.anchor = {1, 1};
    auto& inside = Put<Image>({5, 0}, {30, 30}, &panel.owner);
    inside.anchor = {-1, 0};
    // The canvas keeps its height of 720: at 2340 by 1080 a unit is 1.5 pixels, so the width is
    // 1560 units and the right edge lies at 780.
    for (const auto& [width, right, top] : {std::tuple{1280, 640.0f, 360.0f}, {2340, 780.0f, 360.0f}}) {
        Window::Open({.width = width, .height = width == 1280 ? 720 : 1080, .visible = false, .resizable = false});
        EXPECT_NEAR(panel.Place().Right(), right - 20, 0.01);
        EXPECT_NEAR(panel.Place().Top(), top - 10, 0.01);
        EXPECT_NEAR(inside.Place().Left(), right - 215, 0.01);
        Window::Close();
    }
}

TEST_F(WidgetTest, WhatIsPutWhereFreeLiesBesideOthersThatCatchFingers) {
    auto& mover = Put<Button>({}, {100, 100});
    Put<Button>({540, -300}, {200, 120});  // in the lower right corner
    Put<Image>({-300, 0}, {100, 100}).touchable = false;
    // The button covers x from 440 and y up to -240, and the mover keeps 8 away from it. For the
    // first wish it goes 208 aside rather than 128 up, for the second 18 up rather than 208 aside.
    const struct {
        Vec2 wanted, found;
    } cases[] = {{{590, -310}, {382, -310}},  // beside it rather than above it
                 {{590, -200}, {590, -182}},  // but not far around, where a step up is enough
                 {{-300, 0}, {-300, 0}},      // fingers pass through a picture
                 {{-900, 0}, {-590, 0}}};     // at the edge of the screen
    for (const auto& [wanted, found] : cases) {
        PutWhereFree(mover, wanted);
        EXPECT_LT(Distance(mover.Place().middle, found), 0.01f) << wanted.x << " " << wanted.y;
    }
    // This panel is larger than the screen of 1280 by 720, so no free place is left and the wish
    // itself is taken.
    Put<Panel>({}, {1300, 800}).colour = {0, 0, 0, 1};
    PutWhereFree(mover, {590, -310});
    EXPECT_LT(Distance(mover.Place().middle, {590, -310}), 0.01f) << "there is no other place";
}

TEST_F(WidgetTest, OverlaysLieOnTheScreenHoweverTheirUnitTurns) {
    Object& boss = Stage::Add("boss");
    boss.SetPosition({200, -100});
    boss.SetTurn(70);
    auto& overlay = Put<Overlay>({0, -50}, {400, 60}, &boss);
    overlay.anchor = {0, 1};
    // The top edge is 50 below the screen's at 360, and half the height of 60 below that is 280;
    // the boss's place and turn don't count.
    EXPECT_NEAR(Distance(overlay.Place().middle, {0, 280}), 0, 0.01);
    EXPECT_EQ(Widget::StandOf(overlay.owner).turn, 0);
}

TEST_F(WidgetTest, FollowersStayUprightOverTheirUnit) {
    Stage::Add("camera").Add<Camera>();
    Object& spider = Stage::Add("spider");
    spider.SetPosition({2, 1});
    spider.SetTurn(90);
    auto& follow = Put<Follow>({}, {}, &spider);
    follow.above = 1.5f;
    auto& bar = Put<Image>({0, 10}, {70, 12}, &follow.owner);
    // One unit of the world is 72 on the canvas: (2, 1 + 1.5) becomes (144, 180), and the bar sits
    // 10 higher.
    EXPECT_NEAR(Distance(bar.Place().middle, {144, 190}), 0, 0.01);
    EXPECT_EQ(Widget::StandOf(bar.owner).turn, 0);
    bar.Show("ui/bar");
    EXPECT_EQ(Interface::At(Canvas::ToScreen({144, 190})), &bar);
    spider.SetActive(false);
    EXPECT_EQ(Interface::At(Canvas::ToScreen({144, 190})), nullptr);
}

TEST_F(WidgetTest, ABubbleCanStayOnTheScreenWithoutItsUnit) {
    Stage::Add("camera").Add<Camera>();
    Object& boss = Stage::Add("boss");
    auto& bubble = Put<Follow>({}, {}, &boss);
    bubble.stays = true;
    // The bubble is held within the screen: at most 563.2 to the right and 230.4 up, which is 0.82
    // of the height from below, but as far as the very edge to the left and at the bottom.
    for (const auto& [at, seen] : {std::pair{Vec2{30, 1}, Vec2{0.44f * 1280, 72}},  // 0.94 of the way from the left
                                   {Vec2{-30, -30}, Vec2{-640, -360}},
                                   {Vec2{1, 30}, Vec2{72, 0.32f * 720}},
                                   {Vec2{1, 1}, Vec2{72, 72}}}) {
        boss.SetPosition(at);
        EXPECT_NEAR(Distance(Widget::StandOf(bubble.owner).middle, seen), 0, 0.1) << at.x << " " << at.y;
    }
}

// Only the visible entries of a list take time, so it may have hundreds.
TEST_F(WidgetTest, AListLeavesOutWhatIsScrolledOutOfSight) {
    auto& list = Put<List>({0, 0}, {200, 200});
    list.gap = {0, 0};
    auto& line = Put<Image>({0, 0}, {180, 50}, &list.owner);
    Put<Image>({60, 0}, {20, 20}, &line.owner, "icon");
    list.Fill(100, {});
    // Collects the lines by way of their icons, so it also shows that the children of a line out
    // of sight are left out.
    const auto seen = [] {
        std::set<std::string> lines;
        for (const auto& entry : Walk().entries) {
            if (entry.widget->owner.Name() == "icon") lines.insert(entry.widget->owner.Parent()->Name());
        }
        return lines;
    };
    EXPECT_EQ(seen(), (std::set<std::string>{"0", "1", "2", "3", "4"}));
    list.ScrollTo(2525);
    EXPECT_EQ(seen(), (std::set<std::string>{"50", "51", "52", "53", "54"}));
}

TEST_F(WidgetTest, APanelAppearsOnceItsPicturesAreLoadedAndHoldsUpNoFrame) {
    Window::Open({.width = 1280, .height = 720, .visible = false});
    std::promise<void> comes;
    const auto load = [came = comes.get_future().share()] {
        // Loading waits until the test lets it go, but at most 5 s, so a failed check can't leave
        // it waiting for ever.
        came.wait_for(std::chrono::seconds(5));
        return Pixels{1, 1, {255, 0, 0, 255}};
    };
    const Picture slow{.name = "slow", .page = Textures::Add(load), .pixels = {1, 1}, .low = {0, 1}, .high = {1, 0}};
    auto& panel = Put<Panel>({}, {100, 100});
    panel.owner.SetActive(false);
    Put<Button>({300, 0}, {100, 50}).pressed = [&] { panel.owner.SetActive(true); };
    RunFrames(10);
    panel.picture = &slow;
    Tap({300, 0});
    const auto heard = [] { return Interface::Hears(Canvas::ToScreen({})); };
    ASSERT_TRUE(panel.awaited);
    // The picture is still held back, so this frame must be drawn without waiting for it.
    MapDrawing::DrawFrame(false);
    EXPECT_TRUE(panel.awaited);
    EXPECT_FALSE(heard()) << "nobody can aim at what isn't seen";

    comes.set_value();
    Textures::FinishLoading();
    MapDrawing::DrawFrame(false);
    EXPECT_FALSE(panel.awaited);
    RunFrames(10);
    EXPECT_TRUE(heard()) << "what a press opens answers at once";
    Window::Close();
}

class WidgetLayoutTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        Layout::folder = folder.string();
    }
    void TearDown() override {
        // textOf is shared by the tests, so one that replaces it must not leave its own behind.
        Label::textOf = nullptr;
        WidgetTest::TearDown();
    }
    void Write(const std::string& text) const { std::ofstream(folder / "window.xml") << text; }
    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;
};

TEST_F(WidgetLayoutTest, AWindowCopiedFromATemplateClosesItself) {
    Write(R"(<panel name="window" size="600 400" title="Army" closes="yes"><button name="ok" says="OK"/></panel>)");
    Object& original = Layout::Load("window");
    Object& copy = original.CopyInactive();
    copy.SetPosition({0, -100});
    copy.SetActive(true);
    EXPECT_EQ(copy.Need<Label>("ok/text").Text(), "OK");
    RunFrames(30);
    // The copied close button must act on the copy's panel, not on the original it was copied
    // from.
    copy.Need<Button>("close").Press();
    EXPECT_FALSE(copy.Active());
    EXPECT_TRUE(original.Active());
}

TEST_F(WidgetLayoutTest, NamesWhatIsWrong) {
    Label::textOf = [](std::string_view) { return std::nullopt; };
    Write(
        R"(<panel><text name="a" says="upgarde"/><text name="b" align="centre"/><image picture="ui/papier"/></panel>)");
    Stage::TeachScene("window", [] { Layout::Load("window"); });
    Stage::OpenScene("window");
    try {
        RunFrames(1);
        FAIL() << "it opened";
    } catch (const std::runtime_error& error) {
        for (const char* part : {"upgarde", "centre", "ui/papier"}) EXPECT_THAT(error.what(), testing::HasSubstr(part));
    }
}

}  // namespace
