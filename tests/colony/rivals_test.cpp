/*
 * Plays out scenes with the red colony and the termites on a running map and judges them by what
 * can be measured: positions, carried loads, tags on the stage and the counters in Puntos. A
 * typical test opens the map, calls LiveAlone, puts down its ants with Bring or Stand, and lets
 * time pass with Run or RunUntil before it checks. A test that needs a special saved state writes
 * it to Puntos before Open. Ants that others must notice are often given 8.1 seconds first, until
 * the TagFinder has listed them.
 */
#include "colony/black_soldier.h"
#include "colony/red_colony.h"
#include "colony/rival_soldier.h"
#include "colony/rival_worker.h"
#include "colony/tree_handler.h"
#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/creatures/hunt_fixture.h"
#include "tests/interface/signed_in_fixture.h"
#include "units/landmarks.h"

namespace {

class RivalsTest : public HuntTest {
protected:
    // The job is written last, once the ant is placed and active, so nothing that happens on
    // activation can overwrite it. T must be a component the tagged ant really has, since the
    // result of Get is dereferenced unchecked.
    template <class T>
    static T& Bring(const char* tag, Vec2 place, int job) {
        Object* ant = Pool::TakeByTag(tag);
        ant->SetPosition(place);
        ant->SetActive(true);
        auto& rival = *ant->Get<T>();
        rival.changedstatus = job;
        return rival;
    }
    // A load is a child object of the ant, so picking up and dropping show as a child with that
    // tag coming and going.
    static bool Carries(const Object& ant, std::string_view tag) {
        return std::ranges::any_of(ant.Children(), [tag](const Object* child) { return child->Tag() == tag; });
    }
    // The leading :: reaches the global type past the fixture's own Place, which puts a creature
    // on the map.
    static ::Place PlaceOf(const Object& ant) { return ant.Get<Body>()->place; }
};

TEST_F(RivalsTest, RedWorkersStealAgainAndAgain) {
    Open();
    LiveAlone();
    const struct {
        int job;
        const char *source, *piece, *store;
    } cases[] = {{RivalWorker::Carrying, "leaf3", "LeafPiece", "redleafplace"},
                 {RivalWorker::CarryingSeeds, "seed1", "Seed", "redseedplace"}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.piece);
        const float lay = SourceAt(row.source).currentammount;
        const Object& ant = Bring<RivalWorker>("RedWorker", Landmark("redanthill"), row.job).owner;
        // The job is given once, before the loop. The second round therefore shows that the worker
        // sets out again by itself after it has stored its load.
        for (int round = 0; round < 2; ++round) {
            RunUntil([&] { return Carries(ant, row.piece); }, 60);
            EXPECT_LT(Distance(ant.Position(), SourceAt(row.source).owner.Position()), 2.5f);
            RunUntil([&] { return PlaceOf(ant) == ::Place::RedNest; }, 100);
            RunUntil([&] { return !Carries(ant, row.piece); }, 40);
            EXPECT_LT(Distance(ant.Position(), Landmark(row.store)), 5);
            RunUntil([&] { return PlaceOf(ant) == ::Place::Outside; }, 40);
        }
        EXPECT_EQ(SourceAt(row.source).currentammount, lay) << "the source loses nothing by it";
    }
}

TEST_F(RivalsTest, ALoadedAntNeitherFightsNorObeys) {
    Open();
    LiveAlone();
    auto& red =
        Bring<RivalWorker>("RedWorker", SourceAt("leaf3").owner.Position() + Vec2{-3, 0}, RivalWorker::Carrying);
    RunUntil([&] { return Carries(red.owner, "LeafPiece"); }, 12);
    Fighter& ours = Stand("BlackWorker", red.owner.Position() + Vec2{-1.5f, 0});
    // Writing changedstatus is a request, while Doing() tells what the ant is really at. As long
    // as the leaf is on its back the two differ: nine seconds later it still reports Carrying, and
    // it turns Idle once the leaf is gone.
    red.changedstatus = RivalWorker::Idle;
    Run(9);
    EXPECT_FALSE(ours.dead || red.owner.Get<Fighter>()->dead);
    EXPECT_EQ(red.Doing(), RivalWorker::Carrying);
    RunUntil([&] { return red.Doing() == RivalWorker::Idle; }, 120);  // slowly, if it rains
    EXPECT_FALSE(Carries(red.owner, "LeafPiece"));
}

