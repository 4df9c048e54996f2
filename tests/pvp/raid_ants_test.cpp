/*
 * Checks how the ants of both colonies fight, patrol and guard in a raid that is emptied first, so
 * that a few known numbers decide the outcome. A test opens the raid, writes levels and bonuses
 * into the global Puntos, places ants from the pool and lets simulated time run until a condition
 * holds or a limit is reached. The order matters: an ant's hit points are read right after it is
 * placed, so the levels behind them must be in Puntos by then.
 */
#include "colony/rival_worker.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/combatants/blue_pvp_soldier.h"
#include "pvp/combatants/pvp_soldier.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/shops.h"
#include "tests/pvp/raid_fixture.h"
#include "units/blows.h"
#include "units/bonuses.h"
#include "units/landmarks.h"

namespace {

constexpr Vec2 field{62, 0};

/// A raid in which only the player's ant and the ants that the test places take part.
class RaidAntsTest : public RaidTest {
protected:
    /// The levels of both queens' chambers, and whether the defender's queen is there.
    static void OpenAlone(int ours = 1, int theirs = 1, bool queen = false) {
        Puntos.chambers[Chamber::Queen].level = ours;
        Raid();
        Empty();
        Puntos.raid.pvpsoldierslevel = theirs;
        // Put() counts upwards from here, so the numbers have to start at zero to match the ants
        // that a test places.
        Puntos.raid.pvpworkers = Puntos.raid.pvpsoldiers = Puntos.raid.pvpenemytargets = 0;
        Puntos.raid.pvpenemyunits = 1;
        if (queen) ShowScenery("redqueen", true);
    }
    // Takes an ant from the pool, wakes it at its place and then hands it its job; an ant without
    // a Rival ignores the job. The tag must belong to an object with a Fighter, as that is used
    // unchecked. The caller gets a reference and owns nothing.
    static Fighter& Put(const char* tag, Vec2 place, int job = 0) {
        Object& ant = PVPPooler::GetPooledObject(tag);
        ant.SetPosition(place);
        ant.SetActive(true);
        if (auto* rival = ant.Get<Rival>()) rival->changedstatus = job;
        // Kinds are told apart by address. These counts keep the raid's totals in step with the
        // stage, which the pool alone isn't relied on to do here.
        if (&ant.Get<Fighter>()->What() == &Kind::RedSoldier) ++Puntos.raid.pvpsoldiers;
        if (&ant.Get<Fighter>()->What() == &Kind::RedWorker) ++Puntos.raid.pvpworkers;
        return *ant.Get<Fighter>();
    }
    // Places several ants at the mouth of the red anthill. The second argument picks the overload:
    // a number leads here, a Vec2 to the one above, which this one calls. An amount of zero places
    // none.
    static void Put(const char* tag, int amount, int job) {
        for (; amount > 0; --amount) Put(tag, Landmark("redanthill"), job);
    }
    static bool InNest(const Fighter& ant) { return ant.owner.Get<Body>()->place == Place::RedNest; }
    static void Pick(FlowerBonus flower) {
        Puntos.garden.fbonus1 = std::make_shared<Flower>();
        Puntos.garden.fbonus1->type = static_cast<int>(flower);
    }
};

}  // namespace

// --- Strength ---

TEST_F(RaidAntsTest, WhatBothColoniesHaveBoughtDecidesAFight) {
    // Seconds until the red soldier is dead, and the hit points that the black one has left of its
    // 30. With the flower the fight is about 5 seconds shorter, so the winner takes fewer blows:
    // it loses about 14 instead of 23.
    const struct {
        bool flower;
        double seconds;
        int left;
    } cases[] = {{false, 13, 7}, {true, 8, 16}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.flower);
        OpenAlone(3, 2);
        Puntos.shops.hsshplv = Puntos.raid.currentenemyshp = 2;
        if (row.flower) Pick(FlowerBonus::ExtraDamage);
        Fighter &ours = Put("BlackSoldier", field), &theirs = Put("RedSoldier", field + Vec2{0.6f, 0});
        EXPECT_EQ(ours.currenthitpoints, 30);
        EXPECT_EQ(theirs.currenthitpoints, 24);
        const auto bothFight = [&] {
            return ours.owner.Get<Blows>()->Fighting() && theirs.owner.Get<Blows>()->Fighting();
        };
        // The clock for row.seconds starts after this, when both are fighting. Otherwise the time
        // in which they find each other would count as part of the fight.
        RunBeside(ours.owner, {0.6f, 0}, theirs.owner, bothFight, 3);
        EXPECT_NEAR(RunUntil([&] { return theirs.dead; }, 20), row.seconds, 0.5);
        EXPECT_NEAR(ours.currenthitpoints, row.left, 2);
        // Puntos outlives the row, so the flower has to be taken out again or it would strengthen
        // ants in a later raid.
        Puntos.garden.fbonus1 = nullptr;
    }
}

