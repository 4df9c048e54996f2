/*
 * Plays a colony through absences, raids, lost networks and closings, and compares the running
 * stock with what the test world has saved. ComeBackTo is the usual way in: it saves, puts values
 * into the world and loads the map from them. SavedLeaves and SavedInAll then read the world as
 * the next start would. Scenes change over several frames, so the tests let time run and wait for
 * MapIsComplete where they need a whole map. A half-built map must write nothing, and a closing
 * one must not let anything be sold.
 */
#include "persistence/reload.h"
#include "persistence/time_away.h"
#include "platform/services/notifications.h"
#include "state/dungeon.h"
#include "state/events.h"
#include "state/raid.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

/// AntA's twenty workers carry leaves home, and nobody opens a window.
class KeepingTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        ComeBackTo({{"Chambers/Food/level", 1},
                    {"Chambers/Leaf/level", 12},
                    {"BlackAnts/Population/Workers", 20},
                    {"BlackAnts/Behavs/LeafLeaf", 20},
                    {"SourcesInMap/Leaves/leaf0/source", 1}});
    }
    /// Leaves the map and opens it again.
    void ComeBackTo(std::initializer_list<std::pair<const char*, Data>> colony) {
        // The old map is saved and the save given time to arrive before the values are put, so
        // that they replace its entries and not the other way round.
        SaveData::SaveAll(true);
        Run(0.2);
        for (const auto& [path, value] : colony) TheWorld().Put("us3", Colony(path), value);
        Stage::OpenScene("LoadingScene");
        Run(0.1);
        ASSERT_TRUE(Until(MapIsComplete));
        Frame();
    }
    static bool MapIsComplete() { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }

    /// The leaves that the next start would find.
    int64_t SavedLeaves() { return Saved("Resources/Leaves").Whole().value_or(0); }
    /// The saved leaves, insect parts and fungus: outside and at home together. Each worker counts as a piece of
    /// fungus, since the queen eats one for each.
    std::array<int64_t, 3> SavedInAll() {
        const Data tree = Saved();
        const auto number = [&tree](const char* path) { return tree.At(path).Whole().value_or(0); };
        int64_t leaves = number("Resources/Leaves");
        for (const auto& [name, source] : tree.At("SourcesInMap/Leaves").Children())
            leaves += *source["ammount"].Whole();
        int lying = 0;
        // The number after the leading 1_ is what still lies there: 1_9_50_44_1 gives 9. A text
        // without that start, also an empty one, leaves lying at 0.
        std::sscanf(tree.At("SourcesInMap/DeadInsects").Text().c_str(), "1_%d", &lying);
        return {leaves, number("Resources/InsectParts") + lying,
                number("Resources/Fungus") + number("BlackAnts/Population/Workers")};
    }
};

}  // namespace

TEST_F(KeepingTest, TenMinutesWithoutAWindowCostAnIntervalAtMostAndNothingWhenTheGameIsClosed) {
    constexpr int interval = 50, step = 10;
    std::vector<int> leaves;
    for (int second = 0; second < 600; second += step) {
        leaves.push_back(Puntos.stock.leafammount);
        Run(step);
        // The stock a step and an interval ago: after 100 s ten values are noted, and 10 - 1 - 5 =
        // 4 picks the one from 40 s. In the first minute it is the starting stock.
        const int since = std::max(0, static_cast<int>(leaves.size()) - 1 - interval / step);
        EXPECT_GE(SavedLeaves(), leaves[static_cast<size_t>(since)]) << "killed after " << second + step << " s";
    }
    EXPECT_GT(leaves.back(), 50);

    ASSERT_TRUE(Until([&] { return Puntos.stock.leafammount > SavedLeaves(); }));
    Stage::AskToQuit();
    EXPECT_FALSE(Stage::Quitting()) << "before the server has answered";
    ASSERT_TRUE(Until(Stage::Quitting, 1));
    EXPECT_EQ(SavedLeaves(), Puntos.stock.leafammount);
    EXPECT_EQ(Saved("BlackAnts/Population/Workers"), Data(20));
}

