/*
 * Starts a game for each test, opens its title and then checks which panels, scenes and account
 * values follow, be the player online, offline or faced with values the operators set.
 */
#include "loading_fixture.h"
#include "platform/services/device.h"
#include "state/account.h"
#include "texts/news.h"

namespace {

class EntranceTest : public LoadingTest {
protected:
    EntranceTest() { StartGame(); }

    static void OpenTitle() {
        Stage::OpenScene("Intro");
        // Either sign must show at once, since the title may have something to ask first; the
        // start button has five seconds.
        ASSERT_TRUE(Until([] { return Sees("asking") || Sees("startbt"); }, 0.1));
        ASSERT_TRUE(Until([] { return Sees("startbt"); }, 5));
    }
    static bool Loading() { return Stage::Scene() == "LoadingScene"; }
};

}  // namespace

TEST_F(EntranceTest, TheStartButtonAsksOnceAndThenSignsInByItself) {
    OpenTitle();
    Press("startbt");
    ASSERT_TRUE(Until([] { return Sees("loginpanel"); }, 1));
    EXPECT_FALSE(Sees("ways/apple"));
    Press("ways/facebook");
    ASSERT_TRUE(Until(Loading, 1));
    const std::string player = Puntos.account.fbid;

    // A second launch: the account is empty again until the button is pressed, and then the same
    // player returns without choosing a way.
    StartGame();
    OpenTitle();
    EXPECT_EQ(Puntos.account.fbid, "");
    Press("startbt");
    ASSERT_TRUE(Until(Loading, 1));
    EXPECT_EQ(Puntos.account.fbid, player);
}

TEST_F(EntranceTest, WhileOfflineThePlayerCanTryAgainOrPlayAsAGuest) {
    Services::SetOffline(true);
    OpenTitle();
    Press("startbt");
    ASSERT_TRUE(Until([] { return Sees("netwpanel"); }, 1));
    EXPECT_EQ(Reads("nettitle"), std::string(Lang::netstatus));
    Press("netwpanel/retry");
    // The panel goes at once and comes back, as the network is still off.
    EXPECT_FALSE(Sees("netwpanel"));
    ASSERT_TRUE(Until([] { return Sees("netwpanel"); }, 1.2));
    Press("netwpanel/guestbt");
    ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01"; }, 1));
    EXPECT_TRUE(Puntos.account.guest);
}

TEST_F(EntranceTest, TheOperatorsDressTheTitle) {
    TheWorld().Put("us1", "Pub/control", 1);
    TheWorld().Put("us1", "Pub/pbad", 1);
    OpenTitle();
    EXPECT_EQ(Puntos.account.customscreen, 1);
    EXPECT_FALSE(Sees("pbadbt")) << "not before the first sign-in";
    Settings::Set("logmethod", 2);
    OpenTitle();
    Run(0.2);
    EXPECT_TRUE(Sees("pbadbt"));
}
