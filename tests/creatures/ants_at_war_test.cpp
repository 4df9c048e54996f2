#include "colony/black_soldier.h"
#include "colony/rival_soldier.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "tests/creatures/hunt_fixture.h"
#include "units/arena.h"
#include "units/blows.h"
#include "units/landmarks.h"

namespace {

/// Ants who only do what the test tells them.
class AntsAtWarTest : public HuntTest {
protected:
    static Blows& Of(const Fighter& ant) { return *ant.owner.Get<Blows>(); }
};

TEST_F(AntsAtWarTest, OursWinsWithAFewWounds) {
    Open({{Chamber::Queen, 2}});
    Fighter &ours = Stand("BlackSoldier", home), &red = Stand("RedSoldier", home + Vec2{1, 0});
    ASSERT_EQ(ours.currenthitpoints, 20);
    ASSERT_EQ(red.currenthitpoints, 6);
    Of(ours).Begin(red);
    Of(red).Begin(ours);
    EXPECT_NEAR(RunUntil([&] { return red.dead; }, 4), 3, 0.05);
    const int left = ours.currenthitpoints;
    EXPECT_TRUE(left == 14 || left == 16) << left;
    EXPECT_NEAR(RunUntil([&] { return ours.currenthitpoints > left; }, 9), 6, 0.1) << "8 after the first wound";
    EXPECT_NEAR(RunUntil([&] { return ours.currenthitpoints > left + 1; }, 9), 8, 0.1);
}

TEST_F(AntsAtWarTest, AnAntThatDoesNotDefendItselfLastsElevenSeconds) {
    Open({{Chamber::Queen, 2}});
    Fighter &ours = Stand("BlackSoldier", home), &red = Stand("RedSoldier", home + Vec2{1, 0});
    Of(red).Begin(ours);
    Run(9.2);
    EXPECT_EQ(ours.currenthitpoints, 3);
    EXPECT_NEAR(RunUntil([&] { return ours.dead; }, 3), 1.8, 0.1);
}

TEST_F(AntsAtWarTest, TheLoneAntWinsMoreDuelsWithItsUpgrade) {
    Open();
    Fighter &ant = Stand("Player", home), &red = Stand("RedWorker", home + Vec2{0.5f, 0});
    MovePlayer::The()->Enter(::Place::Outside);
    for (const auto& [level, won] : {std::pair{0, 51}, {5, 91}}) {
        Puntos.shops.rsplatklv = level;
        EXPECT_EQ(ant.Where()->BlowOf(red, ant)->defends(ant) + 1, won) << "of 101";
    }
    Of(red).Begin(ant);
    Run(1.9);
    EXPECT_TRUE(Of(ant).Fighting());
    EXPECT_FALSE(ant.dead || red.dead);
    Run(0.2);
    EXPECT_NE(ant.dead, red.dead);
}

TEST_F(AntsAtWarTest, EachDeathIsCountedOnceByThoseWhomItConcerns) {
    Open({{Chamber::Queen, 2}});
    const struct {
        const char* tag;
        int *alive, *dead;
        int quest;
    } cases[] = {{"BlackWorker", &Puntos.colony.antworkerpop, &Puntos.statistics.workerdeaths, -1},
                 {"BlackSoldier", &Puntos.colony.antsoldierpop, &Puntos.statistics.soldierdeaths, -1},
                 {"RedWorker", &Puntos.map.redworkerpop, &Puntos.statistics.redworkerskilled, 31},
                 {"RedSoldier", &Puntos.map.redsoldierpop, &Puntos.statistics.redsoldierskilled, 31},
                 {"TerWorker", &Puntos.map.terworpop, &Puntos.statistics.termiteskilled, 75},
                 {"TerSoldier", &Puntos.map.tersolpop, &Puntos.statistics.termiteskilled, 75}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.tag);
        *row.alive = 5;
        *row.dead = 0;
        Quest* quest = row.quest < 0 ? nullptr : Puntos.quests.misiones[static_cast<size_t>(row.quest)].get();
        const int counted = quest ? quest->amm : 0;
        Fighter& ant = Stand(row.tag, home);
        ant.HitBy({Weapon::Spray});  // is still killing it when something else does
        ant.Die();
        ant.Die();
        Run(1.5);
        EXPECT_TRUE(ant.dead);
        EXPECT_EQ(*row.alive, 4);
        EXPECT_EQ(*row.dead, 1);
        if (quest) {
            EXPECT_EQ(quest->amm, counted + 1);
        }
        *row.alive = 0;
        Stand(row.tag, home).Die();
        EXPECT_EQ(*row.alive, 0) << "bred ones were never counted";
    }
}

TEST_F(AntsAtWarTest, AnAntBelongsToThePlaceWhereItAppears) {
    Open();
    const struct {
        const char* landmark;
        ::Place place;
    } cases[] = {
        {"outanthill", ::Place::Nest},      {"inanthill", ::Place::Outside},     {"outredanthill", ::Place::RedNest},
        {"redanthill", ::Place::Outside},   {"redqueenplace", ::Place::RedNest}, {"downtree", ::Place::Tree},
        {"climbtree", ::Place::Outside},    {"ternest", ::Place::Tree},          {"spawnpointdown", ::Place::Tree},
        {"beehiveentrance", ::Place::Tree}, {"beehiveexit", ::Place::Hive}};
    for (const auto& row : cases) {
        EXPECT_EQ(Stand("BlackSoldier", Landmark(row.landmark)).owner.Get<Body>()->place, row.place) << row.landmark;
    }
}

}  // namespace