TEST_F(RaidAntsTest, TheOpponentsShopsMakeHisAntsStrongerAndQuicker) {
    // Chamber level and shop level together give the hit points. Level 3 with shop 2 gives 30, the
    // same as for the player's soldier in the fight above, and level 0 still leaves an ant with 1.
    const struct { int level, shop, hitpoints; } cases[] = {{5, 1, 38}, {3, 2, 30}, {0, 5, 1}};
    OpenAlone();
    for (const auto& row : cases) {
        // The raid stays open while the levels change, so each row also shows that a soldier takes
        // its strength from Puntos when it is placed.
        Puntos.raid.pvpsoldierslevel = row.level;
        Puntos.raid.currentenemyshp = row.shop;
        EXPECT_EQ(Put("RedSoldier", field).hitpoints, row.hitpoints) << row.level;
    }
    Puntos.raid.currentenemysspeed = 3;
    EXPECT_FLOAT_EQ(Put("RedSoldier", field).owner.Get<Body>()->speed, 4.2f);
    Puntos.raid.currentenemywspeed = 15;
    Fighter& worker = Put("RedWorker", field);
    EXPECT_GT(worker.owner.Get<Body>()->speed, 2 * 1.35f);
}

// --- The player's soldiers ---

TEST_F(RaidAntsTest, AnInvincibleSoldierFightsOnAndIsWornDown) {
    OpenAlone();
    Fighter& soldier = Put("BlackSoldier", field);
    auto& mind = *soldier.owner.Get<PVPSoldier>();
    mind.BecomeInvincible();
    EXPECT_EQ(soldier.owner.Tag(), "Ranker");
    Fighter& red = Put("RedSoldier", field + Vec2{0.6f, 0});
    mind.GetTarget(red);
    Run(4);
    EXPECT_EQ(soldier.currenthitpoints, 15);  // nobody attacks it
    EXPECT_LT(red.currenthitpoints, red.hitpoints);
    // Without an opponent, the blows that follow are the only ones that the soldier gets.
    red.owner.SetActive(false);
    // More than the 15 hit points it has. Neither this nor the three calls below may kill it while
    // it is invincible.
    soldier.GettingHit(20);
    soldier.GettingHit();
    soldier.Die();
    soldier.Sprayed({});
    Run(1);
    EXPECT_FALSE(soldier.dead);
    // The change is put off, not lost: the tag stays Ranker now and turns into SoldierArmy once
    // the invincibility has run out, which is the case after 4 + 1 + 5.2 = 10.2 seconds.
    soldier.Become(Kind::SoldierArmy);
    EXPECT_EQ(soldier.owner.Tag(), "Ranker");
    Run(5.2);
    EXPECT_EQ(soldier.owner.Tag(), "SoldierArmy");
    mind.BecomeInvincible();  // only once in each raid
    EXPECT_EQ(soldier.owner.Tag(), "SoldierArmy");
    // Two points are enough now, although it had 15 after the fight.
    soldier.GettingHit(2);
    EXPECT_TRUE(soldier.dead);
}

// --- The defender's posts ---

TEST_F(RaidAntsTest, SoldiersTakeTheirPostsAndEscortsLookForCarriers) {
    OpenAlone(1, 1, true);
    using Order = RivalSoldier::Order;
    Put("RedSoldier", 3, Order::Idle);
    Put("RedSoldier", 2, Order::Patrol);
    Put("RedSoldier", 1, Order::GuardQueen);
    Put("RedSoldier", 4, Order::Escort);
    // Counts by what the soldiers are doing at this moment, which may have moved on from the job
    // they were given.
    const auto doing = [](int job) {
        return std::ranges::count_if(Stage::WithTag("RedSoldier"),
                                     [job](const Object* ant) { return ant->Get<Rival>()->Doing() == job; });
    };
    Run(44);
    // The two on patrol and the one that guards the queen; the other seven stay outside.
    EXPECT_EQ(std::ranges::count_if(Stage::WithTag("RedSoldier"),
                                    [](const Object* ant) { return InNest(*ant->Get<Fighter>()); }),
              3);
    EXPECT_EQ(doing(Order::Escort), 4);
    // No worker was placed, so the escorts find no carrier. They go from Escort at 44 seconds to
    // EscortSeeds at 47, and by 92 seconds they have joined the three idle ones, which makes 7.
    Run(3);
    EXPECT_EQ(doing(Order::EscortSeeds), 4);
    Run(45);
    EXPECT_EQ(doing(Order::Idle), 7);
    for (const Object* ant : Stage::WithTag("RedSoldier")) {
        if (!InNest(*ant->Get<Fighter>())) {
            EXPECT_LT(Distance(ant->Position(), Landmark("redanthill")), 6);
        }
    }
}

