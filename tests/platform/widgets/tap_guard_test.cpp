#include "platform/widgets/tap_guard.h"

#include "platform/widgets/button.h"
#include "platform/widgets/list.h"
#include "platform/widgets/panel.h"
#include "tests/platform/widgets/widget_fixture.h"

namespace {

/// Taps like somebody who doesn't look: they don't wait until a finger is heard.
class TapGuardTest : public WidgetTest {
protected:
    Button& Add(Vec2 at, std::string name, Object* in = nullptr) {
        auto& button = Put<Button>(at, {120, 50}, in, name);
        button.pressed = [this, name] { pressed += name; };
        return button;
    }
    static void TapBlindly(Vec2 at) {
        Touches::Press(0, Canvas::ToScreen(at));
        RunFrames(1);
        Lift();
    }
    static void Wait(double seconds) { RunFrames(static_cast<int>(seconds * 60)); }
    /// What was pressed since the last call.
    std::string Pressed() { return std::exchange(pressed, {}); }
    void Tell(char name) { pressed += name; }

    static constexpr Vec2 here{}, there{0, 200};

private:
    std::string pressed;
};

TEST_F(TapGuardTest, WhatComesByItselfCanBeReadBeforeItIsPressed) {
    Add(here, "a");
    Wait(0.4);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "");
    Wait(0.2);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "a");

    Wait(0.1);
    Add(there, "b");
    Stage::RunFrame(2);  // the game has stood still, and has shown one picture
    TapBlindly(there);
    EXPECT_EQ(Pressed(), "");
}

TEST_F(TapGuardTest, ADoubleClickOnlyOpensAndTheRestOfTheWindowAnswersAtOnce) {
    Panel& window = Put<Panel>(here, {600, 600}, nullptr, "window");
    window.dims = true;
    window.owner.SetActive(false);
    Add(here, "buy", &window.owner);
    Add(there, "read", &window.owner);
    Button& card = Put<Button>(here, {120, 50});
    card.pressed = [&] { window.owner.SetActive(true); };
    card.owner.SetPosition(here);
    window.order = 1;
    Wait(1);
    for (const double apart : {0.1, 0.2, 0.35}) {
        TapBlindly(here);
        ASSERT_TRUE(window.owner.InScene());
        for (int more = 0; more < 3; ++more) {
            Wait(apart);
            TapBlindly(here);
        }
        EXPECT_EQ(Pressed(), "") << apart;
        TapBlindly(there);
        EXPECT_EQ(Pressed(), "read") << apart;
        Wait(0.5);
        TapBlindly(here);
        EXPECT_EQ(Pressed(), "buy") << apart;
        window.owner.SetActive(false);
        Wait(1);
    }
}

TEST_F(TapGuardTest, QuickPressesOnOneButtonAllCount) {
    Add(here, "a");
    Wait(1);
    for (int i = 0; i < 5; ++i) TapBlindly(here);
    EXPECT_EQ(Pressed(), "aaaaa");
}

TEST_F(TapGuardTest, QuickPressesOnNeighboursAllCount) {
    Add(here, "a");
    Add({0, 52}, "b");
    Wait(1);
    for (const float y : {15, 40, 32, 14}) TapBlindly({0, y});
    EXPECT_EQ(Pressed(), "abba");
}

TEST_F(TapGuardTest, TheMapDoesNotNoticeTheSecondClickOnACross) {
    Button& cross = Put<Button>(here, {50, 50});
    cross.pressed = [&] { cross.owner.SetActive(false); };
    Wait(1);
    TapBlindly(here);
    Press(there);
    EXPECT_FALSE(Touches::OverInterface()) << "elsewhere it does at once";
    Lift();
    Touches::Press(0, Canvas::ToScreen(here));
    RunFrames(1);
    EXPECT_TRUE(Touches::OverInterface());
}

TEST_F(TapGuardTest, AfterDropEveryTapOnTheMapWalksButAfterWaterTheAntStays) {
    Button& button = Put<Button>(here, {50, 50});
    button.quick = true;
    button.pressed = [&] { button.owner.SetActive(false); };
    for (const bool yields : {true, false}) {
        button.yields = yields;
        button.owner.SetActive(true);
        TapBlindly(here);
        for (int tap = 0; tap < 2; ++tap) {
            Touches::Press(0, Canvas::ToScreen(here));
            RunFrames(1);
            EXPECT_EQ(Touches::OverInterface(), !yields);
            Lift();
        }
        Wait(0.5);
    }
}

