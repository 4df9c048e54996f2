#include "interface/notis.h"

#include "interface/colony_menu.h"
#include "platform/services/notifications.h"
#include "platform/services/services.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"
#include "texts/interface.h"
#include "texts/news.h"

namespace {

class NotisTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        Notifications::CancelAll();
        Notifications::show = [this](auto& title, auto& text) { shown.push_back(title + " " + text); };
    }
    void TearDown() override { Notifications::show = before; }

    /// The notifications that the device shows when this much time has passed outside the game.
    std::vector<std::string> After(double seconds) {
        Services::SkipTime(seconds);
        Notifications::ShowDue();
        return std::exchange(shown, {});
    }

    static void BeginUpgrade() {
        Open({{3, 2}});
        Puntos.stock.fungusammount = Puntos.stock.leafammount = 75;
        ColonyMenu::The()->ClickRoom(3);
        ColonyMenu::The()->ClickBuildUpgrade();
    }

    using Shown = std::vector<std::string>;
    Shown shown;
    const decltype(Notifications::show) before = Notifications::show;
};

TEST_F(NotisTest, APlayerAwayForADayIsRemindedOnce) {
    Open();
    EXPECT_EQ(After(3600), Shown());
    Open();
    EXPECT_EQ(After(86'390), Shown());
    EXPECT_EQ(After(20), Shown{"Come back! Your ants need you."});
    EXPECT_EQ(After(86'400), Shown());

    Open();
    Services::SkipTime(86'401);
    Notis::DropOverdueCall();  // as the game does when it starts
    EXPECT_EQ(After(0), Shown()) << "to somebody who has just come back";
}

TEST_F(NotisTest, TellsThatAChamberIsReadyUnlessThePlayerHasSeenIt) {
    for (const bool plays : {false, true}) {
        SetUp();
        BeginUpgrade();
        if (plays) Run(10.1);
        EXPECT_EQ(After(Puntos.chambers.seedupgradetime[2]), Shown());
        EXPECT_EQ(After(6), plays ? Shown() : Shown{"Upgrade complete! Seed storage chamber Lv.3"});
        TearDown();
    }
}

TEST_F(NotisTest, ARunningUpgradeIsAnnouncedAgainWhenNotificationsAreSwitchedOn) {
    BeginUpgrade();
    Notifications::CancelAll();
    Notis::Renew();
    EXPECT_EQ(After(20), Shown{"Upgrade complete! Seed storage chamber Lv.3"});
}

TEST_F(NotisTest, ReturningCreaturesAreAnnouncedAgainToo) {
    Open();
    constexpr int64_t saturday = 46'303, now = saturday * 86'400 + 36'000;
    Puntos.account.nettime = now * 1000;
    Puntos.map.creaturetimelast = now - Puntos.map.creaturetimer + 10;
    Puntos.map.redanttimelast = now - Puntos.map.redanttimer + 20;
    Puntos.map.vinetimelast = now - Puntos.map.vinetimer + 30;
    Puntos.map.aphidtimelast = now - Puntos.map.aphidtimer - 10;  // it was announced before
    Notifications::CancelAll();
    Notis::Renew();
    EXPECT_EQ(After(31),
              (Shown{Join({Lang::newcreaturetitle, " ", Lang::newcreature}),
                     Join({Lang::redants, " ", Lang::newredcolony}), Join({Lang::vine, " ", Lang::newvine})}));
}

TEST_F(NotisTest, AGuestsNotificationsEndWithTheColony) {
    BeginUpgrade();
    Stage::OpenScene("Intro");
    Run(0.1);
    EXPECT_EQ(After(3600), Shown());
}

}  // namespace
