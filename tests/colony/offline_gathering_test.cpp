/*
 * Checks what the colony is credited with for the time the player was away. Leave lays out
 * sources, dangers and workers for one row, IdleGather turns the absence into goods and losses,
 * and the tests compare the stocks, the population and the panel that reports them. Four workers
 * bring one piece a minute, as far as the source and the room in the chamber allow. The second
 * test adds items and flowers whose time runs out during the absence.
 */
#include <numeric>

#include "colony/jobs_panel.h"
#include "persistence/map_records.h"
#include "platform/widgets/label.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"
#include "units/bonuses.h"

namespace {

// One absence and its outcome. `workers` and `gains` share the same order, and `gains` is what was
// gathered before the room in the chambers limits it.
struct Away {
    const char* name;
    int minutes;
    std::array<int, 5> workers;  // leaves to the store, leaves to the fungus, seeds, body parts, water
    int rivals;
    std::array<int, 5> gains;
    int lost = 0;
    float leavesThere = 300;
    int frog = 0, event = 0;
    bool frogThere = true;
};

// Four workers bring 4 * 11 / 4 = 11 leaves in 11 minutes, and one brings 5.5 in 22, which become
// 6. Where only 10 leaves are left, the two jobs would fetch 30 and 10, and share them as 7 and 3.
constexpr Away cases[] = {
    // clang-format off
    {"too short", 10, {4, 0, 0, 0, 0}, 60, {}},
    {"leaves", 11, {4, 0, 0, 0, 0}, 0, {11}},
    {"halves go to the even neighbour", 22, {1, 0, 1, 0, 0}, 0, {6, 0, 6}},
    {"two jobs share the last leaves", 40, {3, 1, 0, 0, 0}, 0, {7, 3}, 0, 10},
    {"nothing without a carcass", 60, {0, 0, 0, 3, 0}, 0, {}},
    {"seeds until the source is empty", 600, {0, 0, 9, 0, 0}, 0, {0, 0, 200}},
    {"some rivals", 20, {19, 0, 0, 0, 0}, 45, {95}, 1},
    {"many rivals", 20, {19, 0, 0, 0, 0}, 50, {95}, 3},
    {"water has a limit", 900, {0, 0, 0, 0, 4}, 0, {0, 0, 0, 0, 500}},
    {"the frog hunts", 20, {0, 0, 0, 0, 10}, 0, {0, 0, 0, 0, 50}, 2, 300, 2},
    {"the frog sleeps in winter", 20, {0, 0, 0, 0, 10}, 0, {0, 0, 0, 0, 50}, 0, 300, 2, 2},
    {"the pond is still empty", 20, {0, 0, 0, 0, 10}, 0, {0, 0, 0, 0, 50}, 0, 300, 2, 0, false},
    // clang-format on
};

class OfflineGatheringTest : public HomeMapTest {
protected:
    static int Said(const char* label) { return std::stoi(Stage::Find("idlepanel")->Need<Label>(label).Text()); }

