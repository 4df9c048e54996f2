#include "platform/sound/sound.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/picker.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/toggle.h"
#include "tests/errors.h"
#include "tests/platform/widgets/widget_fixture.h"

namespace {

class ButtonTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        button = &Put<Button>({0, 0}, {120, 50});
        button->pressed = [this] { ++presses; };
    }
    Button* button = nullptr;
    int presses = 0;
};

TEST_F(ButtonTest, APressCountsOnceWhenTheFingerIsLiftedOnIt) {
    Press({10, 10});
    EXPECT_TRUE(button->Held());
    EXPECT_EQ(presses, 0);
    Lift();
    EXPECT_EQ(presses, 1);
    Press({10, 10});
    Move({300, 10});
    Lift();
    EXPECT_EQ(presses, 1) << "lifted beside it";
    Press({300, 10});
    Move({10, 10});
    Lift();
    EXPECT_EQ(presses, 1) << "came down beside it";
}

TEST_F(ButtonTest, DoesNothingWhileNotPressableOrWhenItVanishedUnderTheFinger) {
    button->pressable = false;
    Tap({0, 0});
    EXPECT_NE(Interface::At(Canvas::ToScreen({0, 0})), nullptr) << "it still lets no finger through";
    button->pressable = true;
    Press({0, 0});
    button->owner.SetActive(false);
    button->owner.SetActive(true);
    Lift();
    EXPECT_EQ(presses, 0);

    Press({0, 0});
    button->pressable = false;
    Lift();
    button->pressable = true;
    EXPECT_FALSE(button->Held()) << "no finger is on it";
}

TEST_F(ButtonTest, WaitsUntilEveryAnswerHasCome) {
    std::string wait;
    button->pressed = [&] {
        ++presses;
        Button::InPress()->BeginWait();
        wait = Button::InPress()->BeginWait();
    };
    Tap({0, 0});
    EXPECT_EQ(Button::InPress(), nullptr);
    button->EndWait(wait);
    Tap({0, 0});
    EXPECT_EQ(presses, 1);
    button->EndWait(wait);
    Tap({0, 0});
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonTest, OnlyWhatItStoodForHasToWait) {
    auto& window = Put<Widget>({300, 0}, {200, 200});
    auto& harvest = Put<Button>({0, 0}, {120, 50}, &window.owner);
    std::vector<std::string> waits;
    harvest.pressed = [&] { waits.push_back(harvest.BeginWait()); };
    const auto press = [&](const char* plot) {
        window.StandFor(plot);
        Tap({300, 0});
        return waits.size();
    };
    EXPECT_EQ(press("first"), 1);
    EXPECT_EQ(press("second"), 2);
    EXPECT_EQ(press("first"), 2);
    harvest.EndWait(waits[0]);
    EXPECT_EQ(press("second"), 2);
    EXPECT_EQ(press("first"), 3);
}

TEST_F(ButtonTest, IsHeardOnceWhetherOrNotItSetsOffASoundOfItsOwn) {
    auto& toggle = Put<Toggle>({300, 0}, {60, 30});
    const int before = Sound::Asked();
    Tap({0, 0});
    EXPECT_EQ(Sound::Asked(), before + 1);
    Tap(toggle.Place().middle);
    EXPECT_EQ(Sound::Asked(), before + 2);
    button->pressed = [] { Sound::Play("gem"); };
    Tap({0, 0});
    EXPECT_EQ(Sound::Asked(), before + 3);
    button->pressable = false;
    Tap({0, 0});
    EXPECT_EQ(Sound::Asked(), before + 3);
}

TEST_F(ButtonTest, AFingertipReachesASmallOneThroughItsText) {
    button->size = {20, 20};
    button->Text().SetText("+");
    Tap({0, 0});
    Tap({20, -20});
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonTest, AListOnItIsPressedWithItUnlessItScrolls) {
    auto& list = Put<List>({0, 0}, {100, 40}, &button->owner);
    Put<Label>({0, 0}, {80, 20}, &list.owner);
    for (const int entries : {1, 5}) {
        list.Fill(entries, {});
        Interface::At({});
        Tap({0, 10});
        EXPECT_EQ(presses, 1) << entries;
    }
}

TEST_F(ButtonTest, AnErrorInItsHandlerEndsOnlyThePress) {
    ExpectErrors errors;
    button->pressed = [] { throw std::runtime_error("an error of this test"); };
    EXPECT_NO_THROW(Tap({0, 0}));
}

