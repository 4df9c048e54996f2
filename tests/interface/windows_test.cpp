#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/question.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "state/home_map.h"
#include "tests/creatures/hunt_fixture.h"
#include "units/steering.h"

namespace {

class WindowsTest : public HuntTest {
protected:
    static Object& Scripter() { return *Stage::Find("scripter"); }
    static void Press(const char* button) { Scripter().Need<Button>(button).Press(); }
    static bool IsOpen(const char* window) { return Scripter().Need(window).Active(); }
};

TEST_F(WindowsTest, OneWindowIsOpenAtATime) {
    Open();
    Press("buttons/mapbt");
    Press("buttons/colonybt");
    Press("buttons/armybt");
    EXPECT_FALSE(IsOpen("anthillpanel"));
    EXPECT_TRUE(IsOpen("armypanel"));
    EXPECT_TRUE(IsOpen("mappanel"));  // the map may stay open beside them
    EXPECT_TRUE(Puntos.map.menuopen);
    Press("buttons/armybt");
    EXPECT_FALSE(IsOpen("armypanel"));
    EXPECT_FALSE(Puntos.map.menuopen) << "the ant can be steered beside the map";
}

TEST_F(WindowsTest, GuestsAreOfferedNothingThatNeedsAnAccount) {
    Open();
    for (const char* offer : {"buttons/gembt", "battlepanel/deftab", "battlepanel/ranktab"}) {
        EXPECT_FALSE(IsOpen(offer)) << offer;
    }
}

TEST_F(WindowsTest, TheMapCoversNeitherTheArmysButtonsNorAWindow) {
    const auto free = [](const char* button) { return Interface::PressPath(button).obstacle.empty(); };
    Open();
    Press("buttons/mapbt");
    Run(0.5);
    EXPECT_TRUE(free("armybuttons/defbt"));
    EXPECT_TRUE(free("mappanel/close"));
    Press("buttons/popbt");
    Run(0.5);
    EXPECT_TRUE(free("populationRow/close"));
    EXPECT_FALSE(free("mappanel/close"));
    Press("buttons/popbt");
    Run(0.5);
    EXPECT_TRUE(free("mappanel/close"));
    Press("buttons/popbt");
    Press("buttons/mapbt");
    Run(0.5);
    EXPECT_TRUE(free("mappanel/close")) << "a press brings it forward";
}

TEST_F(WindowsTest, AWindowOnAnotherOneClosesWithIt) {
    Open();
    auto& confirm = Scripter().Need<GameWindow>("optCanvas/confirmpanel");
    int closed = 0;
    Press("buttons/optbt");
    confirm.Open();
    confirm.closed = [&] { ++closed; };
    EXPECT_TRUE(IsOpen("optCanvas"));
    Press("buttons/colonybt");
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(Puntos.map.menuopen);
    Press("anthillpanel/close");
    EXPECT_FALSE(Puntos.map.menuopen);
    Press("buttons/optbt");
    EXPECT_FALSE(IsOpen("optCanvas/confirmpanel"));
}

TEST_F(WindowsTest, QuestionsAboveAllWindowsAreAnsweredOneByOne) {
    Open();
    Press("buttons/gembt");
    Scripter().Need<GameWindow>("confirmpanel").Open();
    Scripter().Need<GameWindow>("claimquestion").Open();  // a slow server has only now found the store full
    Press("claimquestion/cancel");
    EXPECT_FALSE(IsOpen("claimquestion"));
    EXPECT_TRUE(IsOpen("confirmpanel"));
    Press("gempanel/close");
    EXPECT_FALSE(IsOpen("confirmpanel"));
}

TEST_F(WindowsTest, AConfirmedQuestionCoversNeitherTheNextWindowNorItsQuestions) {
    Open();
    for (const char* path : {"confirmpanel", "armypanel/confirmpanel"}) {
        SCOPED_TRACE(path);
        const Answer<bool> first, second;
        const auto ask = [&](const char* text, const Answer<bool>& confirmed) {
            return Scripter().Need<Question>(path).Ask({.text = text, .confirm = [confirmed] { return confirmed; }});
        };
        Press("buttons/armybt");
        const Answer<bool> before = ask("first", first);
        Scripter().Need(path).Need<Button>("confirm").Press();
        EXPECT_FALSE(ask("second", second).Get()) << "the first one is still seen";
        EXPECT_EQ(Scripter().Need<Label>("toast/text").Text(), "Loading...");
        Press("buttons/colonybt");
        EXPECT_FALSE(IsOpen(path));
        EXPECT_FALSE(IsOpen("armypanel"));

        Press("buttons/armybt");
        const Answer<bool> after = ask("second", second);
        first.Give(true);
        EXPECT_TRUE(before.Get());
        EXPECT_TRUE(IsOpen(path)) << "the second one isn't answered yet";
        Scripter().Need(path).Need<Button>("cancel").Press();
        EXPECT_FALSE(after.Get());
        GameWindow::CloseAll();
    }
}

TEST_F(WindowsTest, APriceCanBeReadOnAButtonThatIsPale) {
    Open();
    Press("buttons/gembt");
    auto& button = Scripter().Need<Button>("gempanel/nickpanel/entry/confirmnickbt");
    Scripter().Need("gempanel/nickpanel").SetActive(true);
    const Colour& price = button.owner.Need<Label>("price").colour;
    const Colour light = price;
    for (const bool now : {false, true, false}) {
        button.pressable = now;
        Interface::At({});
        EXPECT_EQ(price == light, now);
    }
}

TEST_F(WindowsTest, AWindowBringsAHiddenDisplayBack) {
    Open();
    const auto pressable = [] { return Scripter().Need<Button>("hudbt").pressable; };
    const auto seen = [] {
        return std::array{IsOpen("stocks"), IsOpen("buttons"), IsOpen("sky"), IsOpen("guidebt"), IsOpen("joystick")};
    };
    const auto before = seen();
    Press("hudbt");
    EXPECT_EQ(seen(), (std::array{false, false, false, false, before[4]}));
    Scripter().Need<GameWindow>("armypanel").Open();  // opened from the map, as the garden's is
    Run(0.05);
    EXPECT_TRUE(IsOpen("armypanel"));
    EXPECT_EQ(seen(), before);
    Run(3.5);
    EXPECT_FALSE(pressable()) << "while a window is open";
    Press("buttons/armybt");
    Run(0.05);
    EXPECT_TRUE(pressable());
}

TEST_F(WindowsTest, TheSmallMapTurnsToTheTreeAndBack) {
    Open();
    Press("buttons/mapbt");
    for (const bool tree : {true, false}) {
        Press("mappanel/treebt");
        EXPECT_EQ(IsOpen("mappanel/treemap"), tree);
        EXPECT_EQ(IsOpen("mappanel/map"), !tree);
    }
}

TEST_F(WindowsTest, NothingIsOpenAfterItsSceneHasEnded) {
    Open();
    Press("buttons/armybt");
    Open();
    EXPECT_FALSE(Puntos.map.menuopen);
    EXPECT_FALSE(IsOpen("armypanel"));
}

TEST_F(WindowsTest, TheLatestToastIsSeenForItsFullTime) {
    Open();
    for (const char* text : {"first", "second", "second"}) {
        Alerts::ShowAlert(text);
        Run(1.5);
        EXPECT_EQ(Scripter().Need<Label>("toast/text").Text(), text);
        EXPECT_EQ(Scripter().Need<Widget>("toast").alpha, 1);
    }
    Run(1.7);
    EXPECT_FALSE(IsOpen("toast"));
}

TEST_F(WindowsTest, MessagesAreReadOneAfterAnother) {
    Open();
    for (const char* text : {"first", "second", "first"}) Alerts::ShowAlertWindow(Alerts::News, text, "icon/grave");
    for (const char* text : {"first", "second"}) {
        EXPECT_EQ(Scripter().Need<Label>("window/text").Text(), text);
        Press("window/ok");
    }
    EXPECT_FALSE(IsOpen("window"));
}

TEST_F(WindowsTest, MessagesHideNoFightOfTheArmy) {
    Open({{Chamber::Queen, 2}});
    LiveAlone();
    MovePlayer::The()->Enter(::Place::Outside);
    Steering::The()->PutAt(home);
    Object& soldier = *Pool::TakeByTag("BlackSoldier");
    soldier.SetPosition(home);
    soldier.SetActive(true);
    ++Puntos.colony.antsoldierpop;
    MovePlayer::The()->CallSoldiers();
    const auto fights = [] { return MovePlayer::The()->ArmyFights(); };
    const auto opensWindow = [] {
        Alerts::ShowAlertWindow(Alerts::Outcome, "Upgrade complete!", "icon/chamber_seed");
        return IsOpen("window");
    };
    for (const Kind* kind : {Kind::Of("Spider"), &Kind::RedSoldier}) {
        SCOPED_TRACE(kind->word);
        Fighter& enemy = Stand("RedSoldier", home);
        enemy.Become(*kind);
        RunBeside(soldier, {1, 0}, enemy.owner, fights, 3);
        EXPECT_FALSE(opensWindow());
        EXPECT_EQ(Scripter().Need<Label>("toast/text").Text(), "Upgrade complete!");
        EXPECT_EQ(Scripter().Need<Image>("toast/about/icon").picture, &Pictures::Get("icon/chamber_seed"));
        enemy.owner.SetActive(false);
        Run(1.1);
        EXPECT_TRUE(opensWindow());
        Press("window/ok");
    }
}

}  // namespace