    /// Opens the map with the workers and sources of this row, as if the player had just come back.
    static void Leave(const Away& row) {
        Open({{0, 2}, {1, 2}, {2, 4}, {3, 2}, {5, 2}, {9, 2}});
        Source &leaves = SourceAt("leaf1"), &seeds = SourceAt("seed1");
        leaves.currentammount = row.leavesThere;
        Puntos.map.sourceleaf = leaves.owner;
        Puntos.map.sourceseed = seeds.owner;
        Puntos.map.frogpond = row.frog;
        // Makes sure that there is a frog for the next line to switch on or off.
        if (!Stage::Find("Frog")) Stage::Add("Frog");
        Stage::Find("Frog")->SetActive(row.frogThere);
        Puntos.events.evento = row.event;
        Puntos.colony.redenemies = row.rivals;
        // The odd 59 seconds must not count as another minute: 10 minutes become 659 s, which is
        // still too short.
        Puntos.colony.secsoff = row.minutes * 60 + 59;
        constexpr Job jobs[] = {LeavesToStore, LeavesToFungus, Seeds, BodyParts, Water};
        for (size_t i = 0; i < 5; ++i) {
            for (int worker = 0; worker < row.workers[i]; ++worker) AddWorker(inTheShaft, jobs[i]);
        }
    }
};

TEST_F(OfflineGatheringTest, CreditsWhatTheWorkersBroughtHome) {
    for (const Away& row : cases) {
        SCOPED_TRACE(row.name);
        SetUp();
        Leave(row);
        const int alive = Puntos.colony.antworkerpop;
        ColonyState& colony = Puntos.colony;
        // The counters of workers by job are filled in by hand, in the order of Away::workers. The
        // tuple_cat makes a tuple of the array, so that it can be assigned to the tied fields.
        std::tie(colony.behav1ammount, colony.behav2ammount, colony.behav6ammount, colony.behav7ammount,
                 colony.behav9ammount) = std::tuple_cat(row.workers);
        JobsPanel::The()->IdleGather();

        EXPECT_EQ(Puntos.colony.secsoff, 0);
        EXPECT_EQ(Puntos.colony.redenemies, 0);
        EXPECT_EQ(Puntos.colony.antworkerpop, alive - row.lost);
        const std::array<int, 5> stocks = {Puntos.stock.leafammount, Puntos.stock.fungusammount,
                                           Puntos.stock.seedammount, Puntos.stock.insectammount,
                                           Puntos.stock.waterammount};
        constexpr int room = 100;  // in a chamber of level 2
        // Of the 200 seeds gathered in ten hours, for example, 100 find room.
        for (size_t i = 0; i < 5; ++i) EXPECT_EQ(stocks[i], std::min(row.gains[i], room)) << "good " << i;
        const int gained = std::accumulate(row.gains.begin(), row.gains.end(), 0);
        ASSERT_EQ(Stage::Find("idlepanel") != nullptr, gained > 0);
        if (!gained) continue;
        EXPECT_EQ(Said("leaves/leaftx"), stocks[0]) << "goods that found no room are left out";
        EXPECT_EQ(Said("water/wattx"), stocks[4]);
        EXPECT_EQ(Said("lost/wktx"), row.lost);
    }
}

/// Four workers bring a leaf a minute, and four others water. They are away for an hour.
TEST_F(OfflineGatheringTest, WhatEndsMeanwhileCountsUntilItsEnd) {
    // All in seconds, while `nettime` below takes milliseconds. The present lies beyond the range
    // of a signed 32-bit number, so a time kept in an int would show.
    constexpr int64_t minute = 60, hour = 60 * minute, now = 4'000'000'000;
    constexpr int lies = -1;
    const struct {
        const char* name;
        int itemLeft;  ///< minutes; `lies`: they gather from ordinary leaves, which lie there still
        FlowerBonus flower;
        int flowerLeft;
        int leaves, water;
        float leavesThere = 300;
    } rows[] = {
        {"nothing ends", lies, {}, 0, 60, 60},
        {"an item's day", 20, {}, 0, 20, 60},
        {"its day was over before", -5, {}, 0, 0, 60},
        {"a flower doubles leaves for a while", lies, FlowerBonus::DoubleGoods, 20, 80, 60},
        {"a flower doubles water", lies, FlowerBonus::DoubleWater, 20, 60, 80},
        {"a flower is at work still, and the chamber is full", lies, FlowerBonus::DoubleGoods, 90, 100, 60},
        {"a flower doubles no more than there was", lies, FlowerBonus::DoubleGoods, 20, 20, 60, 10},
        {"the item ends before the flower", 20, FlowerBonus::DoubleGoods, 40, 40, 60},
    };
    // A flower that lasts 20 of the 60 minutes gives 20 * 2 + 40 = 80 leaves. If it outlasts the
    // absence, the 120 are cut to the room for 100. An item that ends after 20 minutes leaves 20 *
    // 2 = 40, however long the flower goes on.
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        SetUp();
        Puntos.account.nettime = now * 1000;
        Leave({.minutes = 60, .workers = {4, 0, 0, 0, 4}, .leavesThere = row.leavesThere});
        // Replaces the 3659 s set by Leave with exactly an hour, to which the times below refer.
        Puntos.colony.secsoff = hour;
        int64_t itemSince = 0;
        if (row.itemLeft != lies) {
            Puntos.map.sourceleaf = nullptr;
            // Counted back from the end: the item's time is up `itemLeft` minutes after the player
            // left an hour ago. With -5 it was up before that.
            itemSince = now - hour + row.itemLeft * minute - SavedItem::lasts;
        }
        // Begun 7 hours ago for 6 hours, the flower would end just as the player left;
        // `flowerLeft` moves that end. With 90 it has another 30 minutes to go now.
        Puntos.garden.fbonus2 = std::make_shared<Flower>(Flower{.type = static_cast<int>(row.flower),
                                                                .duration = 6 * hour,
                                                                .starttime = now - 7 * hour + row.flowerLeft * minute});
        JobsPanel::The()->IdleGather(itemSince);
        EXPECT_EQ(Puntos.stock.leafammount, row.leaves);
        EXPECT_EQ(Puntos.stock.waterammount, row.water);
        // The flower adds to the store and not to what the source loses: 300 - 60 = 240 leaves
        // remain even if 80 came home. The row with only 10 leaves is left out, as its source runs
        // dry.
        if (row.itemLeft == lies && row.leavesThere > 60) {
            EXPECT_EQ(SourceAt("leaf1").currentammount, row.leavesThere - 60) << "no more than without a flower";
        }
    }
}

}  // namespace