TEST_F(ButtonTest, OneThumbSteersWhileAnotherPresses) {
    auto& joystick = Put<Joystick>({-400, -200});
    Press({-400, -200}, 1);
    Move({-300, -200}, 1);
    EXPECT_EQ(joystick.Direction(), (Vec2{1, 0}));
    Press({0, 0}, 2);
    Lift(2);
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(joystick.Direction(), (Vec2{1, 0}));
    Lift(1);
    EXPECT_EQ(joystick.Direction(), Vec2{});
}

TEST_F(ButtonTest, TwoFingersHammerItInTurn) {
    button->quick = true;
    Press({}, 1);
    for (const auto& [lifted, down] : {std::pair(1, 2), {2, 1}, {1, 2}}) {
        Press({}, down);
        Lift(lifted);
    }
    EXPECT_EQ(presses, 3);
}

TEST_F(ButtonTest, AFingerOfTheInterfaceStaysItsOwnOverTheMap) {
    Press({0, 0});
    Move({300, 200});
    EXPECT_TRUE(Touches::OverInterface());
    Lift();
    RunFrames(1);
    EXPECT_FALSE(Touches::OverInterface());
}

TEST_F(WidgetTest, ToggleAndSliderTellChangesFromCodeToo) {
    auto& toggle = Put<Toggle>({0, 0});
    std::vector<float> told;
    toggle.changed = [&](bool on) { told.push_back(on); };
    toggle.Set(true);
    toggle.Set(true);
    toggle.SetSilently(false);
    Tap({0, 0});
    EXPECT_EQ(told, (std::vector<float>{1, 1}));

    told.clear();
    auto& slider = Put<Slider>({0, 200}, {300, 0});
    slider.SetLimits(0, 20);
    slider.changed = [&](float value) { told.push_back(value); };
    slider.Set(7.4f);
    slider.SetSilently(9);
    slider.Set(99);
    Press({-150, 200});
    Move({2, 200});
    Lift();
    EXPECT_EQ(told, (std::vector<float>{7, 20, 0, 10}));
    Press({-150, 200});
    slider.TouchLost();
    EXPECT_EQ(slider.Value(), 10);
}

TEST_F(WidgetTest, AListTakesTheFingerOverWhenItPulls) {
    auto& list = Put<List>({0, 0}, {200, 200});
    Put<Button>({0, 0}, {180, 60}, &list.owner);
    int presses = 0;
    list.Fill(10, [&](Object& entry, int) { entry.Get<Button>()->pressed = [&] { ++presses; }; });
    ASSERT_EQ(list.Entries().size(), 10u);
    Tap({0, 60});
    EXPECT_EQ(presses, 1);
    Press({0, 0});
    Move({0, 40});
    Move({0, 90});
    EXPECT_GT(list.Scrolled(), 40);
    Lift();
    EXPECT_EQ(presses, 1) << "it was scrolled, not pressed";
    list.Fill(2, {});
    RunFrames(1);
    Interface::At({});
    EXPECT_EQ(list.Scrolled(), 0) << "two entries fit";
}

TEST_F(WidgetTest, TheKnobOfAScrollBarGoesWithTheFinger) {
    auto& list = Put<List>({0, 0}, {200, 200});
    Put<Button>({0, 0}, {180, 60}, &list.owner);
    list.Fill(10, {});
    Interface::At({});
    Press({95, 80});
    Move({95, -90});
    Interface::At({});
    EXPECT_TRUE(list.AtEnd());
    Move({95, 80});
    EXPECT_LT(list.Scrolled(), 1);
    Lift();
}

TEST_F(WidgetTest, AFingerOnAGlidingListStopsItAndPressesNothing) {
    auto& list = Put<List>({0, 0}, {200, 200});
    Put<Button>({0, 0}, {180, 60}, &list.owner);
    int presses = 0;
    list.Fill(40, [&](Object& entry, int) { entry.Get<Button>()->pressed = [&] { ++presses; }; });
    RunFrames(40);
    const auto pull = [&](int rests) {
        Press({0, -80});
        for (const float y : {-60, -30, 0, 30, 60}) Move({0, y});
        RunFrames(rests);
        Lift();
    };
    pull(0);
    const float let = list.Scrolled();
    RunFrames(5);
    EXPECT_GT(list.Scrolled(), let + 20);
    Press({0, 20});
    const float halted = list.Scrolled();
    RunFrames(20);
    Lift();
    EXPECT_EQ(list.Scrolled(), halted);
    EXPECT_EQ(presses, 0) << "who can aim at what passes by?";
    Tap({0, 20});
    EXPECT_EQ(presses, 1);

    pull(12);
    const float rested = list.Scrolled();
    RunFrames(5);
    EXPECT_EQ(list.Scrolled(), rested) << "the finger had stopped it before it was lifted";
}

