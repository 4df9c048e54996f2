#include "pvp/arena/enemy_colony.h"

#include <gtest/gtest.h>

#include "pvp/arena/pvp_ants_generator.h"
#include "state/chambers.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/statistics.h"

class EnemyColonyTest : public testing::Test {
protected:
    void SetUp() override { Puntos.StartAfresh(); }
    static void Load(const char* json, bool inactive = false) {
        Puntos.raid.currentenemyinactive = inactive;
        EnemyColony::LoadPVPPuntos(Data::FromJson(json).value());
        EXPECT_TRUE(Puntos.raid.pvpfinishloading);
    }
    static std::string Army() {
        std::string army;
        for (const auto& each : Puntos.raid.pvpinsects) {
            for (const int part : {each->type, each->stars, each->skin, each->pos}) army += std::to_string(part) + " ";
        }
        return army;
    }
};

constexpr const char* stored = R"({
    "Nickname": "AntB", "Rating": "1250", "PVPScore": 300, "Skin": 3, "Skin2": 5,
    "DefVars": {
        "Workers": 20,
        "Soldiers": {"Total": "7", "level": 3, "defendingEntrance": 2, "defendingAnthill": 2, "defendingQueen": 3},
        "Army": "03210-07111-09203-04401", "Lab": {"3": "2_4_6"}, "DefPlants": "!1-5-15-15-15-15-1!2-5-1-1-1-1-0"
    },
    "Bonus": {"wspeed": 1, "sspeed": 2, "shp": 5}, "BonusR": {"vhp": 2, "vatk": 1, "vrange": 3},
    "ResVars": {"Fungus": 3000, "Leaves": 7, "Seeds": 0, "InsectParts": -1}, "PendAttacks": {"4": {"Enemy": "x"}}
})";

TEST_F(EnemyColonyTest, AColonyStandsAsItWasKept) {
    Load(stored);
    EXPECT_EQ(Puntos.raid.currentenemynick, "AntB");
    EXPECT_EQ(Puntos.raid.currentenemyelorating, 1250);
    EXPECT_EQ(Army(), "3 2 1 0 7 1 1 1 9 2 0 3 4 4 0 1 ");
    EXPECT_EQ(Puntos.raid.pvpenemytargets, 4);  // the flytrap, and all creatures but the butterfly
    EXPECT_EQ(Puntos.raid.pvpenemyunits, 7 + 20 + 1 + 4 + 1);
    EXPECT_EQ(Puntos.raid.enemymejoras.front()->lvatksp, 4);
    EXPECT_EQ(Puntos.raid.enemyplants.size(), 1u);
    EXPECT_EQ((std::array{Puntos.raid.pvpfungus, Puntos.raid.pvpleaf, Puntos.raid.pvpseed, Puntos.raid.pvpinsectpart}),
              (std::array{1500, 4, 0, -1}));
    EXPECT_EQ(Puntos.raid.currentenemybattlelogammount, 5);  // the number of the next report
}

TEST_F(EnemyColonyTest, AnOwnerWhoHasBeenAwayForLongDefendsItByHalf) {
    Load(stored, true);
    EXPECT_EQ(Puntos.raid.pvpsoldiers, 3);
    EXPECT_EQ(Puntos.raid.pvpsoldierslevel, 1);
    EXPECT_EQ(Puntos.raid.currentenemyshp, 2);
    EXPECT_EQ(Army(), "3 1 1 0 7 1 1 1 9 1 0 3 ");  // the bombardier has left
    EXPECT_TRUE(Puntos.raid.enemymejoras.empty() && Puntos.raid.enemyplants.empty());
    EXPECT_EQ(Puntos.raid.pvpenemyflytrap, 0);
    EXPECT_EQ(Puntos.raid.pvpfungus, 1500);
}

