#pragma once

#include "pvp/arena/raid_arena.h"
#include "state/colony.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "tests/colony/home_map_fixture.h"
#include "units/fighter.h"

/// A raid against Dr.Quorril, as soon as both sides stand there.
class RaidTest : public HomeMapTest {
protected:
    static void Raid(int captured = 0) {
        Puntos.statistics.insectscaptured = captured;
        Puntos.colony.antsoldierpop = 15;
        Puntos.raid.botbattle = !Puntos.raid.testdef;
        Open();
    }
    /// Opens the raid between both colonies as the test has set them up.
    static void Open() {
        Stage::OpenScene("PVPScene");
        Run(0.1);
        ASSERT_EQ(Stage::Scene(), "PVPScene");
        ASSERT_TRUE(RaidArena::Begun());
    }
    /// Removes everybody but the player's ant and this kind.
    static void Empty(const Kind& stays = Kind::Player) {
        const std::vector<Fighter*> all(Fighter::All().begin(), Fighter::All().end());
        for (const Fighter* one : all) {
            if (&one->What() != &Kind::Player && &one->What() != &stays) one->owner.SetActive(false);
        }
    }
    static Fighter& One(const char* tag) {
        Object* unit = Stage::FirstWithTag(tag);
        EXPECT_TRUE(unit) << tag;
        return *unit->Get<Fighter>();
    }
    static void Fall(const char* tag, int amount = 1) {
        for (; amount > 0; --amount) One(tag).Die();
    }
};
