/*
 * Feeds saved records to the loading functions and checks what they make of them in an open map:
 * running upgrades, sources, carcasses, event items and the jobs of workers. The records are small
 * JSON trees or values put straight into Puntos, and the map has to be open before records are
 * applied to its objects. Times are compared with a fixed server time, so that each age in a table
 * is exact.
 */
#include "homemap/colony_restore.h"
#include "homemap/map_records.h"
#include "interface/colony_menu.h"
#include "persistence/map_records.h"
#include "server/data.h"
#include "state/account.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/home_map.h"
#include "tests/colony/home_map_fixture.h"

namespace {

constexpr int64_t now = 4'000'000'000;  // server second

class RestoreTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        // nettime counts in milliseconds, while the records in these tests hold seconds.
        Puntos.account.nettime = now * 1000;
    }
    // The text has to be valid JSON, since the result is dereferenced unchecked. Damage is
    // therefore tested in the values and not in the syntax.
    static Data Tree(const std::string& json) { return *Data::FromJson(json); }
    static int Working(int job) {
        return static_cast<int>(std::ranges::count_if(Stage::WithTag("BlackWorker"), [job](Object* ant) {
            return ant->Get<BlackWorker>()->changedstatus == job;
        }));
    }
};

}  // namespace

TEST_F(RestoreTest, UpgradesGoOnFromWhereTheyAreByNow) {
    constexpr int fungus = 2, length = 15;  // seconds of the first level
    // The upgrade takes 15 seconds, so one begun 5 seconds ago has 10 left. A start slightly in
    // the future counts as just begun, and one 100 days ahead as over. An upgrade that is over
    // still runs for about a second after loading. At level 12 nothing is left to upgrade, and the
    // recorded time is ignored.
    const struct {
        const char* name;
        int64_t start;
        int level;
        double left;  // 0 if no upgrade runs
    } cases[] = {{"ended long ago", now - 5000, 0, 1},
                 {"half way", now - 5, 0, length - 5},
                 {"clocks differ", now + 100, 0, length},
                 {"the clock was ahead for a while", now + 8'640'000, 0, 1},
                 {"none", 0, 0, 0},
                 {"complete", now - 5, 12, 0}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Open({{fungus, row.level}});
        LoadTimers(Tree(R"({"Chambers": {"Food": {"time": )" + std::to_string(row.start) + "}}}"));
        ASSERT_EQ(ColonyMenu::The()->Upgrading(fungus), row.left > 0);
        EXPECT_NEAR(RunUntil([] { return !ColonyMenu::The()->Upgrading(fungus); }, 20), row.left, 0.1);
    }
}

TEST_F(RestoreTest, ADamagedRecordLeavesTheOthersInTheirPlaces) {
    Open();
    const Vec2 before = SourceAt("leaf1").owner.Position();
    // Records count from 0 and sources from 1, so record "leaf0" belongs to leaf1. Its "far" is no
    // number and leaf1 stays where it was, while numbers written as text, such as "-3", are
    // accepted. Carcasses are separated by "!" and their fields by "_": species, amount, x, y and
    // whether workers gather there.
    const Data tree = Tree(R"({"SourcesInMap": {
        "Leaves": {"leaf0": {"source": 1, "ammount": 5, "locX": "far", "locY": "20"},
                   "leaf1": {"source": 1, "ammount": 150, "locX": "-3", "locY": 20}},
        "DeadInsects": "1_12_37.7_-4.2_1!1_many_80_55_0!99_7_1_2_0"}})");
    LoadSources(tree);
    SpawnResInsects(tree);
    EXPECT_EQ(SourceAt("leaf1").owner.Position(), before);
    EXPECT_EQ(SourceAt("leaf2").owner.Position(), (Vec2{-3, 20}));
    EXPECT_EQ(SourceAt("leaf2").currentammount, 150);
    EXPECT_TRUE(Puntos.map.sourceleaf == &SourceAt("leaf2").owner);

    ASSERT_EQ(Stage::CountTag("DeadSpider"), 1);
    const Object& carcass = *Stage::FirstWithTag("DeadSpider");
    // Places are rounded down, not towards zero: 37.7 becomes 37 and -4.2 becomes -5.
    EXPECT_EQ(carcass.Position(), (Vec2{37, -5}));
    EXPECT_EQ(carcass.Get<Source>()->currentammount, 12);
    EXPECT_TRUE(Puntos.map.sourceinsect == &carcass);
    // The record with the amount "many" is dropped, so the one of species 99 moves up to index 1.
    ASSERT_EQ(Puntos.map.deadresinsects.size(), 2u) << "one of an unknown species keeps its record";
    EXPECT_EQ(Puntos.map.deadresinsects[1]->ammount, 7);
}