TEST_F(EnemyColonyTest, WhateverARecordHoldsTheRaidOpens) {
    Load("{\"Rating\": 5}");
    EXPECT_EQ(Puntos.raid.currentenemynick, "Enemy");
    EXPECT_FALSE(Puntos.raid.enemyhasname);
    EXPECT_EQ(Puntos.raid.pvpenemyunits, 1);
    // Creatures that cannot be placed must not be waited for, or the queen is never exposed.
    std::string army = "\"24111-99111-xx-01911";
    for (int i = 0; i < 20; ++i) army += "-01101";
    Load((R"({"Nickname": {"a": 1}, "Skin": 99, "Skin2": 4000, "PVPScore": "many", "DefVars": {"Workers": 1000000,
        "Soldiers": {"Total": 99999999999, "level": -4, "defendingEntrance": 70, "defendingAnthill": 70},
        "Lab": {"1": "999_x", "fox": 3}, "DefPlants": "!a-b!1-1", "Army": )" +
          army + R"("},
        "BonusR": {"vhp": 77}, "ResVars": {"Fungus": 1000000, "InsectParts": -50}, "PendAttacks": 7})")
             .c_str());
    EXPECT_EQ(Puntos.raid.pvpinsects.size(), 12u);
    EXPECT_EQ(Puntos.raid.pvpinsects.front()->stars, 4);
    EXPECT_EQ(Puntos.raid.pvpworkers, 50);
    EXPECT_EQ(Puntos.raid.pvpenemytargets, 13);
    EXPECT_EQ(
        (std::array{Puntos.skins.enemyskinselected, Puntos.skins.enemyskin2selected, Puntos.raid.currentenemyvhp}),
        (std::array{10, -1, 5}));
    EXPECT_EQ(Puntos.raid.pvpfungus, 1500);
    EXPECT_EQ(Puntos.raid.pvpinsectpart, -1);
    EXPECT_LE(Puntos.raid.pvpsoldiersdefout + Puntos.raid.pvpsoldiersdefin, Puntos.raid.pvpsoldiers);
}

TEST_F(EnemyColonyTest, AnOldRecordListsSpidersAndMantises) {
    Load(R"({"DefVars": {"Spiders": {"a": {"stars": 2, "defplace": 1}}, "Mantis": {"b": {"skin": 1}}}})");
    EXPECT_EQ(Army(), "1 2 0 1 2 1 1 0 ");
    Load(R"({"DefVars": {"Army": "", "Spiders": {"a": {"stars": 2}}}})");
    EXPECT_EQ(Army(), "");
}

TEST_F(EnemyColonyTest, QuorrilsGrowsWithThePlayersCaptures) {
    const struct {
        int captured, units, targets;
        size_t creatures;
    } cases[] = {{2, 26, 0, 0}, {3, 39, 3, 3}, {20, 39, 3, 3}, {21, 52, 6, 6}, {100, 52, 6, 6}, {101, 84, 8, 8}};
    for (const auto& each : cases) {
        Puntos.statistics.insectscaptured = each.captured;
        Puntos.chambers[Chamber::Queen].level = 5;
        EnemyColony::LoadBotPuntos();
        EXPECT_EQ(Puntos.raid.pvpenemyunits, each.units) << each.captured;
        EXPECT_EQ(Puntos.raid.pvpenemytargets, each.targets) << each.captured;
        EXPECT_EQ(Puntos.raid.pvpinsects.size(), each.creatures) << each.captured;
        EXPECT_EQ(Puntos.raid.pvpsoldierslevel, 5);
        EXPECT_EQ(Puntos.raid.pvpinsectpart, 0);
    }
}

TEST_F(EnemyColonyTest, SoldiersFillThePostsInOrder) {
    Puntos.raid.pvpsoldiersdefout = 3;
    Puntos.raid.pvpsoldiersdefin = 2;
    Puntos.raid.pvpsoldiersdefqueen = 1;
    const auto jobs = PVPAntsGenerator::SoldiersJobs(10);
    const auto amount = [&](int job) { return std::ranges::count(jobs, job); };
    EXPECT_EQ((std::array{amount(0), amount(2), amount(4), amount(1) + amount(6)}), (std::array<long, 4>{3, 2, 1, 4}));
    EXPECT_EQ(PVPAntsGenerator::SoldiersJobs(3), (std::vector<int>{0, 0, 0}));
}