TEST_F(TapGuardTest, AFingerDoesNothingForSomebodyElse) {
    Button& button = Add(here, "a");
    button.StandFor("anna");
    for (const auto& [now, result] : {std::pair{"anna", "a"}, {"bert", ""}, {"bert", "a"}}) {
        Press(here);
        button.StandFor(now);
        Lift();
        EXPECT_EQ(Pressed(), result) << now;
    }
    button.StandFor("clara");
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "") << "nobody can have read her name yet";
}

TEST_F(TapGuardTest, ARowThatMovesUpIsNotPressedInsteadOfTheOneAbove) {
    auto& list = Put<List>(here, {200, 300});
    list.fixed = true;
    Add({}, "1", &list.owner);
    Add({}, "2", &list.owner);
    Interface::At({});  // gives the rows their places
    Wait(1);
    const Vec2 first = list.Entries()[0]->Get<Widget>()->Place().middle;
    list.Entries()[0]->SetActive(false);
    Interface::At({});
    TapBlindly(first);
    EXPECT_EQ(Pressed(), "");
    Wait(0.5);
    TapBlindly(first);
    EXPECT_EQ(Pressed(), "2");
}

TEST_F(TapGuardTest, AListThatScrollsByItselfPutsNoOtherRowUnderTheFinger) {
    auto& list = Put<List>(here, {200, 200});
    Put<Button>({}, {180, 60}, &list.owner);
    std::string names = "abcde";
    const auto show = [&] {
        list.Fill(static_cast<int>(names.size()), [&](Object& row, int number) {
            const char name = names[static_cast<size_t>(number)];
            row.Get<Button>()->StandFor({&name, 1});
            row.Get<Button>()->pressed = [this, name] { Tell(name); };
        });
        Interface::At({});  // gives the rows their places
    };
    show();
    list.ScrollToEnd();
    Interface::At({});
    Wait(1);
    names = "abcd";  // the last one has gone, and the others move down
    show();
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "");
    Wait(0.5);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "c");
}

TEST_F(TapGuardTest, WhatAQuestionCoveredIsNotPressedWhenItCloses) {
    Add(here, "card");
    Add(there, "other");
    Button& confirm = Add(here, "confirm");
    Wait(1);
    TapBlindly(here);
    Wait(1);
    confirm.owner.SetActive(false);  // the server has answered
    Wait(0.3);
    TapBlindly(here);
    TapBlindly(there);
    EXPECT_EQ(Pressed(), "confirmother");
    Wait(0.5);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "card");
}

TEST_F(TapGuardTest, AFingerOnItsWayToAWindowThatClosesPressesNothingBelow) {
    Panel& window = Put<Panel>(here, {600, 600}, nullptr, "window");
    window.dims = true;
    window.order = 1;
    Add(here, "card");
    const auto close = [&](double after) {
        window.owner.SetActive(true);
        Wait(1);
        TapBlindly(there);  // on the window
        Wait(after);
        window.owner.SetActive(false);
        Wait(0.1);
        TapBlindly(here);
        return Pressed();
    };
    EXPECT_EQ(close(0.1), "card") << "the window has answered, and the player goes on";
    EXPECT_EQ(close(2), "");
    Wait(0.5);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "card");
}

TEST_F(TapGuardTest, ButtonsForFightsHaveNoGuard) {
    Put<Widget>(here, {}, nullptr, "group").quick = true;
    Button& attack = Add(here, "a", Stage::Find("group"));
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "a");
    Press(here);
    attack.StandFor("another enemy");
    Lift();
    EXPECT_EQ(Pressed(), "a");
}

TEST_F(TapGuardTest, ADoubleClickInAFightGivesOneOrder) {
    Put<Widget>(here, {}, nullptr, "group").quick = true;
    Button &attack = Add(here, "a", Stage::Find("group")), &retreat = Add(here, "r", Stage::Find("group"));
    retreat.owner.SetActive(false);
    attack.owner.SetActive(false);
    TapBlindly(here);  // on the map, as when the ant is sent somewhere
    attack.owner.SetActive(true);
    TapBlindly(here);
    attack.owner.SetActive(false);
    retreat.owner.SetActive(true);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "a");
    Wait(0.5);
    TapBlindly(here);
    EXPECT_EQ(Pressed(), "r");
}

}  // namespace
