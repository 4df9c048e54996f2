/*
 * Follows the player's soldiers and workers through marching, fighting, guarding, dying and
 * hatching, mostly on a map with nobody else on it. Soldier takes an ant from the pool and gives
 * it a role, and PutPlayer moves the one whom the army follows; after that the tests let time run
 * and look at the soldier's order, tag and place. Orders are read and written through
 * changedstatus, and group commands go through the shared ArmyCommand and DefPoint. Pooled ants,
 * Puntos and the clock outlive a single scene, so loops switch their ants off and changed values
 * are put back.
 */
#include "colony/black_soldier.h"
#include "colony/def_point.h"
#include "colony/egg_borner.h"
#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "tests/creatures/hunt_fixture.h"
#include "units/army_command.h"
#include "units/blows.h"
#include "units/landmarks.h"
#include "units/walls.h"

namespace {

/// Soldiers in front of the nest, and rivals who stay where they are put.
class SoldiersTest : public HuntTest {
protected:
    using Order = BlackSoldier::Order;

    // Clock::scale is shared by the tests in this process. One that stops the clock would
    // otherwise leave the next one with a world in which game time stands still.
    void TearDown() override { Clock::scale = 1; }

    /// Nobody else is on the map.
    static void OpenAlone() {
        Open({{Chamber::Queen, 2}});
        LiveAlone();
    }
    // The role is recognised by its address, so pass one of the Kind constants themselves; a copy
    // of Kind::BlackSoldier would be given Defend. A free soldier starts with IdleAtNest and makes
    // for the nest, while another role starts with Defend and keeps to the player. The population
    // counter is raised by hand because the ant comes straight from the pool.
    static BlackSoldier& Soldier(Vec2 place, const Kind& role = Kind::BlackSoldier) {
        Object* ant = Pool::TakeByTag("BlackSoldier");
        ant->SetPosition(place);
        ant->SetActive(true);
        ++Puntos.colony.antsoldierpop;
        auto& soldier = *ant->Get<BlackSoldier>();
        ant->Get<Fighter>()->Become(role);
        soldier.changedstatus = &role == &Kind::BlackSoldier ? Order::IdleAtNest : Order::Defend;
        return soldier;
    }
    // Position and place are kept separately, so both are set from the same point. Moving the
    // position alone would leave the player registered in the place he came from.
    static void PutPlayer(Vec2 place) {
        MovePlayer::The()->owner.SetPosition(place);
        MovePlayer::The()->Enter(PlaceAt(place));
    }
    // Distance alone could accept a soldier on the far side of a wall. So the place at its
    // position and the place its Body is registered in must both match that of the goal as well.
    static bool Near(const BlackSoldier& soldier, Vec2 place, float radius) {
        return PlaceAt(soldier.owner.Position()) == PlaceAt(place) &&
               soldier.owner.Get<Body>()->place == PlaceAt(place) && Distance(soldier.owner.Position(), place) < radius;
    }
    static Fighter& Of(const BlackSoldier& soldier) { return *soldier.owner.Get<Fighter>(); }
};

TEST_F(SoldiersTest, TheArmyFollowsThePlayerEverywhereAndComesHomeFromThere) {
    OpenAlone();
    BlackSoldier& soldier = Soldier(inTheShaft, Kind::SoldierArmy);
    const Vec2 stops[] = {{45, 30}, {80, -120}, {12, 236}, {-4, 180}, {80, -100}, {50, 20}};
    // One soldier makes the whole journey, so each leg starts where the last one ended, and a stop
    // it cannot leave again shows up in the leg that follows.
    for (const Vec2 stop : stops) {
        SCOPED_TRACE(testing::Message() << stop.x << " " << stop.y);
        PutPlayer(stop);
        RunUntil([&] { return Near(soldier, stop, 6); }, 120);
    }
    for (const Vec2 far : {Vec2{12, 236}, Vec2{-4, 170}, Vec2{80, -124}, Vec2{-40, 20}}) {
        SCOPED_TRACE(testing::Message() << "home from " << far.x << " " << far.y);
        BlackSoldier& other = Soldier(far, Kind::SoldierArmy);
        PutPlayer(far);
        Run(0.1);
        // Release turns a member of the army into a free soldier at once, which the tag shows
        // before any more time passes; the walk home comes afterwards.
        other.Release();
        EXPECT_EQ(other.owner.Tag(), "BlackSoldier");
        RunUntil([&] { return Near(other, Landmark("inanthill"), 5.1f); }, 120);
    }
}

TEST_F(SoldiersTest, NothingInTheMeadowKeepsItFromHome) {
    OpenAlone();
    Puntos.map.insectinmap->SetActive(false);
    ShowScenery("pondbarrier", false);  // it closes the way to the cave
    std::vector<std::pair<Vec2, const BlackSoldier*>> soldiers;
    // The grid has 15 columns, from -60 to 122, and 11 rows, from -28 to 102, which makes 165
    // soldiers. The starting point is stored with the soldier so that a failure can name the spot
    // where one got stuck.
    for (float x = -60; x <= 122; x += 13) {
        for (float y = -28; y <= 108; y += 13) soldiers.emplace_back(Vec2{x, y}, &Soldier({x, y}));
    }
    Run(90);
    for (const auto& [from, soldier] : soldiers) {
        EXPECT_LT(Distance(soldier->owner.Position(), Landmark("inanthill")), 12) << "from " << from.x << " " << from.y;
    }
}

TEST_F(SoldiersTest, AnArmyFindsRoomBesideAWall) {
    OpenAlone();
    const struct {
        const char* name;
        Vec2 place;
    } cases[] = {{"trunk", {3, 195}},      {"the other side of it", {-12, 195}},
                 {"branch", {25, 226}},    {"top", {25, 245}},
                 {"border", {-60.5f, 40}}, {"corner", {122.5f, 108.5f}},
                 {"pond", {76, 88.2f}},    {"foot of the tree", {25.2f, 100}}};
    for (const auto& row : cases) {
        PutPlayer(row.place);
        std::vector<BlackSoldier*> army;
        for (int i = 0; i < 10; ++i) army.push_back(&Soldier(row.place, Kind::SoldierArmy));
        Run(5);
        int onTheAnt = 0;
        // After five seconds to settle, ten soldiers are looked at 100 times, which gives the 1000
        // sightings in the message. Fewer than 300 of them may be within 0.8 of the player, so the
        // army has to spread out around him even where a wall takes away part of the room.
        for (int tick = 0; tick < 100; ++tick) {
            Run(0.2);
            onTheAnt +=
                static_cast<int>(std::ranges::count_if(army, [&](auto* it) { return Near(*it, row.place, 0.8f); }));
        }
        EXPECT_LT(onTheAnt, 300) << row.name << ", of 1000";
        // Left active, these ten would go on following the player to the next spot and take up
        // room there.
        for (BlackSoldier* soldier : army) soldier->owner.SetActive(false);
    }
}

TEST_F(SoldiersTest, CalledFromTheOtherShoreItGoesRoundThePond) {
    OpenAlone();
    Stage::FindAlsoInactive("Frog")->SetActive(false);
    ShowScenery("pondbarrier", false);  // it closes the way to the cave
    const Vec2 pond{76, 96};
    for (int turn = 0; turn < 360; turn += 15) {
        // Soldier and player stand on opposite sides, 9 from the middle of the pond and so 18
        // apart, and the straight line between them crosses its centre. Steps of 15 degrees give
        // 24 directions.
        const Vec2 away = Turned({9, 0}, static_cast<float>(turn));
        BlackSoldier& soldier = Soldier(pond + away, Kind::SoldierArmy);
        PutPlayer(pond - away);
        // The limit of 30 is well above the 9 seconds allowed, so a soldier that takes a detour
        // still arrives and its time can be reported together with the angle.
        EXPECT_LT(RunUntil([&] { return Near(soldier, pond - away, 5); }, 30), 9) << turn;
        soldier.owner.SetActive(false);
    }
}

TEST_F(SoldiersTest, ItWalksThroughNeitherEarthNorBark) {
    OpenAlone();
    const auto walk = [](Vec2 from, Vec2 to) {
        SCOPED_TRACE(testing::Message() << from.x << " " << from.y << " to " << to.x << " " << to.y);
        BlackSoldier& soldier = Soldier(from, Kind::SoldierArmy);
        PutPlayer(to);
        int inTheWall = 0;
        // The condition doubles as a probe: whenever it is asked, it checks the stretch walked
        // since the last time for a wall. exchange hands over the old position and stores the new
        // one, which is why the lambda is mutable. The count is captured by reference so that it
        // can be read after the walk.
        const auto arrives = [&, before = from]() mutable {
            inTheWall += WallBetween(std::exchange(before, soldier.owner.Position()), soldier.owner.Position());
            return Near(soldier, to, 4);
        };
        RunUntil(arrives, 40);
        EXPECT_EQ(inTheWall, 0) << "frames";
        soldier.owner.SetActive(false);
    };
    const std::vector<Vec2> redNest = {{66, -114}, {94, -110}, {75, -134}, {80, -98}},
                            tree = {{-6, 168}, {2, 221}, {12, 228}};
    // Spots are paired within their own group, in both directions: 4 x 4 walks in the red nest and
    // 3 x 3 in the tree. A pair of equal spots is fulfilled at the start.
    for (const auto* spots : {&redNest, &tree}) {
        for (const Vec2 from : *spots) {
            for (const Vec2 to : *spots) walk(from, to);
        }
    }
}

TEST_F(SoldiersTest, ItFightsRivalsThatComeNearAndThenGoesOn) {
    OpenAlone();
    BlackSoldier& soldier = Soldier({0, 30});  // on its way home
    Fighter &worker = Stand("RedWorker", {3, 31}), &red = Stand("RedSoldier", {14, 31}),
            &far = Stand("RedSoldier", {20, 24});
    const double seconds = RunUntil([&] { return worker.dead; }, 8);
    EXPECT_GT(seconds, 2);
    RunUntil([&] { return red.dead; }, 30);
    RunUntil([&] { return Near(soldier, Landmark("inanthill"), 5.1f); }, 60);
    // The soldier deals with the two rivals close to its path and then goes home. The third one
    // stands further off and must not draw it away, and the soldier has its full 20 hit points
    // when it arrives.
    EXPECT_FALSE(far.dead);
    EXPECT_EQ(Of(soldier).currenthitpoints, 20);
}

TEST_F(SoldiersTest, CalledBackItStaysBesideThePlayerForAMoment) {
    OpenAlone();
    PutPlayer({20, 39});
    BlackSoldier& soldier = Soldier({20, 40}, Kind::SoldierArmy);
    Fighter& rival = Stand("RedSoldier", {22, 40});
    // The rival is kept two units beside the soldier while time runs, so the seconds returned tell
    // how long the soldier holds back and not how long it takes to walk there.
    const auto untilItHunts = [&] {
        const auto hunts = [&] { return soldier.changedstatus == Order::HuntRival; };
        return RunBeside(soldier.owner, {2, 0}, rival.owner, hunts, 6);
    };
    untilItHunts();
    // Going from HuntRival to Defend is what being called back means here. After it the soldier
    // must leave the rival alone for more than 2.5 seconds; once released it hunts again in less
    // than 1.5.
    soldier.changedstatus = Order::Defend;
    EXPECT_GT(untilItHunts(), 2.5);
    soldier.changedstatus = Order::Defend;
    Run(0.1);
    soldier.Release();  // once dismissed, it no longer counts as called back
    EXPECT_LT(untilItHunts(), 1.5);
}

TEST_F(SoldiersTest, CalledBackItFightsOnlyRivalsInItsWay) {
    OpenAlone();
    PutPlayer({20, 40});
    // The soldier stands at x = 24 and the player at 20. An attacker at 22.5 is between them and
    // may be fought, while one at 25.5 is behind the soldier and must not hold it up.
    const struct {
        const char* name;
        Vec2 attacker;
        bool fights;
    } cases[] = {{"on its way", {22.5f, 40}, true}, {"behind it", {25.5f, 40}, false}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        BlackSoldier& soldier = Soldier({24, 40}, Kind::SoldierArmy);
        Fighter &left = Stand("RedSoldier", {24, 41.5f}), &attacker = Stand("RedSoldier", row.attacker);
        soldier.GetTarget(left);
        Run(0.1);
        soldier.changedstatus = Order::Defend;
        Run(0.1);
        // The enemy it was called away from strikes first, and this must not undo the order. The
        // new attacker comes after that, so a change to HuntRival can be put down to him.
        left.owner.Get<Blows>()->Begin(Of(soldier));
        EXPECT_EQ(soldier.changedstatus, Order::Defend) << "it was called away from this enemy";
        attacker.owner.Get<Blows>()->Begin(Of(soldier));
        EXPECT_EQ(soldier.changedstatus == Order::HuntRival, row.fights);
        for (Object* one : {&soldier.owner, &left.owner, &attacker.owner}) one->SetActive(false);
    }
}

TEST_F(SoldiersTest, AfterAVictoryItSeesTheNextRivalAtOnce) {
    OpenAlone();
    PutPlayer({20, 39});
    Fighter& first = Stand("RedSoldier", {20, 41});
    const struct {
        BlackSoldier& soldier;
        Fighter& next;
    } pairs[] = {{Soldier({20, 40}, Kind::SoldierArmy), Stand("RedSoldier", {20, 38})},
                 {Soldier({21, 40}, Kind::SoldierArmy), Stand("RedSoldier", {21, 38})}};
    for (const auto& pair : pairs) pair.soldier.GetTarget(first);
    Run(0.1);
    first.Die();
    const auto allHunt = [&] {
        // The next rivals are put back two units below their soldiers whenever the condition is
        // asked, so walking about cannot carry them out of sight. The limit of 1.5 seconds is
        // shorter than the pause after being called back: a victory must not cost that pause.
        for (const auto& pair : pairs) pair.next.owner.SetPosition(pair.soldier.owner.Position() - Vec2{0, 2});
        return std::ranges::all_of(pairs, [](auto& it) { return it.soldier.changedstatus == Order::HuntRival; });
    };
    RunUntil(allHunt, 1.5);
}

TEST_F(SoldiersTest, ItRunsAfterARivalUntilThatOneIsOutOfReach) {
    OpenAlone();
    const struct {
        const char* name;
        std::function<void(Fighter&)> leaves;
    } cases[] = {{"dead", [](Fighter& rival) { rival.Die(); }},
                 {"gone", [](Fighter& rival) { rival.owner.SetActive(false); }},
                 {"behind a door", [](Fighter& rival) { rival.owner.Get<Body>()->place = ::Place::RedNest; }}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        BlackSoldier& soldier = Soldier({20, 40});
        Fighter& rival = Stand("RedSoldier", {22, 40});
        RunUntil([&] { return soldier.changedstatus == Order::HuntRival; }, 2);
        // The rival jumps to 14 units from where the soldier started. A hunt that has begun must
        // go on over that distance: the soldier is still hunting after 2.5 seconds and has passed
        // x = 24.
        rival.owner.SetPosition({34, 40});
        Run(2.5);
        EXPECT_EQ(soldier.changedstatus, Order::HuntRival) << "it got away";
        EXPECT_GT(soldier.owner.Position().x, 24);
        row.leaves(rival);
        Run(0.1);
        EXPECT_EQ(soldier.changedstatus, Order::IdleAtNest);
        rival.owner.SetActive(false);
        soldier.owner.SetActive(false);
    }
}

TEST_F(SoldiersTest, TheArmyIsCalledOffWhenItsTargetCannotBeStruckAnyMore) {
    OpenAlone();
    const struct {
        const char* name;
        std::function<void(Fighter&)> leaves;
    } cases[] = {{"in the air", [](Fighter& target) { target.Enter(Fighter::State::Flying); }},
                 {"hidden", [](Fighter& target) { target.Enter(Fighter::State::Hidden); }},
                 {"gone", [](Fighter& target) { target.owner.SetActive(false); }}};
    PutPlayer({45, 30});
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        // They start about 4.5 and 7.2 units from the spider. The test waits for the nearer one to
        // be fighting and not for the other, and both must be back to Defend once the target is
        // out of reach.
        BlackSoldier &near = Soldier({44, 30}), &later = Soldier({40, 30});
        ArmyCommand::The()->CallSoldiers();
        Creature& spider = Place("Spider", {46, 34});
        spider.SetSwitchedOn(false);  // it only stands there
        Fighter& target = *spider.owner.Get<Fighter>();
        // ArmyCommand picks its target by itself while time runs, so AttackBt has to wait until
        // the spider has been chosen.
        RunUntil([&] { return ArmyCommand::The()->Target() == &target; }, 2);
        ArmyCommand::The()->AttackBt();
        RunUntil([&] { return near.owner.Get<Blows>()->Fighting(); }, 5);
        row.leaves(target);
        Run(2.1);
        EXPECT_FALSE(ArmyCommand::The()->armyattacking);
        EXPECT_EQ(near.changedstatus, Order::Defend);
        EXPECT_EQ(later.changedstatus, Order::Defend);
        // ArmyCommand is shared by the three cases, so its army is dismissed before the soldiers
        // are switched off and the next two are called.
        ArmyCommand::The()->ReleaseArmy();
        near.owner.SetActive(false);
        later.owner.SetActive(false);
        target.owner.SetActive(false);
    }
}