TEST_F(RestoreTest, AnEventItemStaysForADay) {
    const struct {
        const char* name;
        std::string item;
        bool there;
        // The feast's day expected after loading. It starts at 3 and goes up only when an item
        // that was still active has run out: 86,400 seconds are still within the day, 86,401 are
        // not.
        int days;
    } cases[] = {
        {"the first is a gift", "{}", true, 3},
        {"a day", R"({"PumpTimer": )" + std::to_string(now - 86'400) + R"(, "Active": 1})", true, 3},
        {"over", R"({"PumpTimer": )" + std::to_string(now - 86'401) + R"(, "Active": 1})", false, 4},
        {"the clock was ahead", R"({"PumpTimer": )" + std::to_string(now + 8'640'000) + R"(, "Active": 1})", true, 3},
        {"long over", R"({"PumpTimer": 5, "Active": 0})", false, 3}};
    Puntos.events.evento = 1;
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Open();
        // Set anew for each row, because the row that runs out raises it.
        Puntos.events.feasts[1].day = 3;
        LoadEventItem(Tree(R"({"SourcesInMap": {"DeadInsects": ""}, "Event": {"Hal4": )" + row.item + "}}"));
        EXPECT_EQ(Puntos.map.pump1->InScene(), row.there);
        EXPECT_EQ(Puntos.events.feasts[1].day, row.days);
    }
}

TEST_F(RestoreTest, TheWorkersItemIsKnownEvenAfterItsFeast) {
    // What counts is "source": its item's time is returned, or 0 if no item has it set. Hal4 is
    // found although it is not active, and Xmas4 is passed over although it is.
    const std::pair<const char*, int64_t> cases[] = {
        {R"({"Premium": {"Fruit": {"Timer": 50, "Type": 0, "source": 1}}})", 50},
        {R"({"Premium": {"Fruit": {"Timer": 50, "Type": 1, "source": 0}}})", 0},
        {R"({"Event": {"Hal4": {"PumpTimer": 70, "Active": 0, "source": 1}, "Xmas4": {"CaneTimer": 90, "Active": 1}}})",
         70},
        {R"({"Event": {"Creature": {"Points": 5}}})", 0},
    };
    for (const auto& [tree, since] : cases) EXPECT_EQ(ReadChosenItem(Tree(tree)), since) << tree;
}

// Ten of thirty workers have died. Those that hatch later take up the remaining jobs at the next start.
TEST_F(RestoreTest, JobsOfTheDeadAreKeptAndGatherNothing) {
    Open({{Chamber::Food, 2}, {Chamber::Leaf, 2}, {Chamber::Water, 4}});
    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    Puntos.colony.antworkerpop = 20;
    Puntos.map.frogpond = 0;
    // Thirty jobs for twenty workers. One feeds the queen and ten carry leaves, which leaves nine
    // for the water.
    Puntos.colony.behav1ammount = 10;
    Puntos.colony.behav9ammount = 19;
    Puntos.colony.behav4ammount = 1;
    Puntos.colony.secsoff = 1200;
    LoadBlackAnts({});
    LoadWorkersBehavs({});
    EXPECT_EQ(Working(FeedQueen), 1);
    EXPECT_EQ(Working(LeavesToStore), 10);
    EXPECT_EQ(Working(Water), 9);
    // Five for each of the nine workers that exist. All nineteen saved jobs would have brought 95.
    EXPECT_EQ(Puntos.stock.waterammount, 45);
    EXPECT_EQ(Puntos.colony.behav9ammount, 19);
}

TEST_F(RestoreTest, WorkersTakeUpTheirJobsAgain) {
    Open();
    Puntos.colony.antworkerpop = 10;
    Puntos.colony.behav1ammount = 3;
    Puntos.colony.behav6ammount = 2;
    // The saved figures cover only 3 + 2 + 1 of the ten workers. The other four become idle, too,
    // which makes five.
    Puntos.colony.idleants = 1;
    LoadBlackAnts({});
    LoadWorkersBehavs({});
    EXPECT_EQ(Working(LeavesToStore), 3);
    EXPECT_EQ(Working(Seeds), 2);
    EXPECT_EQ(Working(Idle), 5);
    EXPECT_EQ(Puntos.colony.idleants, 5) << "workers that were still in the egg when the colony was saved are included";
}
