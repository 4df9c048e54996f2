#include "interface/colony_menu.h"
#include "platform/input/touch.h"
#include "platform/services/notifications.h"
#include "platform/stage/layout.h"
#include "state/chambers.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/startup/loading_fixture.h"
#include "texts/interface.h"
#include "texts/shortages.h"

namespace {

/// A new player on the real home map. The server's time follows the game's clock.
class UpgradeTimeTest : public LoadingTest {
protected:
    void SetUp() override {
        Online::Reset();  // a guest may have played before
        Join("Ada");
        Services::FollowGameClock(1'700'000'000'000);
        Stage::TeachScene("Scene01", [] { Layout::Load("scenes/Scene01"); });
        Stage::OpenScene("Scene01");
        Run(3);
        Interface::Find("anthillpanel/nextlevel/build")->Get<Button>()->Press();
        Run(0.5);
        ASSERT_TRUE(Upgrading());
    }
    static bool Upgrading() { return ColonyMenu::The()->Upgrading(2); }
};

TEST_F(UpgradeTimeTest, APlayerInAnotherWindowIsNotifiedWhenItIsOver) {
    std::string told;
    const auto show = std::exchange(Notifications::show, [&told](const std::string& title, auto&) { told = title; });
    Stage::TellFocus(false);
    Run(21);
    Notifications::show = show;
    EXPECT_TRUE(Upgrading()) << "the map stands still";
    EXPECT_EQ(told, std::string(Lang::upgradecomplete));
    Stage::TellFocus(true);
    Run(0.1);
    EXPECT_FALSE(Upgrading());
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 1);
}

// The device may run fast: only the server's clock ends an upgrade.
TEST_F(UpgradeTimeTest, WaitsForTheServersClock) {
    Run(3);
    Services::SkipTime(-7200);  // the clock is set right: the upgrade, which began in the future, begins now
    Run(14);
    EXPECT_TRUE(Upgrading());
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 0);
    Run(2);
    EXPECT_FALSE(Upgrading());
}

TEST_F(UpgradeTimeTest, GemsFinishWhatTheyWerePaidFor) {
    constexpr int leaves = 1, fungus = 2;
    ColonyMenu& menu = *ColonyMenu::The();
    Puntos.stock.fungusammount = 10;
    Puntos.stock.gems = 5;
    menu.ClickRoom(leaves);
    menu.ClickBuildUpgrade();
    Run(0.1);
    ASSERT_TRUE(menu.Upgrading(leaves));
    Puntos.stock.gems = 0;
    menu.FinishwithGems();
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::nogems));

    Puntos.stock.gems = 5;
    menu.FinishwithGems();
    menu.FinishwithGems();  // impatient
    menu.ClickRoom(fungus);
    Run(0.5);
    EXPECT_EQ(Puntos.chambers[Chamber::Leaf].level, 1);
    EXPECT_TRUE(menu.Upgrading(fungus));
    EXPECT_EQ(menu.Selected(), fungus) << "the player has gone on to another page";
    EXPECT_EQ(Puntos.stock.gems, 4);
    EXPECT_EQ(Puntos.statistics.gemspent, 1);
}

// The page turns to the chamber that is ready, under a finger that was about to buy another one.
TEST_F(UpgradeTimeTest, AFingerOnUpgradeBuysNothingElseWhenThePageTurns) {
    constexpr int leaves = 1;
    Puntos.stock.fungusammount = Puntos.stock.leafammount = Puntos.stock.seedammount = 1000;
    Interface::Find("colonybt")->Get<Button>()->Press();
    ColonyMenu::The()->ClickRoom(leaves);
    Run(12);
    Touches::Press(1, Interface::PressPath("anthillpanel/nextlevel/build").screen);
    Run(6);
    ASSERT_FALSE(Upgrading());
    Touches::Lift(1);
    Run(0.5);
    EXPECT_FALSE(Upgrading()) << "nobody has asked for its next level";
    EXPECT_FALSE(ColonyMenu::The()->Upgrading(leaves));
}

TEST_F(UpgradeTimeTest, OnASlowLineOneChamberIsOrderedAfterTheOther) {
    Puntos.stock.fungusammount = Puntos.stock.leafammount = Puntos.stock.seedammount = 1000;
    ColonyMenu& menu = *ColonyMenu::The();
    Services::SetLag(2);
    for (const int chamber : {Chamber::Leaf, Chamber::Seed}) {
        menu.ClickRoom(chamber);
        Interface::Find("anthillpanel/nextlevel/build")->Get<Button>()->Press();
    }
    EXPECT_TRUE(Until([&] { return menu.Upgrading(Chamber::Leaf) && menu.Upgrading(Chamber::Seed); }, 9));
    Services::SetLag(0);
}

// The machine slept between the press and the answer.
TEST_F(UpgradeTimeTest, WhatIsFinishedCostsNothing) {
    Puntos.stock.gems = 5;
    Run(0.5);
    ColonyMenu::The()->FinishwithGems();
    Services::SkipTime(60);
    Run(0.1);
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 1);
    EXPECT_EQ(Puntos.stock.gems, 5);
}

}  // namespace