TEST_F(SoldiersTest, TenGuardTheSpotUntilItIsTakenBack) {
    OpenAlone();
    // Twelve soldiers are outside and three more are in the shaft, yet the spot takes ten:
    // DeployDef stops at that number and leaves the others free.
    for (int i = 0; i < 12; ++i) Soldier({45.0f + float(i), 30});
    for (int i = 0; i < 3; ++i) Soldier(inTheShaft);
    Run(0.1);
    DefPoint& point = *DefPoint::The();
    const Vec2 spot{30, 20};
    MovePlayer::The()->DeployDef(spot);
    EXPECT_TRUE(point.Placed());
    EXPECT_EQ(point.armycount, 10);
    const auto defenders = Stage::WithTag("DefSoldier");
    // The list is indexed further down, so a wrong size has to end the test here. It is a snapshot
    // from before the release, when these ants still carried the tag DefSoldier.
    ASSERT_EQ(defenders.size(), 10u);
    Run(15);
    for (const Object* soldier : defenders) EXPECT_LT(Distance(soldier->Position(), spot), 9);

    defenders[0]->Get<Fighter>()->Die();
    EXPECT_EQ(point.armycount, 9);
    Clock::scale = 0;
    point.Release();
    point.Release();  // pressed twice
    EXPECT_FALSE(point.Placed());
    EXPECT_EQ(Stage::WithTag("DefSoldier").size(), 0u);
    // The clock is still stopped, yet Ready() climbs to 1 in about 10.2 seconds, so this wait must
    // not depend on game time. The second Release must not upset it either.
    EXPECT_NEAR(RunUntil([&] { return point.Ready() >= 1; }, 12), 10.2, 0.1);
    EXPECT_FALSE(point.owner.Active());
}