TEST_F(WidgetTest, OnlyOneFingerPullsAListOrSlider) {
    auto& list = Put<List>({0, 0}, {200, 200});
    Put<Button>({0, 0}, {180, 60}, &list.owner);
    int presses = 0;
    list.Fill(40, [&](Object& entry, int) { entry.Get<Button>()->pressed = [&] { ++presses; }; });
    RunFrames(40);
    Press({0, -60}, 1);
    Move({0, -40}, 1);
    Press({0, 60}, 2);
    Move({0, 80}, 2);
    Move({0, -20}, 1);
    EXPECT_EQ(list.Scrolled(), 20);
    Lift(2);
    Lift(1);
    EXPECT_EQ(presses, 0);

    auto& slider = Put<Slider>({0, 200}, {300, 0});
    slider.SetLimits(0, 20);
    Press({-150, 200}, 1);
    Press({150, 200}, 2);
    Lift(2);
    EXPECT_EQ(slider.Value(), 0);
}

class DragTest : public WidgetTest {
protected:
    /// Ten cards in a list that is too short for them; each entry has one that can be taken out.
    void SetUp() override {
        WidgetTest::SetUp();
        list = &Put<List>({0, 0}, {200, 200});
        Widget& entry = Put<Widget>({0, 0}, {180, 60}, &list->owner);
        Put<Button>({0, 0}, {180, 60}, &entry.owner, "card").owner.Add<Drag>();
        list->Fill(10, [this](Object& each, int number) {
            Object& card = each.Need("card");
            card.Get<Button>()->pressed = [this] { ++presses; };
            card.Get<Drag>()->dragged = [&card](Vec2 way) { card.SetLocalPosition(card.LocalPosition() + way); };
            card.Get<Drag>()->dropped = [this, number] { drops.push_back(number); };
        });
        Interface::At({});  // gives the entries their places
    }
    Object& Card(int number) { return list->Entries()[static_cast<size_t>(number)]->Need("card"); }

    List* list = nullptr;
    int presses = 0;
    std::vector<int> drops;
};

TEST_F(DragTest, BeginsAfterTenPointsAndTakesTheFingerFromButtonAndList) {
    Press({0, 70});
    Move({0, 61});
    EXPECT_TRUE(Card(0).Get<Button>()->Held());
    Lift();
    EXPECT_EQ(presses, 1) << "a finger is never quite still";

    Press({0, 70});
    Move({20, 90});
    EXPECT_FALSE(Card(0).Get<Button>()->Held());
    Move({300, 150});
    EXPECT_EQ(Card(0).LocalPosition(), (Vec2{300, 80})) << "as far as the finger, from where that came down";
    EXPECT_EQ(Interface::At(Canvas::ToScreen({300, 150})), Card(0).Get<Widget>()) << "its list does not clip it";
    EXPECT_TRUE(drops.empty());
    Lift();
    EXPECT_EQ(drops, std::vector{0});
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(list->Scrolled(), 0);
    EXPECT_NE(Interface::At(Canvas::ToScreen({300, 150})), Card(0).Get<Widget>());
}

TEST_F(DragTest, TakesNothingThatHasComeUnderTheFingerMeanwhile) {
    Press({0, 70});
    Card(0).Get<Button>()->StandFor("another creature");
    Move({40, 70});
    Lift();
    EXPECT_TRUE(drops.empty());
}

TEST_F(DragTest, LiesOverItsSiblingsMeanwhile) {
    Press({0, 70});
    Move({40, 2});
    EXPECT_EQ(Interface::At(Canvas::ToScreen({0, 2})), Card(0).Get<Widget>());
    Lift();
    EXPECT_EQ(Interface::At(Canvas::ToScreen({0, 2})), Card(1).Get<Widget>());
}

TEST_F(DragTest, EndsOnceHoweverTheFingerWasLost) {
    Press({0, 70});
    Move({100, 70});
    Touches::Forget();
    RunFrames(2);
    EXPECT_EQ(drops, std::vector{0});

    Press({0, 2});
    Move({100, 2});
    list->owner.SetActive(false);
    EXPECT_EQ(drops, (std::vector{0, 1}));
    list->owner.SetActive(true);
    Move({200, 2});
    Lift();
    EXPECT_EQ(drops, (std::vector{0, 1})) << "the same finger does not drag it again";
    EXPECT_FALSE(Drag::AnyUnderWay());
}

TEST_F(DragTest, ASteepPullScrollsAListThatIsTooLong) {
    Press({0, 70});
    Move({5, 85});
    Move({60, 140});
    EXPECT_GT(list->Scrolled(), 40);
    Lift();
    EXPECT_TRUE(drops.empty());

    list->Fill(2, {});
    RunFrames(1);
    Interface::At({});
    Press({0, 70});
    Move({0, -70});
    Lift();
    EXPECT_EQ(drops, std::vector{0}) << "there is nothing to scroll";
}