TEST_F(RivalsTest, ARedSoldierPrefersSoldiersAndResumesItsJobOnceItsEnemyIsGone) {
    Open({{Chamber::Queen, 2}});
    LiveAlone();
    Fighter &soldier = Stand("BlackSoldier", home + Vec2{1, 1}), &worker = Stand("BlackWorker", home + Vec2{-1, 1});
    Run(8.1);  // until the TagFinder has listed them
    auto& red = Bring<RivalSoldier>("RedSoldier", home + Vec2{2, 0}, RivalSoldier::Idle);
    const int whole = soldier.currenthitpoints;
    RunUntil([&] { return soldier.currenthitpoints < whole; }, 5);
    EXPECT_FALSE(worker.dead);
    // The soldier goes back into the pool and comes out again elsewhere: now it counts as another ant.
    soldier.owner.SetActive(false);
    soldier.owner.SetPosition(home + Vec2{30, 0});
    soldier.owner.SetActive(true);
    // With the worker gone too there is no prey left nearby, so the red soldier has to fall back
    // to Idle and walk home instead of choosing a second victim.
    worker.owner.SetActive(false);
    RunUntil([&] { return red.Doing() == RivalSoldier::Idle; }, 2.5);
    RunUntil([&] { return Distance(red.owner.Position(), Landmark("redanthill")) < 6; }, 80);
    Fighter& next = Stand("BlackWorker", home);
    Run(8.1);
    // The new worker waits at home until it is listed, and is put beside the red soldier
    // afterwards, so the six seconds measure the attack and not the wait for the list.
    next.owner.SetPosition(red.owner.Position() + Vec2{1, 0});
    RunUntil([&] { return next.dead; }, 6);  // it bites again
}

TEST_F(RivalsTest, ASoldierSavesAWorkerThatARedWorkerAttacks) {
    Open({{Chamber::Queen, 2}});
    LiveAlone();
    Fighter& worker = Stand("BlackWorker", home);
    Run(8.1);
    Fighter& red = *Bring<RivalWorker>("RedWorker", home + Vec2{2, 0}, RivalWorker::Idle).owner.Get<Fighter>();
    const Blows& bites = *red.owner.Get<Blows>();
    RunUntil([&] { return bites.Enemy() == &worker; }, 5);
    Run(1);
    Stand("BlackSoldier", red.owner.Position() + Vec2{0, 1}).owner.Get<Blows>()->Begin(red);
    // No time passes between Begin and this check: the soldier's attack itself must turn the red
    // ant away from the worker, before the next bite can fall.
    EXPECT_NE(bites.Enemy(), &worker);
    Run(2.1);
    EXPECT_TRUE(red.dead);
    EXPECT_FALSE(worker.dead);
}

TEST_F(RivalsTest, FightingAntsStayWhereTheyMet) {
    Open({{Chamber::Queen, 14}});
    LiveAlone();
    for (int pair = 0; pair < 8; ++pair) {
        SCOPED_TRACE(pair);
        auto& ours = Bring<BlackSoldier>("BlackSoldier", home, BlackSoldier::IdleAtNest);
        Run(8.1);
        // The soldier may have wandered during the 8.1 seconds, so it is put back to meet the red
        // one at a known distance of 2.5.
        ours.owner.SetPosition(home);
        Fighter& red =
            *Bring<RivalSoldier>("RedSoldier", home + Vec2{2.5f, 0}, RivalSoldier::Idle).owner.Get<Fighter>();
        // With this many hit points the red soldier outlasts the eight seconds of fighting, so the
        // pair cannot part because one of them died.
        red.hitpoints = red.currenthitpoints = 1000;
        RunUntil([&] { return red.owner.Get<Blows>()->Fighting() && ours.owner.Get<Blows>()->Fighting(); }, 5);
        // The middle between the two is compared, not either ant, so they may shift around each
        // other as long as the fight as a whole does not drift.
        const Vec2 place = (ours.owner.Position() + red.owner.Position()) / 2;
        Run(8);
        EXPECT_LT(Distance((ours.owner.Position() + red.owner.Position()) / 2, place), 1.5f);
        ours.owner.SetActive(false);
        red.owner.SetActive(false);
    }
}