TEST_F(SoldiersTest, TheLastDefenderTakesTheSpotWithHim) {
    OpenAlone();
    BlackSoldier& only = Soldier({45, 30});
    Run(0.1);
    MovePlayer::The()->DeployDef({44, 28});
    ASSERT_EQ(DefPoint::The()->armycount, 1);
    // With an armycount of 1, this death leaves nobody at the spot. It is taken back without a
    // call to Release, and the wait for the next use begins, so Ready() is below 1.
    Of(only).Die();
    EXPECT_FALSE(DefPoint::The()->Placed());
    EXPECT_LT(DefPoint::The()->Ready(), 1);
}

TEST_F(SoldiersTest, ADeadOneLiesUnderAGraveAndReturnsAsAFreeOne) {
    OpenAlone();
    for (const bool dungeon : {false, true}) {
        BlackSoldier& soldier = Soldier({30, 30}, Kind::SoldierArmy);
        Run(0.1);
        Puntos.dungeon.dungeon = dungeon;
        if (dungeon) soldier.MoveDungeon();
        // A soldier starts with 20 hit points, so this single blow kills it, and the tag changes
        // to Dead at once. The body then stays for 15 seconds on the map but for 2 in the dungeon.
        Of(soldier).GettingHit(20);
        EXPECT_EQ(soldier.owner.Tag(), "Dead");
        const Object* grave = Stage::FirstWithTag("RipIcon");
        ASSERT_TRUE(grave);
        EXPECT_NEAR(grave->Position().y, soldier.owner.Position().y + 0.6f, 0.01f);
        EXPECT_NEAR(RunUntil([&] { return !soldier.owner.Active(); }, 20), dungeon ? 2 : 15, 0.1);
        Puntos.dungeon.dungeon = false;
    }
    // Whichever soldier the pool hands out now, it must carry the tag of a free one, although the
    // two before it were in the army and ended as Dead.
    EXPECT_EQ(Soldier({30, 30}).owner.Tag(), "BlackSoldier");
}

