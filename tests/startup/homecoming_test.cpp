/*
 * Brings the player back to the colony's map and checks what is dropped, what must wait and what
 * must not be written. The first test calls Started directly; the others open scenes and wait for
 * the map. Puntos holds the state that outlives a scene, and the test world holds what has been
 * saved, so the tests set one or both and compare them afterwards.
 */
#include "startup/homecoming.h"

#include "economy/quests.h"
#include "persistence/events.h"
#include "persistence/new_day.h"
#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class HomecomingTest : public SignedInTest {
protected:
    static void ComeHome() { Interface::Find("scripter")->Get<Homecoming>()->Started(); }
    // The scene already has its name while the loading panel still covers it, so both are checked.
    static bool MapIsComplete() { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }
};

TEST_F(HomecomingTest, WhatOnlyConcernedTheFightIsForgotten) {
    Puntos.raid.returnfrompvp = Puntos.coop.boostspit = Puntos.events.xcrabcoop = Puntos.coop.frogpractice = true;
    Puntos.coop.coopname = "AntB";
    Puntos.events.bonusday = 3;
    const int boosts = Puntos.statistics.coopboosts;
    ComeHome();
    // The second return must not count the boost again: the counter rises by one in all.
    ComeHome();
    EXPECT_EQ(Puntos.coop.coopname, "temp");
    EXPECT_EQ(Puntos.statistics.coopboosts, boosts + 1);
    EXPECT_FALSE(Puntos.coop.boostspit || Puntos.events.xcrabcoop || Puntos.coop.frogpractice);
    EXPECT_EQ(Puntos.events.bonusday, 3) << "the day's gift still waits";
}

TEST_F(HomecomingTest, TheNewDayWaitsUntilYesterdaysQuestsArePaid) {
    const auto comeHomeAfterMidnight = [] {
        // Makes a new day due; the result is true while lastday is untouched, that is, while the
        // new day has not begun.
        const int yesterday = Puntos.events.lastday = ServerDay() - 1;
        Stage::OpenScene("Scene01");
        // The map being left would pass MapIsComplete, so the new scene gets a moment to start.
        Run(0.1);
        EXPECT_TRUE(Until([] { return MapIsComplete(); }));
        return Puntos.events.lastday == yesterday;
    };
    Puntos.quests.dailydata = "3_0_2_3_3!3_5_2_1_1!3_6_2_10_10!3_3_1_10_10";
    Puntos.quests.retrievedailiesdata = true;
    Quests::GenerateDailies(false);
    EXPECT_FALSE(QuestsToClaim()) << "there is no chamber for the resin";
    Puntos.chambers[Chamber::Resin].level = 1;
    EXPECT_TRUE(comeHomeAfterMidnight()) << "one can still be claimed";
    Puntos.quests.diarias[3]->status = 2;
    // Four are paid but not the reward for all of them; 5 says that it is, too.
    Puntos.quests.diariascompleted = 4;
    EXPECT_TRUE(comeHomeAfterMidnight()) << "and what all four pay together";
    Puntos.quests.diariascompleted = 5;
    EXPECT_FALSE(comeHomeAfterMidnight());
}

// The workers gather at the Christmas event's candy cane. A spider, a carcass and sources are on the map, too.
TEST_F(HomecomingTest, UntilTheMapIsCompleteAgainNothingIsWrittenThatOnlyTheMapKnows) {
    const auto complete = [this] { return MapIsComplete(); };
    const auto put = [this](const std::string& path, Data value) { TheWorld().Put("us3", Colony(path), value); };
    TheWorld().Put("us1", "MyVars/Event", Feast::christmas);
    Run(0.2);
    put("Chambers/Insect/level", 1);
    put("SourcesInMap/DeadInsects", "1_9_50_44_1");
    Stage::OpenScene("LoadingScene");
    Run(0.1);
    ASSERT_TRUE(Until(complete));
    ASSERT_TRUE(RunningEvent());
    const std::string cane = EventPath("");
    // nettime is in milliseconds and the saved timer in seconds.
    put(cane + std::string(RunningEvent()->timerkey), Puntos.account.nettime / 1000);
    put(cane + "Active", 1);
    put(cane + "source", 1);
    Stage::OpenScene("Scene01");
    Run(0.1);
    ASSERT_TRUE(Until(complete));
    SaveData::SaveAll(true);
    Run(0.2);
    ASSERT_EQ(Saved(cane + "source"), Data(1));

    // Asks for several kinds of save, then takes the saved tree without the two entries that may
    // change, for comparing as text.
    const auto kept = [this] {
        SaveData::SaveResources();
        SaveData::SaveResForced();
        Outbox::Save(Writer::Supplies | Writer::Creature | Writer::Jobs | Writer::RedAnts | Writer::RaidOutcome);
        Run(0.2);
        Data tree = Saved();
        for (const char* other : {"Time", "Premium/PheroBattles"}) tree.Put(other, {});  // the raid costs a token
        return tree.Json();
    };
    const std::string before = kept();
    Puntos.raid.botbattle = true;
    Stage::OpenScene("PVPScene");
    Run(0.1);
    EXPECT_EQ(kept(), before) << "in a raid";
    Puntos.raid.returnfrompvp = true;
    Stage::OpenScene("Scene01");
    // Short enough to stop while the map is still being built.
    Run(0.02);
    ASSERT_FALSE(MapIsComplete());
    EXPECT_EQ(kept(), before) << "half a map";
}

}  // namespace
