#include "coop/framework/room_rules.h"

#include <gtest/gtest.h>

#include "state/coop.h"
#include "state/events.h"

TEST(RoomRules, BossesAreAsStrongAsTheirOpponentsAreMany) {
    constexpr int clans = 1, publicRoom = 2, termites = 1, crab = 2;
    const struct {
        int room, mode, players;
        bool christmas;
        int first, second;
    } cases[] = {
        {termites, publicRoom, 1, false, 13333, 16667},
        {termites, publicRoom, 8, false, 18182, 22727},
        {termites, clans, 10, false, 20000, 25000},
        {termites, clans, 13, false, 26667, 33333},
        {termites, clans, 25, false, 40000, 50000},
        {crab, publicRoom, 6, false, 38462, 0},
        {crab, publicRoom, 1, true, 50000, 0},
        {crab, publicRoom, 8, true, 68182, 0},
        {crab, clans, 11, false, 50000, 0},
        {crab, clans, 23, false, 100000, 0},
    };
    for (const auto& row : cases) {
        Puntos.StartAfresh();
        Puntos.coop.coopmode = row.mode;
        Puntos.events.xcrabcoop = row.christmas;
        Puntos.coop.cooproom = row.room;
        RoomRules::Now().Strengthen(row.players);
        EXPECT_EQ(row.room == crab ? Puntos.coop.crabhpfinal : Puntos.coop.tkhpfinal, row.first) << row.players;
        if (row.second) EXPECT_EQ(Puntos.coop.tqhpfinal, row.second) << row.players;
    }
    Puntos.StartAfresh();
}