TEST_F(DragTest, WhatIsNotPressableStaysAndItsListScrolls) {
    Card(0).Get<Button>()->pressable = false;
    Press({0, 70});
    Move({0, 85});
    Move({0, 140});
    EXPECT_GT(list->Scrolled(), 40);
    Lift();
    EXPECT_TRUE(drops.empty());
}

TEST_F(WidgetTest, AClosedPanelIsGoneForFingersAtOnce) {
    auto& panel = Put<Panel>({0, 0}, {300, 300});
    panel.dims = true;
    EXPECT_NE(Interface::At(Canvas::ToScreen({600, 300})), nullptr) << "it lets nobody reach what lies below";
    panel.owner.SetActive(false);
    EXPECT_EQ(Panel::Closing().size(), 1u);
    EXPECT_EQ(Interface::At(Canvas::ToScreen({0, 0})), nullptr);
    RunFrames(20);
    EXPECT_TRUE(Panel::Closing().empty());
}

TEST_F(WidgetTest, AScriptLearnsWhyItCannotPress) {
    auto& window = Put<Panel>({0, 0}, {600, 400}, nullptr, "window");
    auto& build = Put<Button>({0, 0}, {120, 50}, &window.owner, "build");
    const auto obstacle = [](std::string_view path) { return Interface::PressPath(path).obstacle; };
    EXPECT_EQ(obstacle("build"), "");
    EXPECT_EQ(obstacle("window/build"), "");
    EXPECT_EQ(Interface::PressPath("build").screen, (Vec2{640, 360}));
    EXPECT_THAT(obstacle("uild"), testing::HasSubstr("there is no"));
    EXPECT_THAT(obstacle("window"), testing::HasSubstr("does nothing"));
    build.pressable = false;
    EXPECT_THAT(obstacle("build"), testing::HasSubstr("not pressable"));
    build.pressable = true;
    auto& cover = Put<Label>({0, 0}, {}, nullptr, "notice");
    cover.SetText("You cannot reach it.");
    EXPECT_THAT(obstacle("build"), testing::HasSubstr("covered by \"notice\""));
    cover.touchable = false;
    EXPECT_EQ(obstacle("build"), "");
    window.owner.SetPosition({900, 0});
    EXPECT_THAT(obstacle("build"), testing::HasSubstr("off the screen"));
    window.owner.SetActive(false);
    EXPECT_THAT(obstacle("build"), testing::HasSubstr("\"window\" is not active"));
}

TEST_F(WidgetTest, AScriptReachesEntriesThatAreScrolledAway) {
    auto& list = Put<List>({0, 0}, {200, 200}, nullptr, "army");
    Put<Button>({0, 0}, {180, 60}, &list.owner);
    list.Fill(10, {});
    const auto aim = Interface::PressPath("army/9");
    EXPECT_EQ(aim.obstacle, "");
    EXPECT_LT(std::abs(Canvas::FromScreen(aim.screen).y), 100);
}

// --- Pickers ---

class PickerTest : public WidgetTest {};

TEST_F(PickerTest, ShowsEveryColourThatIsWrittenDown) {
    auto& picker = Put<Picker>({});
    int calls = 0;
    picker.changed = [&](const Colour&) { ++calls; };
    for (const uint32_t hex : {0x000000, 0xffffff, 0x5d5d5d, 0xff8800, 0x12ab34, 0xacecef, 0x010203, 0xff00fe}) {
        picker.SetSilently(Colour::Hex(hex));
        EXPECT_EQ(picker.Value(), Colour::Hex(hex)) << std::hex << hex;
    }
    EXPECT_EQ(calls, 0);
    picker.Set(Colour::Hex(0xff8800));
    picker.Set(Colour::Hex(0xff8800));
    EXPECT_EQ(calls, 1);
}

TEST_F(PickerTest, AFingerStaysWithWhatItCameDownOnAndAGreyKeepsItsHue) {
    auto& picker = Put<Picker>({}, {344, 200});  // the field reaches from -172 to 128
    picker.SetSilently(Colour::Hex(0x00ff00));
    Press({0, 0});
    Move({-400, -400});
    EXPECT_EQ(picker.Value(), Colour::Hex(0x000000));
    Move({160, 400});  // over the strip
    EXPECT_EQ(picker.Value(), Colour::Hex(0x00ff00));
    Lift();
    Press({157, 0});
    EXPECT_EQ(picker.Value(), Colour::Hex(0x00ffff));
    Move({-100, -400});
    EXPECT_EQ(picker.Value(), Colour::Hex(0xff0000));
}

}  // namespace
