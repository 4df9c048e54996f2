#include <gmock/gmock.h>

#include "homemap/move_player.h"
#include "persistence/account.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/sound/sound.h"
#include "platform/stage/pool.h"
#include "platform/widgets/drop_down.h"
#include "signed_in_fixture.h"
#include "startup/device_settings.h"
#include "state/clan.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "state/stocks.h"
#include "texts/interface.h"
#include "texts/limits.h"
#include "texts/news.h"

namespace {

class OptionsTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Press("optbt");
    }
    void TearDown() override {
        Lang::lang = 0;
        SignedInTest::TearDown();
    }
    /// Texts on the screen that are still in English, although they differ in German.
    static std::vector<std::string> EnglishLeft() {
        std::set<std::string_view> english;
        for (Text text{1}; text; ++text.key) {
            if (text[0] != text[7]) english.insert(text[0]);
        }
        std::vector<std::string> left;
        for (const Widget* widget : Widget::InScene()) {
            const auto* label = widget->owner.Get<Label>();
            if (label && english.contains(label->Text())) left.push_back(widget->owner.Path() + ": " + label->Text());
        }
        return left;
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
    EXPECT_FALSE(Puntos.map.menuopen);
    EXPECT_EQ(Music::Playing(), "");
    EXPECT_EQ(Settings::Whole("music", 1), 0);
    EXPECT_EQ(Settings::Whole("sfx", 0), 1);
    EXPECT_EQ(Puntos.settings.shownoti, 0);
    std::vector<std::string> shown;
    const auto before = std::exchange(Notifications::show, [&](auto& title, auto&) { shown.push_back(title); });
    Services::SkipTime(7200);
    Run(0.1);
    Notifications::show = before;
    EXPECT_TRUE(shown.empty());
}

TEST_F(OptionsTest, LanguageAndControlsChangeAtOnceAndForGood) {
    EXPECT_FALSE(EnglishLeft().empty());
    Press("optCanvas/close");
    Object& leaf = *Pool::TakeByTag("LeafPiece");
    leaf.SetActive(true);
    MovePlayer::The()->PickUpObject(leaf);
    Press("optbt");
    Interface::Find("switches/dropdown")->Get<DropDown>()->Set(6);  // Deutsch
    SwitchOf("joy").Set(true);
    SwitchOf("zoom").Set(false);
    EXPECT_FALSE(Sees("joystick"));
    Press("okbt");
    EXPECT_EQ(Reads("toast/text"), Lang::changessaved[7]);
    for (const char* button :
         {"mapbt", "popbt", "colonybt", "workersbt", "armybt", "shopbt", "gembt", "questbt", "optbt"}) {
        Press(button);
        EXPECT_THAT(EnglishLeft(), testing::IsEmpty()) << button;
    }
    EXPECT_TRUE(Sees("joystick"));
    EXPECT_TRUE(Sees("touchmenu/menu"));

    const auto holds = [] { return Lang::lang == 7 && Puntos.settings.joystickmode && Puntos.settings.zoomlock; };
    EXPECT_TRUE(holds());
    Lang::lang = 0;
    Puntos.settings.joystickmode = Puntos.settings.zoomlock = false;
    ReadDeviceSettings();
    EXPECT_TRUE(holds());
}

TEST_F(OptionsTest, ConfirmingWithoutAChangeLeavesLanguageAndMusic) {
    const std::string music = Music::Playing();
    Press("okbt");
    EXPECT_FALSE(Settings::Has("lang"));
    EXPECT_EQ(Music::Playing(), music);
}

TEST_F(OptionsTest, OnlyAWebAddressIsACommunity) {
    for (const auto& [address, offered] : {std::pair{"", false},
                                           {"file:///etc/passwd", false},
                                           {"mailto:a@b.c", false},
                                           {"https://burrowick.example/friends", true}}) {
        Press("optCanvas/close");
        Settings::Set("community", address);
        Press("optbt");
        EXPECT_EQ(Sees("discbt"), offered) << address;
    }
}

TEST_F(OptionsTest, AResetThatFailsCanBePressedAgain) {
    AskForReset("yes ");
    EXPECT_EQ(Interface::Find("confirmpanel/entrada")->Get<TextField>()->Text(), "");
    Press("confirmpanel/cancel");

    Services::SetOffline(true);
    AskForReset("Yes");
    ASSERT_TRUE(Until(CanConfirm, 5));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::netstatus));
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
    EXPECT_TRUE(!Saved().Exists() || ColonyAccount::ResetBegan(Saved("pInfo"))) << "the next start will finish it";
}

TEST_F(OptionsTest, AClanMemberCannotReset) {
    Puntos.clan.hasclan = true;
    Press("resetbt");
    EXPECT_FALSE(Sees("confirmpanel"));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::alreadyinclan));
}

TEST_F(OptionsTest, LoggingOutSavesAndForgetsWhoPlayed) {
    EXPECT_TRUE(SignIn::LastProvider());
    Puntos.stock.leafammount = 45;
    Press("logoutbt");
    EXPECT_NE(Interface::PressPath("resetbt").obstacle, "");
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 5));
    EXPECT_EQ(Saved("Resources/Leaves"), Data(45));
    EXPECT_FALSE(SignIn::LastProvider());
    EXPECT_FALSE(Accounts::Current());
}

TEST_F(OptionsTest, TheExitSavesAndKeepsWhoPlayed) {
    Puntos.stock.leafammount = 45;
    Press("exitbt");
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 4));
    EXPECT_EQ(Saved("Resources/Leaves"), Data(45));
    EXPECT_TRUE(SignIn::LastProvider());
}

TEST_F(OptionsTest, APlayerWhoLeavesWhileOfflineIsWarnedFirst) {
    Services::SetOffline(true);
    ASSERT_TRUE(Until(Online::IsOffline, 9));
    Press("logoutbt");
    Run(4);
    EXPECT_FALSE(Stage::Quitting());
    Stage::AskToQuit();
    Run(4);
    EXPECT_FALSE(Stage::Quitting());
    EXPECT_EQ(Reads("networkwarn"), "Connection error");
    Stage::AskToQuit();
    EXPECT_TRUE(Until([] { return Stage::Quitting(); }, 4));
    Services::SetOffline(false);
}

}  // namespace
