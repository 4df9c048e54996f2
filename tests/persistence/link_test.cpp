/*
 * Breaks, slows and restores the connection, or lets another device take the colony over, and
 * watches what the player is told, what is saved and how the clock goes on. LinkTest first writes
 * a colony and then starts Online::Watch, so each test begins with a link that is up and being
 * watched. Warnings are collected in order, with an empty text standing for a warning taken away.
 */
#include "colony_fixture.h"
#include "persistence/account.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/stocks.h"
#include "texts/news.h"

namespace {

class LinkTest : public ColonyTest {
protected:
    std::vector<Text> warnings;

    void SetUp() override {
        ColonyTest::SetUp();
        // Set after the base SetUp, because that assigns an empty `homeMap` and would drop the
        // handler.
        homeMap.showWarning = [this](Text text) { warnings.push_back(text); };
        SaveData::InitialWrite();
        Tree();
        Online::Watch();
        Run(1);
    }
};

}  // namespace

TEST_F(LinkTest, AnotherDeviceTakesOverAndThisOneSaysSoAndWritesNothingMore) {
    std::string told;
    // The old function is kept and put back below, since the replacement refers to a local
    // variable of this test.
    const auto show = std::exchange(Notifications::show, [&told](const std::string& title, auto&) { told = title; });
    SaveData::SaveAll(true);
    Tree();
    Services::SetOffline(true);
    // Saved while offline, so this value waits; once the other device owns the colony it must not
    // be sent, and the tree keeps 0 gems.
    Puntos.stock.gems = 999;
    SaveData::SaveResources();
    Run(5);
    Put("pInfo/ID", "another device");
    Services::SetOffline(false);
    // One frame at a time, at most ten seconds, so that the loop ends as soon as the game begins
    // to quit.
    for (int i = 0; i < 600 && !Stage::Quitting(); ++i) Run(1.0 / 60);

    Notifications::show = show;
    EXPECT_TRUE(Stage::Quitting());
    EXPECT_EQ(told, std::string(Lang::playedelsewhere));
    SaveData::SaveAll(true);
    EXPECT_EQ(Tree().At("Resources/Gems"), Data(0));
    EXPECT_EQ(Tree().At("pInfo/ID"), Data("another device"));
}

TEST_F(LinkTest, ACutCableWarnsAndHealsByItselfAndLosesNothing) {
    ASSERT_TRUE(Wait(Online::Check()));
    Services::SetOffline(true);
    const double asked = Clock::Real();
    EXPECT_FALSE(Wait(Online::Check()));
    EXPECT_LE(Clock::Real() - asked, 3.1);
    EXPECT_EQ(Online::Shown(), Online::Warning::Offline);

    Puntos.stock.fungusammount = 40;
    SaveData::SaveResources();
    // The save has to outlast 20 seconds without a connection and arrive without being asked for
    // again.
    Run(20);
    Services::SetOffline(false);
    Run(10);
    EXPECT_EQ(Online::Shown(), Online::Warning::None);
    EXPECT_EQ(warnings.back(), Text());
    EXPECT_TRUE(Wait(Online::Check()));
    EXPECT_EQ(Tree().At("Resources/Fungus"), Data(40));
}

TEST_F(LinkTest, ASlowAnswerIsWaitedForButNotForEachPressOnceTheConnectionIsBroken) {
    Online::Reset();
    Services::SetLag(4);
    // The limit of 10 seconds leaves room for an answer that takes 4.
    EXPECT_TRUE(Wait(Online::AskTime(Outbox::Colony(), 10)));  // as when the colony is loaded
    Online::Watch();
    warnings.clear();
    Run(20);
    EXPECT_TRUE(Wait(Online::Check()));
    EXPECT_TRUE(warnings.empty());
    Services::SetOffline(true);
    Run(12);
    const double asked = Clock::Real();
    EXPECT_FALSE(Wait(Online::Check()));
    // A fresh break may cost a press about 3 seconds, as in the test before; after 12 seconds
    // offline the break is known and a press is refused within about one.
    EXPECT_LE(Clock::Real() - asked, 1.1);
    Services::SetOffline(false);
    Services::SetLag(0);
}

TEST_F(LinkTest, AfterReconnectingNoWrongTimeIsSaved) {
    Puntos.chambers[Chamber::Queen].level = 2;
    Services::SetOffline(true);
    Run(10);
    ServerTime::Learn(5);  // the clock has gone wrong meanwhile
    Services::SetOffline(false);
    Data seen;
    for (int frame = 0; frame < 600 && !seen.Exists(); ++frame) {
        // Tried and looked at in every frame, to catch the first time written and not a later,
        // corrected one. It must lie past midnight of `today`; if nothing is written, 0 fails the
        // check.
        SaveData::MarkOnline();
        RunFrame();
        seen = Services::Look("bdm", "Match/" + Puntos.account.fbid + "/log");
    }
    EXPECT_GT(seen.Whole().value_or(0), int64_t{today} * 86'400);
}

TEST_F(LinkTest, TimeGoesOnBetweenTwoAnswers) {
    const int64_t before = Puntos.account.nettime;
    Run(10);
    EXPECT_NEAR(Puntos.account.nettime - before, 10'000, 100);
}

TEST_F(LinkTest, TheClockGoesOnWhenTheConnectionBreaksBeforeTheTimestampIsRead) {
    const double started = Clock::Real();
    const int64_t then = Puntos.account.nettime;
    const Answer<bool> asked = Online::AskTime(Outbox::Colony());
    RunFrame();
    Stage::hooks.endOfFrame = [] { Services::SetOffline(true); };  // the write has its answer, the read goes out next
    RunFrame();
    Stage::hooks.endOfFrame = Services::EndOfFrame;
    Run(60);
    Services::SetOffline(false);
    ASSERT_TRUE(Wait(asked));
    // The timestamp was written before the break and is read a minute later. Taken as the present,
    // it would set the clock back by that minute.
    EXPECT_NEAR(Puntos.account.nettime - then, (Clock::Real() - started) * 1000, 100);
}

TEST_F(LinkTest, WindowsSaveOncePerInterval) {
    Stage::Add("database").Add<SaveData>();
    int saves = 0;
    homeMap.clanStillOnline = [&saves] { ++saves; };  // called once by each full save
    Puntos.clan.hasclan = true;
    const double start = Clock::Real();
    // Seconds count from the start, so each Run covers only what is left. A pause of 50 seconds
    // gives two saves: the tries at 10 and 49 come too soon, the one at 51 does not.
    for (double second : {0, 10, 49, 51}) {
        Run(start + second - Clock::Real());
        SaveData::SaveAll(false);
    }
    EXPECT_EQ(saves, 2);

    ColonyAccount::LogOut();
    SaveData::SaveAll(false);
    Run(3.5);
    EXPECT_TRUE(Stage::Quitting());
}