TEST_F(SoldiersTest, ASoldierHatchesUnhurtAndLeavesTheNest) {
    OpenAlone();
    const Object* hatched = EggBorner::Born("BlackSoldier", Landmark("queeneggplace"));
    // Born returns a pointer and the lines below dereference it, so the test has to stop here if
    // nothing hatched.
    ASSERT_TRUE(hatched);
    EXPECT_EQ(hatched->Get<Fighter>()->currenthitpoints, 20);
    RunUntil([&] { return Near(*hatched->Get<BlackSoldier>(), Landmark("inanthill"), 5); }, 60);
}

TEST_F(SoldiersTest, BoughtResilienceHelpsSoldiersThatAreAlreadyThere) {
    OpenAlone();
    BlackSoldier &unhurt = Soldier({30, 30}), &hurt = Soldier({32, 30});
    Of(hurt).currenthitpoints = 7;
    Puntos.shops.hsshplv = 5;
    // Release makes the soldiers take on their role anew, and with it the bought level. At level 5
    // an unhurt one goes from 20 to 30 hit points, while a wounded one stays at 7: the purchase
    // must not heal.
    for (BlackSoldier* soldier : {&unhurt, &hurt}) soldier->Release();
    EXPECT_EQ(Of(unhurt).currenthitpoints, 30);
    EXPECT_EQ(Of(hurt).currenthitpoints, 7);
    Puntos.shops.hsshplv = 0;
}