TEST_F(RaidAntsTest, AnEscortKeepsToItsCarrier) {
    OpenAlone();
    Fighter& worker = Put("RedWorker", {70, 16}, RivalWorker::Carrying);
    // The carrier is already on its way when the escort appears.
    Run(0.1);
    Fighter& soldier = Put("RedSoldier", {72, 14}, RivalSoldier::Escort);
    Run(6);
    // Six samples, a second apart, show that the escort keeps up during the walk and isn't near by
    // chance.
    for (int second = 0; second < 6; ++second) {
        Run(1);
        EXPECT_LT(Distance(soldier.owner.Position(), worker.owner.Position()), 10);
    }
}

TEST_F(RaidAntsTest, APatrollingSoldierRunsAtTheEnemyThatItSees) {
    OpenAlone();
    Puntos.raid.currentenemysspeed = 3;
    const Fighter& soldier = Put("RedSoldier", Landmark("redanthill"), RivalSoldier::Patrol);
    // A reference, so that the condition below and the last check read the speed of that moment.
    const float& speed = soldier.owner.Get<Body>()->speed;
    // With this shop level a running soldier has speed 4.2, so a value below 4 means that it
    // walks. The check at the end then proves a real change.
    RunUntil([&] { return InNest(soldier) && speed < 4; }, 60);
    Fighter& enemy = Put("BlackSoldier", soldier.owner.Position() + Vec2{1.5f, 0});
    const auto attacks = [&] { return soldier.owner.Get<Rival>()->Doing() == Rival::Attack; };
    RunBeside(soldier.owner, {1.5f, 0}, enemy.owner, attacks, 2.5);
    Run(0.05);
    EXPECT_FLOAT_EQ(speed, 4.2f);
}

// --- The queen ---

TEST_F(RaidAntsTest, TheQueenCallsSoldiersFromOutsideAndFallsAfterAllHerHitPoints) {
    OpenAlone(5, 3, true);
    Put("RedWorker", 6, RivalWorker::Idle);
    Put("RedSoldier", 3, RivalSoldier::Idle);
    Put("RedSoldier", 1, RivalSoldier::Patrol);
    Run(12);
    Fighter& queen = One("RedQueen");
    // Three times the 120 from which the queen of level 1 starts in the next test.
    EXPECT_EQ(queen.hitpoints, 360);
    queen.GettingHit(5);
    Run(0.1);
    const auto called = [] {
        return std::ranges::count_if(Stage::WithTag("RedSoldier"), [](const Object* ant) {
            return ant->Get<Rival>()->Doing() == RivalSoldier::GuardQueen;
        });
    };
    // The three idle ones. The soldier on patrol isn't called.
    EXPECT_EQ(called(), 3);
    RunUntil(
        [] {
            return std::ranges::all_of(Stage::WithTag("RedSoldier"), [](const Object* ant) {
                return ant->Get<Fighter>()->dead || InNest(*ant->Get<Fighter>());
            });
        },
        20);
    // With the first blow these make 72 * 5 = 360, exactly her hit points. She stands at 0 and is
    // still alive; it takes one more blow to kill her.
    for (int blow = 2; blow <= 72; ++blow) queen.GettingHit(5);
    EXPECT_EQ(queen.currenthitpoints, 0);
    EXPECT_FALSE(queen.dead);
    queen.GettingHit(5);
    EXPECT_TRUE(queen.dead);
    EXPECT_FALSE(Puntos.raid.pvpqueenunderattack);
    // Her death clears the stage of her six workers and four soldiers.
    EXPECT_EQ(Stage::CountTag("RedWorker") + Stage::CountTag("RedSoldier"), 0);
}

TEST_F(RaidAntsTest, SoldiersStrikeTheQueenWithTheirChambersStrength) {
    OpenAlone(5, 1, true);
    Fighter& queen = One("RedQueen");
    Fighter& soldier = Put("BlackSoldier", queen.owner.Position() + Vec2{0, 1.6f});
    soldier.owner.Get<PVPSoldier>()->GetTarget(queen);
    // Stops at the first blow, so the loss of 5 is that of a single strike from a chamber of level
    // 5: 120 - 5 = 115.
    RunUntil([&] { return queen.currenthitpoints < 120; }, 4);
    EXPECT_EQ(queen.currenthitpoints, 115);
}