TEST_F(RivalsTest, RedSoldiersDoTheirJobs) {
    Open();
    LiveAlone();
    const auto& carrier = Bring<RivalWorker>("RedWorker", Landmark("redanthill"), RivalWorker::Carrying);
    Run(0.1);
    auto& guard = Bring<RivalSoldier>("RedSoldier", Landmark("redanthill"), RivalSoldier::GuardQueen);
    auto& patrol = Bring<RivalSoldier>("RedSoldier", Landmark("redanthill"), RivalSoldier::Patrol);
    auto& escort = Bring<RivalSoldier>("RedSoldier", Landmark("redanthill"), RivalSoldier::Escort);
    Run(15);  // the carrier has found something, and the escort has caught up
    EXPECT_GT(Distance(carrier.owner.Position(), Landmark("redanthill")), 15);
    // The carrier is more than 15 from the anthill and the escort less than 9 from the carrier, so
    // the escort must itself be more than 6 away from where it started.
    EXPECT_LT(Distance(escort.owner.Position(), carrier.owner.Position()), 9);
    Run(45);
    EXPECT_LT(Distance(guard.owner.Position(), Landmark("redqueenplace")), 2.2f);
    EXPECT_EQ(PlaceOf(patrol.owner), ::Place::RedNest);
    guard.changedstatus = RivalSoldier::Idle;  // in the nest it takes no orders
    Run(1);
    EXPECT_EQ(guard.Doing(), RivalSoldier::GuardQueen);
}

TEST_F(RivalsTest, WithoutCarriersASoldierGivesUpInTheEnd) {
    Open();
    LiveAlone();
    auto& red = Bring<RivalSoldier>("RedSoldier", Landmark("redanthill"), RivalSoldier::Escort);
    // RunUntil returns the seconds that passed. Escort is given up after about 45 of them for
    // EscortSeeds, and that after another 45 for Idle, so the soldier is free after roughly 90.
    EXPECT_NEAR(RunUntil([&] { return red.Doing() == RivalSoldier::EscortSeeds; }, 60), 45, 1);
    EXPECT_NEAR(RunUntil([&] { return red.Doing() == RivalSoldier::Idle; }, 60), 45, 1);
}

TEST_F(RivalsTest, TheRedColonyMultipliesSlowlyWhileItsQueenLives) {
    Open();
    EXPECT_EQ(Puntos.map.redantpop, 76);
    EXPECT_EQ(Stage::CountTag("RedWorker"), 50);
    Run(24);
    const auto busy = [](const char* tag) {
        // Doing() is used as a truth value here: an ant whose job has the number 0 does not count
        // as busy.
        return std::ranges::count_if(Stage::WithTag(tag), [](const Object* ant) { return ant->Get<Rival>()->Doing(); });
    };
    EXPECT_GT(busy("RedWorker"), 20);
    EXPECT_EQ(busy("RedSoldier"), 0);
    Run(3);
    EXPECT_GT(busy("RedSoldier"), 10);
    // The table holds seconds since Open, and 24 + 3 have already run, so the first step is 152 -
    // 27 = 125 seconds. The population grows by one about every 150 seconds up to 79 and is still
    // 79 at 1200.
    double time = 27;
    for (const auto& [seconds, ants] : {std::pair{152.0, 77}, {302.0, 78}, {452.0, 79}, {1200.0, 79}}) {
        Run(seconds - time);
        time = seconds;
        EXPECT_EQ(Puntos.map.redantpop, ants) << seconds;
    }
}

TEST_F(RivalsTest, TenSoldiersBringTheRedQueenDown) {
    Open({{Chamber::Queen, 2}});
    LiveAlone();
    Fighter& queen = *Stage::FirstWithTag("RedQueen")->Get<Fighter>();
    for (int i = 0; i < 10; ++i) {
        // The soldiers stand in a ring of radius 1.4 around the queen, 36 degrees apart, from 0
        // for the first to 324 for the tenth.
        const Vec2 beside = Turned({1.4f, 0}, static_cast<float>(i) * 36);
        Bring<BlackSoldier>("BlackSoldier", queen.owner.Position() + beside, BlackSoldier::Attack).GetTarget(queen);
    }
    RunUntil([&] { return queen.currenthitpoints == 0; }, 8);
    // Running out of hit points and being dead are two steps for the queen: she stays for about
    // 1.8 seconds at zero before she dies and leaves the scene.
    EXPECT_FALSE(queen.dead);
    EXPECT_NEAR(RunUntil([&] { return queen.dead; }, 4), 1.8, 0.5);
    EXPECT_FALSE(queen.owner.InScene());
}

