#include "persistence/online.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/matching/find_opponent.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/interface.h"
#include "texts/limits.h"
#include "texts/shortages.h"

namespace {

class BattleWindowTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Stage::TeachScene("PVPScene", [] { Stage::Add("arena"); });
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.colony.antsoldierpop = 12;
        Puntos.raid.pherobdaily = 2;
        OpenWindow();
    }
    /// The next press doesn't get the answer to an earlier question whether the game is online, which comes sooner.
    static void AskAnew() { Wait(Online::Check()); }
    static int64_t Now() { return Puntos.account.nettime / 1000; }
    Data Tokens() { return Saved("Premium/PheroBattles"); }
    Data Own(const std::string& key) { return Look("bdm", "Match/" + Puntos.account.fbid + "/" + key); }
    void Meet(const std::string& id, int strength, int64_t seen, const std::string& more = "") {
        const std::string match = R"({"elo": 990, "pvps": )" + std::to_string(strength) + R"(, "log": )" +
                                  std::to_string(Now() - seen) + more + "}";
        TheWorld().Put("bdm", "Match/" + id, *Data::FromJson(match));
        TheWorld().Put("bdp", "PVP/" + id, *Data::FromJson(R"({"Rating": 1000, "DefVars": {"Workers": 20}})"));
    }
    static std::string Shield(int64_t left) {
        return R"(, "shpr": 12, "sh": )" + std::to_string(Now() + left - 12 * 3600);
    }
    static bool Raids() {
        return Until([] { return Stage::Scene() == "PVPScene"; }, 5);
    }
    /// Returns home as after a raid, without the raid.
    static void GoHome() {
        Puntos.raid.returnfrompvp = true;
        Stage::OpenScene("Scene01");
        ASSERT_TRUE(Until([] { return Sees("battlebt") && !Sees("loadingpanel"); }));
        OpenWindow();
    }
    /// Opening it saves everything and recalculates `pvpscore`, so that is set afterwards.
    static void OpenWindow() {
        Press("battlebt");
        Run(0.5);
        Puntos.raid.pvpscore = 200;
    }
    static bool Tells(Text text) {
        return Until([=] { return Reads("toast/text") == std::string(text); }, 12);
    }
};

}  // namespace

TEST_F(BattleWindowTest, TheFreeOpponentNearestInStrengthIsRaided) {
    constexpr int64_t hour = 3600, fiveDays = 432'000;
    Meet("playing", 200, 700);
    Meet("raided", 200, hour, R"(, "uat": )" + std::to_string(Now() - 100));
    Meet("shielded", 200, hour, Shield(100));
    Meet("next", 211, hour, Shield(1));
    Meet("gone", 190, hour);
    Meet("away", 191, fiveDays + 1, Shield(100));
    Meet("homeless", 210, hour);
    TheWorld().Put("bdm", "Match/broken", *Data::FromJson(R"({"elo": 990, "pvps": "x", "log": 5})"));
    Press("findbt");
    ASSERT_TRUE(Until([] { return Sees("loadingpanel"); }, 5));
    EXPECT_EQ(Puntos.raid.currentenemyid, "away");
    EXPECT_FALSE(Puntos.raid.currentenemyinactive);
    Run(2.5);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    ASSERT_TRUE(Raids());

    // The opponents left from the first search are checked again, one by one. Players who are new since then aren't
    // found.
    GoHome();
    Meet("new", 200, hour);
    TheWorld().Put("bdm", "Match/gone", {});
    TheWorld().Put("bdp", "PVP/homeless", {});
    Press("findbt");
    ASSERT_TRUE(Raids());
    EXPECT_EQ(Puntos.raid.currentenemyid, "next");
    EXPECT_TRUE(Puntos.raid.opsSaved.empty());

    GoHome();
    Puntos.raid.pherobdaily = 0;
    EXPECT_EQ(Told("findbt"), "Not enough Battle Tokens. Watch an Ad.");
    EXPECT_TRUE(Interface::Find("findbt")->Get<Button>()->Pressable());
}