TEST_F(KeepingTest, TheColonyIsSavedWhenThePlayerMayNotComeBack) {
    Puntos.stock.leafammount = 7;
    // No time runs before the check, so the save must be done when TellFocus returns.
    Stage::TellFocus(false);
    EXPECT_EQ(SavedLeaves(), 7);
    Stage::TellFocus(true);

    Puntos.stock.leafammount = 8;
    TheWorld().Put("us1", "MyVars/Maint", 1);
    ASSERT_TRUE(Until([] { return Stage::Scene() == "LoadingScene"; }));
    EXPECT_EQ(SavedLeaves(), 8);
}

// The answer to a press comes when the machine wakes, before the game has seen how late it is.
TEST_F(KeepingTest, SavingDuringAnAbsenceDoesNotEndIt) {
    const int64_t before = Puntos.account.nettime / 1000;
    Stage::TellFocus(false);
    Services::SkipTime(3600);
    ASSERT_TRUE(Wait(Online::Check()));
    SaveData::SaveResources();
    // The saved time stays at the start of the absence; a save that moved it on would make the
    // hour look already paid.
    EXPECT_NEAR(Saved("Premium/log").Whole().value_or(0), before, 2);
    Stage::TellFocus(true);
    EXPECT_TRUE(Until([] { return Stage::Scene() == "LoadingScene"; }, 1));
    ASSERT_TRUE(Until(MapIsComplete));
    EXPECT_GE(Saved("Premium/log").Whole().value_or(0), before + 3600) << "it was paid";
}

// Four workers carry water: one unit in a minute while the player is away, and none while they look on, since no pond
// is chosen. Nobody is paid for ten minutes or less.
TEST_F(KeepingTest, TimeAwayIsPaidOnceWhereverThePlayerIs) {
    enum Place { AtHome, InTheNest, Reading, OnARaid };
    // Gaps add up until they pass ten minutes, then pay one unit a minute: 540 s give 0, but 540 +
    // 540 = 1080 s give 18. Three gaps of 650 s are 1950 s, 32 whole minutes; paid singly with the
    // remainders dropped, they would give 30. Thirty gaps of 30 s pay nothing although they make
    // 900 s, since so short a gap is no absence.
    const struct {
        const char* name;
        std::vector<int> gaps;  // seconds in which the game stood still, with a moment of play after each
        Place where;
        int water;
    } cases[] = {{"a glance", {540}, AtHome, 0},
                 {"two glances", {540, 540}, AtHome, 18},
                 {"what is left of a minute counts for the next time", {650, 650, 650}, AtHome, 32},
                 {"a busy machine", std::vector(30, 30), AtHome, 0},
                 {"an hour", {3600}, AtHome, 60},
                 {"an hour after a glance", {540, 3600}, AtHome, 69},
                 {"in the fire ants' nest, and a quarter of an hour of play there", {3600}, InTheNest, 60},
                 {"while an old message is open", {3600}, Reading, 60},
                 {"a glance, and then a raid", {540, 300}, OnARaid, 14},
                 {"glances before and after a short raid", {540, 30, 540}, OnARaid, 18}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        ComeBackTo({{"Chambers/Water/level", 12},
                    {"Resources/Water", 0},
                    {"BlackAnts/Population/Workers", 4},
                    {"BlackAnts/Behavs/LeafLeaf", 0},
                    {"BlackAnts/Behavs/WaterWater", 4}});
        TimeAway::Take();  // the row before may have left some
        if (row.where == InTheNest) Puntos.dungeon.dungeon = true;
        if (row.where == Reading) Interface::Find("idlepanel")->SetActive(true);
        for (size_t i = 0; i < row.gaps.size(); ++i) {
            const bool raid = row.where == OnARaid && i == 1;
            // The map closes before time jumps, so this gap is spent in the raid and is settled on
            // the way home.
            if (raid) ASSERT_TRUE(SaveData::CloseMap());
            Services::SkipTime(row.gaps[i]);
            Run(0.1);
            if (raid) {
                Stage::OpenScene("Scene01");
                Run(0.5);
                ASSERT_TRUE(Until(MapIsComplete));
            }
            if (row.where == AtHome && Sees("idlepanel/ok")) Press("idlepanel/ok");
        }
        if (row.where == InTheNest) {
            // A quarter of an hour in steps of 30 s, each too short to count: the hour before must
            // still pay 60, not 75.
            for (int second = 0; second < 900; second += 30) {
                Services::SkipTime(30);
                Frame();
            }
            Puntos.dungeon.dungeon = false;
        }
        if (row.where == Reading) {
            EXPECT_EQ(Stage::Scene(), "Scene01");
            Interface::Find("idlepanel")->SetActive(false);
        }
        // Half a second lets a reload that was due begin; without it the old map would pass the
        // wait below.
        Run(0.5);
        ASSERT_TRUE(Until(MapIsComplete));
        Frame();
        EXPECT_EQ(Puntos.stock.waterammount, row.water);
        EXPECT_EQ(Saved("Resources/Water"), Data(row.water));
        if (Sees("idlepanel")) Press("idlepanel/ok");
    }
}