class RedQueenTest : public SignedInTest {};

TEST_F(RedQueenTest, HerFallIsPaidAndToldOnce) {
    const int gems = Puntos.stock.gems;
    for (int i = 0; i < 2; ++i) RedAntRandomizator::KillQueen();
    ASSERT_TRUE(Until([] { return Sees("window") && Reads("window/text") == "The red ants have been defeated!"; }));
    EXPECT_EQ(Puntos.statistics.redqueenskilled, 1);
    // The reward varies between 5 and 10 gems, hence two bounds. The counter of 1 above settles
    // that two calls to KillQueen are booked as one victory.
    EXPECT_GE(Puntos.stock.gems, gems + 5);
    EXPECT_LE(Puntos.stock.gems, gems + 10);
}

TEST_F(RivalsTest, TermitesFetchResinAndDoNotPileUp) {
    Open();
    EXPECT_EQ(Stage::CountTag("TerWorker"), 5);
    EXPECT_EQ(Stage::CountTag("TerSoldier"), 2);
    Run(12.1);
    EXPECT_EQ(Stage::CountTag("TerWorker"), 11);
    EXPECT_EQ(Stage::CountTag("TerSoldier"), 5);
    Clock::scale = 0;
    // Run still steps while the scale is 0, but game time stands still, so a minute of it must not
    // bring a single new termite.
    Run(60);
    EXPECT_EQ(Stage::CountTag("TerWorker"), 11);
    Clock::scale = 1;
    Run(180);
    EXPECT_LT(Stage::CountTag("TerWorker"), 30) << "they vanish with their resin";
    EXPECT_EQ(Stage::CountTag("TerWorker"), Puntos.map.terworpop);
    EXPECT_LE(Stage::CountTag("TerSoldier"), 7);
}

TEST_F(RivalsTest, BeatenTermitesRestUntilTheirCountdownIsOver) {
    constexpr int64_t now = 4'000'000'000;
    Puntos.account.nettime = now * 1000;
    Puntos.map.termitesoff = true;
    // The countdown started 5 seconds ago and lasts 3700, which leaves 3695 seconds, or 1:01:35.
    // These values are in seconds while nettime is in milliseconds. The 13 seconds of Run take
    // nothing off the label, because it follows nettime, which the test moves by hand.
    Puntos.map.tertimelast = now - 5;
    Puntos.map.tertimer = 3700;
    Open();
    Run(13);
    EXPECT_EQ(Stage::CountTag("TerWorker"), 0);
    const Label& time = Stage::Find("countdowns")->Need<Label>("termites/time");
    EXPECT_EQ(time.Text(), "1:01:35");
    Puntos.account.nettime += 3'600'000;
    Run(0.1);
    EXPECT_EQ(time.Text(), "1:35");
    // Of the 3695 seconds 3600 have gone, so these 95 bring the countdown to zero: the label
    // disappears and the first five workers are back.
    Puntos.account.nettime += 95'000;
    Run(0.1);
    EXPECT_FALSE(time.owner.InScene());
    EXPECT_EQ(Stage::CountTag("TerWorker"), 5);
}

TEST_F(RivalsTest, TermitesComeDownWhileTheColonyTakesResin) {
    Open();
    const auto below = [] {
        return std::ranges::count_if(Stage::WithTag("TerWorker"), [](const Object* termite) {
            return Distance(termite->Position(), Landmark("spawnpointdown")) < 2;
        });
    };
    TreeHandler::The()->ActivateDownSpawn();
    // Switching on twice must count as once: a single group of six appears after about 30 seconds,
    // and one DeActivateDownSpawn is enough to end it.
    TreeHandler::The()->ActivateDownSpawn();
    Run(29);
    EXPECT_EQ(below(), 0);
    Run(1.2);
    EXPECT_EQ(below(), 6);
    TreeHandler::The()->DeActivateDownSpawn();
    Run(31);
    EXPECT_EQ(below(), 0);
}

}  // namespace