TEST_F(BattleWindowTest, NewClanMatesAreNotRaided) {
    Meet("ben", 200, 3600);
    Meet("cleo", 900, 3600);
    Meet("dora", 900, 3600);
    Press("findbt");
    ASSERT_TRUE(Raids());
    EXPECT_EQ(Puntos.raid.currentenemyid, "ben");
    GoHome();
    Puntos.clan.hasclan = true;
    Puntos.clan.loadedclaninfo = false;
    Press("findbt");
    Run(2);  // over a slow connection, the members arrive after the press
    for (const char* friends : {"cleo", "dora"})
        Puntos.clan.clmembers.push_back(std::make_shared<ClanMember>(ClanMember{.id = friends}));
    Puntos.clan.loadedclaninfo = true;
    ASSERT_TRUE(Raids());
    EXPECT_EQ(Puntos.raid.currentenemyid, "ben") << "found again by a new search";
}

TEST_F(BattleWindowTest, ALateAnswerSpendsNoToken) {
    Meet("ben", 200, 3600);
    Press("findbt");
    ASSERT_TRUE(Until([] { return Sees("findbattlepanel"); }, 5));
    Services::SetOffline(true);
    ASSERT_TRUE(Tells(Lang::playernotfound));
    EXPECT_FALSE(Sees("findbattlepanel"));
    Services::SetOffline(false);
    Run(5);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    EXPECT_EQ(Puntos.raid.pherobdaily, 2);
    Press("findbt");
    EXPECT_TRUE(Raids());
}

TEST_F(BattleWindowTest, ASlowConnectionFindsAnOpponentAtOnce) {
    Meet("ben", 200, 3600);
    SlowDown(3.5);
    Press("findbt");
    EXPECT_TRUE(Until([] { return Sees("loadingpanel"); }, 15));
}

TEST_F(BattleWindowTest, ASlowSearchGoesOnToTheLastOpponent) {
    Meet("ben", 200, 3600);
    for (const char* left : {"cleo", "dora", "eve"}) Meet(left, 210, 3600);
    Press("findbt");
    ASSERT_TRUE(Raids());
    GoHome();
    Meet("eve", 220, 3600);
    for (const char* playing : {"cleo", "dora"}) Meet(playing, 210, 0);
    SlowDown(3.5);
    Press("findbt");
    EXPECT_TRUE(Until([] { return Sees("loadingpanel"); }));
}

TEST_F(BattleWindowTest, ASearchEndsWithItsWindow) {
    Meet("ben", 200, 3600);
    SlowDown(2);
    // The game first asks whether it is online, then whether raids are possible, and then for opponents.
    for (const double answered : {0, 1, 2}) {
        SCOPED_TRACE(answered);
        AskAnew();
        Press("findbt");
        Run(2 * answered + 1);
        Press("battlepanel/close");
        OpenWindow();
        EXPECT_TRUE(Sees("findbt") && Interface::Find("findbt")->Get<Button>()->Pressable());
        Run(8);
        EXPECT_FALSE(Sees("findbattlepanel") || Sees("loadingpanel"));
    }
    // What begins next isn't taken for what was called off.
    AskAnew();
    Press("testbt");
    Press("battlepanel/close");
    OpenWindow();
    Press("testbt");
    ASSERT_TRUE(Until([] { return Stage::Scene() == "PVPScene"; }, 10));
    EXPECT_TRUE(Puntos.raid.testdef);
    EXPECT_EQ(Puntos.raid.currentenemyid, Puntos.account.fbid);
    EXPECT_EQ(Puntos.raid.pherobdaily, 2);
}

TEST_F(BattleWindowTest, TheEndOfAShieldLeavesANewerOneAlone) {
    const auto shield = [this](int64_t began) {
        TheWorld().Put("bdm", "Match/" + Puntos.account.fbid + "/shpr", 12);
        TheWorld().Put("bdm", "Match/" + Puntos.account.fbid + "/sh", began);
    };
    for (const bool raided : {false, true}) {
        shield(Now() + 4 - 12 * 3600);
        FindOpponent::The()->CheckShield();
        Run(0.5);
        EXPECT_EQ(Reads("shieldtext"), std::string(Lang::shieldactivated));
        const int64_t defeat = Now();
        shield(raided ? defeat : defeat - 12 * 3600);
        Services::SkipTime(6);
        Run(1);
        EXPECT_EQ(Own("sh"), raided ? defeat : 0);
        EXPECT_EQ(Reads("shieldtext"), std::string(raided ? Lang::shieldactivated : Lang::noshield));
    }
}