TEST_F(KeepingTest, AfterAGlancePlayersHearOfRaidsAndOfTheNewDay) {
    // Tells whether two minutes away send the player to load the colony again, which they should
    // only when there is news.
    const auto glance = [] {
        Services::SkipTime(120);
        return Until([] { return Stage::Scene() == "LoadingScene"; }, 2);
    };
    ComeBackTo({{"Chambers/Queen/level", 5}});
    EXPECT_FALSE(glance());
    TheWorld().Put("bdp", "PVP/" + Puntos.account.fbid + "/PendAttacks/0",
                   Data::FromJson(R"({"Enemy": "Ben", "Percentage": 50, "TimeStamp": 4007000000, "EloChanged": -8,
                       "ResLost": {"Food": 0, "Leaves": 0, "Seeds": 0, "InsectParts": 0}})")
                       .value());
    EXPECT_TRUE(glance());
    EXPECT_TRUE(Until([] { return MapIsComplete() && Sees("pendatkpanel"); }));
    // The attack has been told, so a further glance must stay on the map.
    Interface::Find("pendatkpanel")->SetActive(false);
    Run(1);
    EXPECT_FALSE(glance());
    --Puntos.events.lastday;
    EXPECT_TRUE(glance());
}

TEST_F(KeepingTest, WhoeverWakesWithoutANetworkIsToldAndTriesAgain) {
    Services::SetOffline(true);
    Services::SkipTime(36'000);
    Run(1);
    EXPECT_TRUE(Sees("loadingpanel")) << "nothing can be done on the old map any more";
    EXPECT_TRUE(Until([] { return Sees("netwpanel"); }, 35));
    EXPECT_EQ(Stage::Scene(), "LoadingScene");
    Services::SetOffline(false);
    Run(2);
    Press("netwpanel/retry");
    Run(2);
    EXPECT_TRUE(Until(MapIsComplete));
}

TEST_F(KeepingTest, HalfAMapIsNeverSaved) {
    const Data before = Saved("SourcesInMap");
    Puntos.raid.defposin[3] = 1;
    Stage::OpenScene("Scene01");
    Run(0.1);
    ASSERT_FALSE(MapIsComplete());
    EXPECT_EQ(Puntos.raid.defposin[3], 0) << "the guards take their places anew";
    Stage::TellFocus(false);
    Stage::AskToQuit();
    // With no whole map there is nothing to save, so quitting does not wait for an answer as it
    // does from a complete one.
    EXPECT_TRUE(Stage::Quitting());
    EXPECT_EQ(Saved("SourcesInMap"), before);
}

TEST_F(KeepingTest, AnOfflineGameWarnsBeforeItClosesEvenWithoutItsMap) {
    Services::SetOffline(true);
    Stage::OpenScene("Scene01");
    ASSERT_TRUE(Until(Online::IsOffline, 20));
    ASSERT_FALSE(MapIsComplete());
    int told = 0;
    // Counts the warnings in place of showing them. The hook is global and refers to told, so it
    // is put back below.
    const auto show = std::exchange(Notifications::show, [&told](auto&...) { ++told; });
    constexpr double doubleClick = 0.2, playsOn = 11, hasRead = 0.6;
    // Asks at 0, 0.2, 0.4 and 11.4 s. The first warns; the next two come too soon to be meant as
    // an answer; the fourth comes too late and warns afresh. The ask after the loop, 0.6 s later,
    // is taken as the answer.
    for (const double waits : {doubleClick, doubleClick, playsOn, hasRead}) {
        EXPECT_FALSE(Stage::Quitting());
        Stage::AskToQuit();
        EXPECT_TRUE(Sees("closingloses"));
        Run(waits);
    }
    Notifications::show = show;
    EXPECT_EQ(told, 2) << "who has played on is warned again";
    EXPECT_FALSE(Stage::Quitting());
    Stage::AskToQuit();
    EXPECT_FALSE(Stage::Quitting()) << "the connection may come back";
    EXPECT_TRUE(Until(Stage::Quitting, 4));
}

// The world is asked whether the game is online, and the map closes before its answer is there.
TEST_F(KeepingTest, NothingIsSoldOnAMapThatIsClosing) {
    const struct {
        const char* name;
        void (*close)();
    } ways[] = {{"a raid or a room", [] { EXPECT_TRUE(SaveData::CloseMap()); }},
                {"the colony is loaded again",
                 [] {
                     Reload::Ask();
                     Reload::GoIfAsked();
                 }},
                {"the game ends", Stage::AskToQuit}};
    for (const auto& way : ways) {
        SCOPED_TRACE(way.name);
        EXPECT_TRUE(Wait(Online::Check()));
        // Asked while the map is open, answered after it closed: the answer must be false though
        // the network is there, or a purchase could go through on a map already saved.
        const Answer<bool> asked = Online::Check();
        way.close();
        EXPECT_FALSE(SaveData::CloseMap()) << "nobody can leave in two directions";
        EXPECT_FALSE(Wait(asked));
        Stage::OpenScene("LoadingScene");
        Run(0.1);
        ASSERT_TRUE(Until(MapIsComplete));
    }
}

// At any time leaves, the parts of a small spider or the queen's meal are on their way.
TEST_F(KeepingTest, WhatIsCarriedIsNeverLostAndNeverThereTwice) {
    ComeBackTo({{"Chambers/Food/level", 12},
                {"Chambers/Insect/level", 1},
                {"BlackAnts/Behavs/LeafLeaf", 13},
                {"BlackAnts/Behavs/InsectInsect", 6},
                {"BlackAnts/Behavs/FoodQueen", 1},
                {"Resources/Fungus", 40},
                {"SourcesInMap/DeadInsects", "1_9_50_44_1"}});
    const std::array<int64_t, 3> all = SavedInAll();
    ASSERT_EQ(all[1], 9);
    using Save = void (*)();
    constexpr Save saves[] = {SaveData::SaveResForced, [] { Outbox::Save(Writer::Supplies); }};
    for (int second = 0; second < 300; second += 3) {
        Run(3);
        // The two ways of saving take turns: at 0 s the first, at 3 s the second, at 6 s the
        // first.
        saves[static_cast<size_t>(second) / 3 % std::size(saves)]();  // as if the power failed right after it
        ASSERT_EQ(SavedInAll(), all) << "after " << second << " s";
        // Holds at 48, 138 and 228 s: the map is left and reloaded with carriers under way, and
        // the totals must survive that, too.
        if (second % 90 == 48) ComeBackTo({});
        ASSERT_EQ(SavedInAll(), all) << "left after " << second << " s";
    }
    EXPECT_EQ(Saved("Resources/InsectParts"), Data(9));
}
