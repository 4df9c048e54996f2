#include "persistence/account.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/sound/sound.h"
#include "signed_in_fixture.h"

namespace {

class OptionsTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Press("optbt");
    }
    static void AskForReset(const char* typed) {
        Press("resetbt");
        TypeInto("confirmpanel/entrada", typed);
        Press("confirmpanel/confirm");
    }
    static bool CanConfirm() { return Interface::PressPath("confirmpanel/confirm").obstacle.empty(); }
    static Toggle& SwitchOf(const char* name) {
        return *Interface::Find("switches/" + std::string(name))->Get<Toggle>();
    }
};

TEST_F(OptionsTest, SwitchesCountOnceTheyAreConfirmed) {
    Notifications::Schedule(3, "Upgrade complete!", "", 3600);
    for (const char* name : {"music", "notif"}) SwitchOf(name).Set(false);
    Press("optCanvas/close");
    Press("optbt");
    EXPECT_TRUE(SwitchOf("music").On());

    for (const char* name : {"music", "notif"}) SwitchOf(name).Set(false);
    Press("okbt");
    EXPECT_FALSE(Puntos.menuopen);
    EXPECT_EQ(Music::Playing(), "");
    EXPECT_EQ(Settings::Whole("music", 1), 0);
    EXPECT_EQ(Settings::Whole("sfx", 0), 1);
    EXPECT_EQ(Puntos.shownoti, 0);
    std::vector<std::string> shown;
    const auto before = std::exchange(Notifications::show, [&](auto& title, auto&) { shown.push_back(title); });
    Services::SkipTime(7200);
    Run(0.1);
    Notifications::show = before;
    EXPECT_TRUE(shown.empty());
}

TEST_F(OptionsTest, AResetThatFailsCanBePressedAgain) {
    AskForReset("yes ");
    EXPECT_EQ(Interface::Find("confirmpanel/entrada")->Get<TextField>()->Text(), "");
    Press("confirmpanel/cancel");

    Services::SetOffline(true);
    AskForReset("Yes");
    ASSERT_TRUE(Until(CanConfirm, 5));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang.netstatus));
    Services::SetOffline(false);
    Run(5);
    EXPECT_TRUE(Saved().Exists());
    EXPECT_FALSE(Stage::Quitting());

    Press("confirmpanel/confirm");
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 6));
    EXPECT_FALSE(Saved().Exists());
    EXPECT_FALSE(Holder("anta").Exists());
}

TEST_F(OptionsTest, AResetThatWasCutOffCanBePressedAgainUntilItHasBegun) {
    AskForReset("yes");
    for (int frames = 1; frames < 20; ++frames) {
        for (int frame = 0; frame < frames; ++frame) Frame();
        Services::SetOffline(true);
        ASSERT_TRUE(Until([] { return Stage::Quitting() || CanConfirm(); }, 15));
        Services::SetOffline(false);
        if (Stage::Quitting()) break;
        Run(6);
        Press("confirmpanel/confirm");
    }
    EXPECT_TRUE(Stage::Quitting());
    EXPECT_TRUE(!Saved().Exists() || ColonyAccount::ResetBegan(Saved("pInfo"))) << "the next start knows";
}

TEST_F(OptionsTest, WhoIsInAClanCannotReset) {
    Puntos.hasclan = true;
    Press("resetbt");
    EXPECT_FALSE(Sees("confirmpanel"));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang.alreadyinclan));
}

TEST_F(OptionsTest, LoggingOutSavesAndForgetsWhoPlayed) {
    EXPECT_TRUE(SignIn::LastProvider());
    Puntos.leafammount = 45;
    Press("logoutbt");
    EXPECT_NE(Interface::PressPath("resetbt").obstacle, "");
    EXPECT_EQ(Saved("Resources/Leaves"), Data(45));
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 4));
    EXPECT_FALSE(SignIn::LastProvider());
    EXPECT_FALSE(Accounts::Current());
}

TEST_F(OptionsTest, TheExitSavesAndKeepsWhoPlayed) {
    Puntos.leafammount = 45;
    Press("exitbt");
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 4));
    EXPECT_EQ(Saved("Resources/Leaves"), Data(45));
    EXPECT_TRUE(SignIn::LastProvider());
}

}  // namespace