TEST_F(BattleWindowTest, AShieldEndsWhileTheMachineSleeps) {
    Services::Put("bdm", "Match/" + Puntos.account.fbid + "/sh", Now() + 300 - 12 * 3600);
    Services::Put("bdm", "Match/" + Puntos.account.fbid + "/shpr", 12);
    FindOpponent::The()->CheckShield();
    Run(0.2);
    EXPECT_GT(FindOpponent::The()->ShieldLeft(), 200);
    Services::SkipTime(400);  // after a longer sleep the colony is loaded anew
    Run(0.2);
    EXPECT_EQ(Reads("shieldtext"), std::string(Lang::noshield));
}

TEST_F(BattleWindowTest, NobodyRaidsUnderTheShieldTheyHaveJustBought) {
    Meet("ben", 200, 3600);
    for (const bool answered : {false, true}) {
        SCOPED_TRACE(answered);
        SlowDown(2);
        Puntos.stock.gems = 200;
        Press("gembt");
        Press("goods/shields");
        Press("amounts/cards/0");
        AskAnew();
        Press("confirmpanel/confirm");
        if (answered) ASSERT_TRUE(Until([] { return Puntos.stock.gems == 0; }, 9));
        OpenWindow();
        Press("findbt");
        ASSERT_TRUE(Until([] { return Sees("atkcanvas/confirmpanel") || SaveData::MapCloses(); }, answered ? 0.1 : 9));
        EXPECT_FALSE(SaveData::MapCloses());
        Services::SetLag(0);
        TheWorld().Put("bdm", "Match/" + Puntos.account.fbid + "/sh", 0);
        GoHome();
    }
}

TEST_F(BattleWindowTest, TokenAndShieldAreDueWhenTheRaidBegins) {
    Stage::TeachScene("PVPScene", [] { Layout::Load("scenes/PVPScene"); });
    EXPECT_EQ(Reads("shieldtext"), std::string(Lang::noshield));
    Puntos.stock.gems = 300;
    Press("gembt");
    Press("goods/shields");
    Press("amounts/cards/1");
    Press("confirmpanel/confirm");
    Run(1);
    EXPECT_EQ(Own("shpr"), 24);
    Services::SkipTime(2);
    Press("battlebt");
    Run(0.5);
    EXPECT_EQ(Reads("shieldtext"), std::string(Lang::shieldactivated));
    EXPECT_TRUE(Reads("shieldtimetext").starts_with("0d 23h 59m")) << Reads("shieldtimetext");

    Press("findbt");
    Press("confirmpanel/confirm");
    ASSERT_TRUE(Tells(Lang::playernotfound));
    EXPECT_EQ(Own("shpr"), 24) << "nobody was raided";
    Meet("ben", 200, 3600);
    Press("findbt");
    Press("confirmpanel/cancel");
    EXPECT_FALSE(FindOpponent::The()->loadingbattle);
    Press("findbt");
    Press("confirmpanel/confirm");
    ASSERT_TRUE(Until([] { return Sees("loadingpanel"); }, 5));
    TheWorld().Put("bdp", "PVP/ben", {});
    ASSERT_TRUE(Raids());
    ASSERT_TRUE(Until([] { return Sees("battlebt") && !Sees("loadingpanel"); })) << "his colony is gone";
    EXPECT_EQ(Own("shpr"), 24);
    EXPECT_EQ(Tokens(), 2);

    OpenWindow();
    Meet("ben", 200, 3600);
    Press("findbt");
    Press("confirmpanel/confirm");
    ASSERT_TRUE(Raids());
    ASSERT_TRUE(Until(RaidArena::Begun));
    Run(0.1);
    EXPECT_EQ(Own("sh"), 0);
    EXPECT_EQ(Own("shpr"), 0);
    EXPECT_EQ(Tokens(), 1);

    Services::SetOffline(true);
    ASSERT_TRUE(Until([] { return Reads("networkwarn") == "Connection error"; }));
    Stage::AskToQuit();
    EXPECT_FALSE(Stage::Quitting()) << "the player is first told that the connection is broken";
    EXPECT_TRUE(Reads("closingloses").starts_with("Connection error"));
    Run(1);
    Stage::AskToQuit();
    EXPECT_TRUE(Until(Stage::Quitting, 4));
}