TEST_F(SoldiersTest, TheArmyGoesIntoTheDungeonAndOutAgain) {
    OpenAlone();
    BlackSoldier& soldier = Soldier({30, 30});
    Run(0.1);
    Puntos.dungeon.dungeon = true;
    soldier.MoveDungeon();
    const Vec2 entrance = Landmark("spawnpoint");
    MovePlayer::The()->owner.SetPosition(entrance - Vec2{0, 10});
    Run(8);
    EXPECT_TRUE(Near(soldier, MovePlayer::The()->owner.Position(), 6));
    EXPECT_TRUE(soldier.owner.Get<Body>()->Shown());
    Puntos.dungeon.dungeon = false;
    // The flag in Puntos changes before the soldier is moved, on the way in as on the way out. No
    // time runs after this call, so the soldier must be set down near the nest at once, as a free
    // one.
    soldier.MoveOutDungeon();
    EXPECT_EQ(soldier.owner.Tag(), "BlackSoldier");
    EXPECT_TRUE(Near(soldier, Landmark("inanthill"), 4));
}

// --- Workers ---

TEST_F(SoldiersTest, WorkersStrikeBackAsWellAsTheyCan) {
    OpenAlone();
    const struct {
        const char* attacker;
        bool carries, fights;
        // A worker without a load strikes back at a red soldier and lands one bite; with a load it
        // does not. Against a red worker it drops its load and fights, but has not wounded it
        // after 1.9 seconds. A termite soldier gets no resistance.
        int wounds;  // within 2 s
    } cases[] = {{"RedSoldier", false, true, 1},
                 {"RedSoldier", true, false, 0},
                 {"TerSoldier", false, false, 0},
                 {"RedWorker", true, true, 0}};
    for (const auto& row : cases) {
        SCOPED_TRACE(testing::Message() << row.attacker << row.carries);
        BlackWorker& worker = AddWorker({20, 40}, LeavesToStore);
        Source& leaves = SourceAt("leaf1");
        if (row.carries) {
            // The leaves are brought to within one unit of the worker and entered as the source in
            // use, so it has something to carry within the 15 seconds.
            leaves.owner.SetPosition({20, 41});
            leaves.owner.SetActive(true);
            Puntos.map.sourceleaf = &leaves.owner;
            RunUntil([&] { return Carried(worker); }, 15);
        }
        Fighter& rival = Stand(row.attacker, worker.owner.Position() + Vec2{1, 0});
        const int unhurt = rival.currenthitpoints;
        rival.owner.Get<Blows>()->Begin(*worker.owner.Get<Fighter>());
        // Begin is called on the rival's side, and the worker's answer is checked before time
        // moves on: whether it fights and whether it lets go of its load are decided in that call.
        EXPECT_EQ(worker.owner.Get<Blows>()->Fighting(), row.fights);
        EXPECT_EQ(Carried(worker) != nullptr, row.carries && !row.fights) << "a worker that fights drops its load";
        Run(1.9);
        EXPECT_EQ(unhurt - rival.currenthitpoints, row.wounds);
        Run(0.3);
        EXPECT_TRUE(worker.owner.Get<Fighter>()->dead || rival.dead);
        rival.owner.SetActive(false);
        worker.owner.SetActive(false);
        leaves.owner.SetActive(false);
    }
}

TEST_F(SoldiersTest, AWorkerGoesBackToItsJobAfterAFight) {
    OpenAlone();
    BlackWorker& worker = AddWorker({20, 40});
    Fighter& rival = Stand("RedSoldier", {21, 40});
    rival.owner.Get<Blows>()->Begin(*worker.owner.Get<Fighter>());
    rival.owner.Get<Blows>()->Stop();  // the rival has found better prey
    // The rival has stopped, but the worker is not told and stays in the fight. At 2.9 seconds it
    // is still there; one second later the limit of three has passed and it has walked on.
    Run(2.9);
    EXPECT_TRUE(worker.owner.Get<Blows>()->Fighting());
    const Vec2 place = worker.owner.Position();
    Run(1);
    EXPECT_FALSE(worker.owner.Get<Blows>()->Fighting()) << "no longer than three seconds";
    EXPECT_GT(Distance(worker.owner.Position(), place), 0.3f);
}

}  // namespace
