/*
 * Checks the fire ants in their three roles, as raiders of the aphid convoy, guards of the farm
 * and fighters in their own nest, together with the convoy they hunt. SetUp opens a map with a
 * queen and a honeydew chamber, and the tests place ants and carriers at chosen points. Many
 * checks compare the counters in Puntos.map and Puntos.statistics with what happens on the stage,
 * as a death, a retreat and an arrival count differently.
 */
#include "colony/fire_ant.h"
#include "garden/aphid_farm.h"
#include "garden/convoy.h"
#include "homemap/day_night.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/creatures/hunt_fixture.h"
#include "units/arena.h"
#include "units/landmarks.h"

namespace {

class FireAntsTest : public HuntTest {
protected:
    void SetUp() override {
        HuntTest::SetUp();
        Open({{Chamber::Queen, 2}, {Chamber::Honeydew, 1}});
        LiveAlone();
    }
    /// A worker of the convoy, at this place.
    static Fighter& Carrier(Vec2 place) {
        Object* worker = Pool::TakeByTag("AphidWorker");
        worker->SetPosition(place);
        worker->SetActive(true);
        // The worker doesn't come from the convoy itself, so it is counted here. Its death takes
        // one off again.
        ++Puntos.map.aphidworkers;
        return *worker->Get<Fighter>();
    }
    static float Pace(const Object& ant) { return ant.Get<Body>()->speed; }
};

TEST_F(FireAntsTest, AnAphidPetSlowsThemDown) {
    EXPECT_FLOAT_EQ(Pace(FireAnt::Appear(FireAnt::Raider, home)->owner), 3);
    Puntos.garden.activepet = std::make_shared<Pet>();
    Puntos.garden.activepet->stat1 = 12;
    Puntos.garden.activepet->stat2 = 3;
    Puntos.garden.activepet->level = 7;
    // With this pet they are 7 percent slower: 3 * 0.93 = 2.79.
    EXPECT_FLOAT_EQ(Pace(FireAnt::Appear(FireAnt::Raider, home)->owner), 2.79f);
}

TEST_F(FireAntsTest, ARaiderCatchesItsBreathAndRunsAfterTheNextOne) {
    Fighter& first = Carrier({20, 40});
    FireAnt& raider = *FireAnt::Appear(FireAnt::Raider, {23, 40});
    raider.GetTarget(first);
    // Stands close to the raider's way as a temptation, and its hit points must be untouched at
    // the end.
    Fighter& soldier = Stand("BlackSoldier", {21, 42});
    RunUntil([&] { return first.dead; }, 6);
    EXPECT_EQ(Puntos.map.aphidworkers, 0);
    Fighter& next = Carrier({20, 46});
    const Vec2 place = raider.owner.Position();
    // After a kill the raider rests, so it hardly moves for 1.8 seconds even though the next
    // carrier is near.
    Run(1.8);
    EXPECT_LT(Distance(raider.owner.Position(), place), 0.3f);
    RunUntil([&] { return next.dead; }, 9);
    EXPECT_EQ(soldier.currenthitpoints, soldier.hitpoints) << "it fights nobody else";
    Run(3);
    raider.GetDespawnSpot();
    RunUntil([&] { return !raider.owner.InScene(); }, 80);
    // An ant that walks off the map is no kill.
    EXPECT_EQ(Puntos.statistics.fireantskilled, 0);
}

/// They walk in a straight line, so neither the pond nor anything else may stand in their way.
TEST_F(FireAntsTest, RaidersThatAreSentAwayReachTheirGoal) {
    const Vec2 nest = Landmark("inanthill");
    for (const Vec2 farm : Way("farmlocations")) {
        // Starts near the farm, halfway and close to the nest, so that different parts of each way
        // are tried.
        for (const float share : {0.1f, 0.5f, 0.9f}) {
            FireAnt::Appear(FireAnt::Raider, Lerp(farm, nest, share))->GetDespawnSpot();
        }
    }
    // Four farms with three ants each. Without this check the loop below would also pass if no ant
    // had appeared.
    ASSERT_EQ(Stage::CountTag("FireAnt"), 12);
    Run(75);
    for (const Object* ant : Stage::WithTag("FireAnt")) {
        ADD_FAILURE() << "stuck at " << ant->Position().x << ", " << ant->Position().y;
    }
}

TEST_F(FireAntsTest, OnlyFireAntsAndSpraysHarmTheConvoy) {
    Fighter& worker = Carrier({20, 40});
    // Neither way of being hit may hurt a carrier.
    for (const auto way : {Weapon::Touch, Weapon::Area}) worker.HitBy({way});
    EXPECT_FALSE(worker.dead);
    worker.HitBy({Weapon::Spray});
    const Vec2 place = worker.owner.Position();
    Run(1.1);
    EXPECT_GT(Distance(worker.owner.Position(), place), 0.7f) << "it walks on";
    EXPECT_EQ(Puntos.map.aphidworkers, 1);
    // A sprayed worker is still counted while it walks on, but AnyOutside leaves it out at once.
    // The count falls between 1.1 and 1.3 seconds after the hit.
    EXPECT_FALSE(Convoy::AnyOutside());
    Run(0.2);
    EXPECT_EQ(Puntos.map.aphidworkers, 0);

    // In this test home is a worker and not the place where raiders appear above.
    Fighter& home = Carrier(Landmark("inanthill"));
    EXPECT_EQ(Convoy::AnyOutside(), &home);
    Run(1);
    EXPECT_FALSE(Convoy::AnyOutside()) << "it is in the nest";
    // Inside the nest it is no longer outside but still belongs to the convoy, so the count stays.
    EXPECT_EQ(Puntos.map.aphidworkers, 1);
}

TEST_F(FireAntsTest, RainHoldsTheConvoyUp) {
    const auto way = [] {
        Fighter& worker = Carrier({0, 40});
        Run(10);
        const float walked = worker.owner.Position().x;
        // Takes the worker away, so the second walk starts under the same conditions.
        worker.owner.SetActive(false);
        return walked;
    };
    const float dry = way();
    EXPECT_NEAR(dry, 13, 1);
    Puntos.map.raining = true;
    // Rain halves the way, about 6.5 instead of 13 in ten seconds.
    EXPECT_NEAR(way(), dry / 2, 1);
}

TEST_F(FireAntsTest, AFullChamberTakesNoHoneydewAndTheConvoyArrivesAllTheSame) {
    Puntos.stock.honeyammount = Puntos.chambers.honeymaxammount[1];
    Carrier(Landmark("inanthill"));
    // The arrival must be counted even though the honeydew finds no room.
    RunUntil([] { return Puntos.map.aphidworkersarrived == 1; }, 60);
    EXPECT_EQ(Puntos.stock.honeyammount, Puntos.chambers.honeymaxammount[1]);
}

TEST_F(FireAntsTest, ASavedFarmStandsWhereItWasAndOnTheMap) {
    const struct {
        Vec2 saved, stands;
        int guards, come;
    } cases[] = {{{12, -21}, {12, -21}, 9, 9}, {{4000, 3}, {109, 89}, 40, 40}, {{NAN, 3}, {109, 89}, 0, 1}};
    for (const auto& row : cases) {
        Puntos.map.aphidfarminmap = 1;
        Puntos.map.aphidfarmpos = row.saved;
        Puntos.map.aphidfarmfireants = row.guards;
        // The farm is built from the saved values on opening, so they have to be set before.
        Open();
        EXPECT_EQ(Stage::Find("farm")->Position(), row.stands);
        EXPECT_EQ(Stage::CountTag("FireAnt"), row.come);
    }
}

TEST_F(FireAntsTest, GuardsReturnInGreaterNumbers) {
    // Six guards and one more for each conquest, up to 40: 10 gives 16, 34 reaches the limit and
    // 90 stays there.
    for (const auto& [conquered, guards] : {std::pair{0, 6}, {10, 16}, {34, 40}, {90, 40}}) {
        Puntos.statistics.aphidconquered = conquered;
        AphidFarmHandler::The()->ReSpawn();
        EXPECT_EQ(Puntos.map.aphidfarmfireants, guards);
    }
}

TEST_F(FireAntsTest, AGuestConquersNothing) {
    AphidFarmHandler::The()->FirstSpawn();
    Run(0.1);
    for (Object* guard : Stage::WithTag("FireAnt")) guard->Get<Fighter>()->Die();
    Run(5);
    // The kills count, but the farm isn't conquered and no convoy sets out.
    EXPECT_EQ(Puntos.statistics.fireantskilled, 6);
    EXPECT_EQ(Puntos.statistics.aphidconquered, 0);
    EXPECT_EQ(Puntos.map.aphidworkers, 0);
}

TEST_F(FireAntsTest, InTheirOwnNestTheyKeepToTheirChamber) {
    const Vec2 chamber = Landmark("fireantspawnpoint");
    FireAnt &killed = *FireAnt::Appear(FireAnt::DungeonFighter, chamber),
            &left = *FireAnt::Appear(FireAnt::DungeonFighter, chamber);
    Puntos.map.aphidfarmfireants = 5;
    Run(10);
    EXPECT_LT(Distance(killed.owner.Position(), chamber), 7.2f);
    killed.owner.Get<Fighter>()->Die();
    // This ant disappears without having been killed, so the statistics below count one and not
    // two.
    left.DieDungDis();
    EXPECT_EQ(Puntos.statistics.fireantskilled, 1);
    EXPECT_EQ(Puntos.map.aphidfarmfireants, 5) << "no guard of the farm";
    EXPECT_NEAR(RunUntil([&] { return !left.owner.InScene(); }, 5), 1, 0.1);
    // The time runs from the end of the wait before. The killed ant therefore lies there for about
    // three seconds in all, the other for one.
    EXPECT_NEAR(RunUntil([&] { return !killed.owner.InScene(); }, 5), 2, 0.1);
}

}  // namespace