TEST_F(BattleWindowTest, OnlyOneRaidBegins) {
    Press("botbt");
    Interface::Find("botpanel/confirm")->Get<Button>()->Press();
    Interface::Find("botpanel/confirm")->Get<Button>()->Press();
    Interface::Find("testbt")->Get<Button>()->Press();
    ASSERT_TRUE(Raids());
    EXPECT_TRUE(Puntos.raid.botbattle && !Puntos.raid.testdef);

    GoHome();
    Press("testbt");
    ASSERT_TRUE(Raids());
    EXPECT_TRUE(Puntos.raid.testdef && !Puntos.raid.botbattle);
    EXPECT_EQ(Puntos.raid.currentenemyid, Puntos.account.fbid);
}

TEST_F(BattleWindowTest, NobodyRaidsWhoseLastSoldiersHaveJustDied) {
    Press("botbt");
    Interface::Find("botpanel/confirm")->Get<Button>()->Press();
    Puntos.colony.antsoldierpop = 0;  // while the server is asked
    EXPECT_TRUE(Tells(Lang::nosoldiers));
    Press("botpanel/cancel");

    Puntos.colony.antsoldierpop = 1;
    Meet("ben", 200, 3600);
    Press("findbt");
    ASSERT_TRUE(Until([] { return Sees("findbattlepanel"); }, 5));
    Puntos.colony.antsoldierpop = 0;
    ASSERT_TRUE(Until([] { return !Sees("findbattlepanel"); }, 5));
    EXPECT_FALSE(Raids());
}

TEST_F(BattleWindowTest, ItOpensOnTheAttackAndOnlyALookAtTheDefenceCounts) {
    constexpr int defence = 18;
    Puntos.quests.tutorialcompleted = 0;
    Puntos.quests.tutindexcompleted = defence;
    Press("battlebt");
    Press("battlebt");
    EXPECT_TRUE(Sees("atkcanvas"));
    EXPECT_EQ(Puntos.quests.tutindexcompleted, defence);
    Press("deftab");
    EXPECT_EQ(Puntos.quests.tutindexcompleted, defence + 1);
}

// --- The leaderboards ---

TEST_F(BattleWindowTest, EachBoardIsReadOnceAndSurvivesABadEntry) {
    const auto list = [&](const char* name, const char* entry) {
        TheWorld().Put("us1", std::string("Ranking/") + name, *Data::FromJson(entry));
    };
    list("Anna", R"({"Rating": 1999, "Wins": 7, "Clan": "<b>Weavers"})");
    list("\\u0416uk", R"({"Rating": 2000})");
    list("Bad", R"({"Rating": {"a": 1}})");
    list("Worse", R"({"Rating": 1500, "Wins": "many"})");
    list("Top", R"({"Rating": "\"12000!\""})");
    list("Old", R"({"Rating": "\"1300!\""})");
    list("AntA", R"({"Rating": 1000, "Wins": 0})");
    const auto rows = [] {
        std::string names;
        for (int row = 0; Sees(("rankcontainer/" + std::to_string(row)).c_str()); ++row) {
            names += Reads(("rankcontainer/" + std::to_string(row) + "/name").c_str()) + " ";
        }
        return names;
    };
    Press("ranktab");
    Run(0.5);
    EXPECT_EQ(rows(), "Top Жuk Anna Old AntA ");
    EXPECT_EQ(Reads("2/clan") + Reads("2/winstext") + Reads("2/pos"), "<b>Weavers73");
    Press("btb");
    Run(0.5);
    EXPECT_EQ(Reads("ranktx") + ": " + rows(), "Bronze: Anna ");
    list("Late", R"({"Rating": 1200})");
    Press("bts");
    Run(0.5);
    EXPECT_EQ(rows(), "Жuk ");
    Press("btb");
    Run(0.5);
    EXPECT_EQ(rows(), "Anna ") << "read once";
    Press("btb");
    EXPECT_EQ(Reads("ranktx") + ": " + rows(), "Global: Top Жuk Anna Old AntA ");

    Services::SetOffline(true);
    Press("btd");
    Run(1.5);
    EXPECT_EQ(rows(), "") << "the last board's players must not stay on this one";
    EXPECT_TRUE(Sees("rankload"));
    Services::SetOffline(false);
    Run(0.5);
    EXPECT_EQ(rows(), "Top ");
    EXPECT_FALSE(Sees("rankload"));
}
