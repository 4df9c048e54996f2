#include "interface/question.h"

#include "economy/gem_shop.h"
#include "interface/game_window.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class QuestionTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.stock.gems = 700;
    }
    Answer<bool> Offer(int price) {
        const Answer<bool> bought =
            GemShop::ConfirmationWindow({.type = GemShop::FusionChance, .price = price, .give = [this] { ++given; }});
        Frame();
        return bought;
    }
    int given = 0;
};

TEST_F(QuestionTest, GemsAreAskedForBeforeTheyArePaid) {
    EXPECT_FALSE(Wait(Offer(701)));
    EXPECT_FALSE(Sees("scripter/confirmpanel"));

    const Answer<bool> bought = Offer(300);
    EXPECT_EQ(Reads("scripter/confirmpanel/text"), "Purchase Fusion success chance for 300 gems?");
    Services::SetOffline(true);
    Press("scripter/confirmpanel/confirm");
    Run(4);
    EXPECT_FALSE(bought.Ready()) << "while offline the question stays open";
    Services::SetOffline(false);
    Run(1);
    Press("scripter/confirmpanel/confirm");
    EXPECT_TRUE(Wait(bought));
    EXPECT_EQ(Puntos.stock.gems, 400);
    EXPECT_EQ(given, 1);
    EXPECT_FALSE(Sees("scripter/confirmpanel"));
}

// The question lies over the window that asks it, and closes with it.
TEST_F(QuestionTest, HoweverItClosesItAnswers) {
    Press("armybt");
    const Answer<bool> left = Offer(300);
    EXPECT_TRUE(Sees("armypanel"));
    Interface::Find("armypanel/close")->Get<Button>()->Press();
    EXPECT_FALSE(Wait(left));
    EXPECT_FALSE(Sees("scripter/confirmpanel"));

    const Answer<bool> cancelled = Offer(300);
    Press("scripter/confirmpanel/cancel");
    EXPECT_FALSE(Wait(cancelled));
}

TEST_F(QuestionTest, WhatWasConfirmedCannotBeCancelled) {
    Press("armybt");
    const Answer<bool> confirmed = Offer(300);
    auto& window = *Interface::Find("scripter/confirmpanel");
    window.Need<Button>("confirm").Press();
    window.Need<Button>("confirm").Press();
    window.Need<Button>("cancel").Press();
    Interface::Find("armypanel/close")->Get<Button>()->Press();
    EXPECT_FALSE(Sees("armypanel"));
    EXPECT_TRUE(Sees("scripter/confirmpanel")) << "the player sees how it ends";
    EXPECT_FALSE(Wait(Offer(100))) << "while that lasts nothing else is asked";
    EXPECT_TRUE(Wait(confirmed));
    EXPECT_EQ(Puntos.stock.gems, 400);

    const Answer<bool> next = Offer(100);
    Press("scripter/confirmpanel/cancel");
    EXPECT_FALSE(Wait(next));
}

// The army's own question is inside the army window, which stays open as long as the question.
TEST_F(QuestionTest, ASilentServerDoesNotKeepThePanelOpen) {
    Press("armybt");
    auto& question = Interface::Find("armypanel/unlockpanel")->Need<Question>("");
    const Answer<bool> carried, answered = question.Ask({.text = "?", .confirm = [carried] { return carried; }});
    Frame();
    Press("armypanel/unlockpanel/confirm");
    Interface::Find("armypanel/close")->Get<Button>()->Press();
    Run(5);
    EXPECT_TRUE(Sees("armypanel/unlockpanel"));
    Run(5);
    EXPECT_FALSE(Sees("armypanel"));
    EXPECT_FALSE(answered.Ready());
    carried.Give(true);
    EXPECT_TRUE(Wait(answered));
}

// When the panel closes before the answer comes, the player may think that nothing was bought.
TEST_F(QuestionTest, WhoeverBuysAgainPaysOnce) {
    const Answer<bool> bought = Offer(300);
    Interface::Find("scripter/confirmpanel")->Need<Button>("confirm").Press();
    GameWindow::CloseAll();
    const Answer<bool> again = Offer(300);
    EXPECT_FALSE(Sees("scripter/confirmpanel"));
    EXPECT_FALSE(Wait(again));
    EXPECT_TRUE(Wait(bought));
    EXPECT_EQ(Puntos.stock.gems, 400);
    Offer(300);
    EXPECT_TRUE(Sees("scripter/confirmpanel"));
}

TEST_F(QuestionTest, TheToggleForManyAtOnceIsOffEachTime) {
    auto& question = Interface::Find("scripter/confirmpanel")->Need<Question>("");
    bool several = false;
    const auto ask = [&](const char* label) {
        question.Ask({.text = "?", .several = label, .confirm = [&] {
                          several = question.Several();
                          return true;
                      }});
        Frame();
    };
    ask("Discard 10");
    EXPECT_EQ(Reads("several/label"), "Discard 10");
    const Interface::Aim toggle = Interface::PressPath("several/toggle");
    EXPECT_EQ(toggle.obstacle, "");
    static_cast<Toggle*>(toggle.widget)->Set(true);
    Press("scripter/confirmpanel/confirm");
    EXPECT_TRUE(several);
    ask("Discard 10");
    Press("scripter/confirmpanel/confirm");
    EXPECT_FALSE(several);
    ask("");
    EXPECT_FALSE(Sees("several/toggle"));
}

}  // namespace
