/*
 * Checks the hunt of wild creatures from the first sight of an ant to the return to roaming, and
 * the blows, areas and clouds that belong to it. An ant put within sight becomes the prey at the
 * creature's next look around; the creature then stares, charges, kills, eats on the spot and
 * walks on. The tests follow this through Doing, the prey held by its sight and the ants' dead
 * flags, and measure each stage from the end of the one before. Ants don't move by themselves
 * here, so the distances a test sets up change only through the creature or the test.
 */
#include "colony/black_soldier.h"
#include "creatures/meadow.h"
#include "homemap/creature_spawning.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "platform/physics/collider.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/species.h"
#include "state/statistics.h"
#include "tests/creatures/hunt_fixture.h"
#include "texts/map.h"
#include "units/creature.h"
#include "units/deadly_area.h"
#include "units/families.h"
#include "units/long_body.h"
#include "units/spray.h"

namespace {

TEST_F(HuntTest, AMantisSeesStaresChargesAndRoamsOn) {
    Open({{Chamber::Queen, 5}});
    Creature& mantis = Place("Mantis");
    const Ref<Object> alarm = mantis.owner.Child("chatbubble");
    EXPECT_EQ(mantis.fighter->hitpoints, 180);
    Run(1);
    // Placed from where the mantis is now, since it has been walking for a second.
    Fighter& worker = Stand("BlackWorker", mantis.owner.Position() + Vec2{5, 0});
    EXPECT_LE(RunUntil([&] { return alarm->InScene(); }, 1.1), 1.05);

    const Vec2 stands = mantis.owner.Position();
    // The stare lasts 3 s, and the mantis must not move during it.
    EXPECT_NEAR(RunUntil([&] { return mantis.Doing() == Creature::Charging; }, 4), 3, 0.05);
    EXPECT_EQ(mantis.owner.Position(), stands);
    EXPECT_FALSE(alarm->InScene());
    EXPECT_FALSE(worker.dead);
    Run(0.1);
    EXPECT_NEAR(Distance(mantis.owner.Position(), stands), 1, 0.2) << "at 10 a second";
    // The 5 units take 0.5 s at 10 a second, and 0.1 s of that has passed.
    RunUntil([&] { return worker.dead; }, 0.6);
    EXPECT_EQ(worker.owner.Tag(), "Dead");
    EXPECT_EQ(Puntos.statistics.workerdeaths, 1);

    const Vec2 eats = mantis.owner.Position();
    // It eats where it killed, without moving for at least 2.9 s.
    Run(2.9);
    EXPECT_EQ(mantis.owner.Position(), eats);
    float farthest = 0, walked = 0;
    // 3600 steps of a sixtieth of a second make one minute. The way is added up step by step, as
    // the distance between start and end would hide any walking to and fro.
    for (int frame = 0; frame < 60 * 60; ++frame) {
        const Vec2 before = mantis.owner.Position();
        Run(1 / 60.0);
        walked += Distance(before, mantis.owner.Position());
        // The charge may have led it out of its area, so the first 5 s don't count towards how far
        // it strays.
        if (frame > 300) {
            farthest = std::max({farthest, std::abs(before.x - home.x), std::abs(before.y - home.y)});
        }
    }
    // Each axis is checked by itself, so its area is a square reaching 8 units from home to every
    // side, not a circle.
    EXPECT_LE(farthest, 8.01f);
    EXPECT_GT(walked, 60);
}

TEST_F(HuntTest, TheOrderOfPreyDecidesAndItsDistanceKeepsIt) {
    Open();
    // The kinds are held by reference because they are compared by address below.
    const struct {
        const char* hunter;
        const Kind& taken;
    } cases[] = {{"Mantis", Kind::DefSoldier}, {"Spider", Kind::SoldierArmy}, {"RBeetle", Kind::SoldierArmy}};
    // The squared distances are 4 for the worker, 10 for the player, 25 for the army's soldier and
    // 29.9 for the guard. The mantis must take the guard, the farthest of all, so the kind of prey
    // outweighs its distance.
    Fighter& worker = Stand("BlackWorker", home + Vec2{2, 0});
    Stand("Player", home + Vec2{0, std::sqrt(10.0f)});
    Fighter& army = Stand("BlackSoldier", home + Vec2{-5, 0});
    Fighter& guard = Stand("BlackSoldier", home + Vec2{0, -std::sqrt(29.9f)});
    army.Become(Kind::SoldierArmy);
    guard.Become(Kind::DefSoldier);
    for (const auto& [hunter, taken] : cases) {
        Creature& creature = Place(hunter);
        // A copy does the looking, so the creature's own sight isn't given a prey.
        Sight sight = creature.sight;
        ASSERT_TRUE(sight.LookNow(*creature.fighter)) << hunter;
        EXPECT_EQ(&sight.Prey()->What(), &taken) << hunter;
        creature.owner.SetActive(false);
    }

    Creature& mantis = Place("Mantis", {80, 0});
    // Just over 25 + 5 = 30, which is too far to be noticed.
    worker.owner.SetPosition({80 + 5, std::sqrt(5.0f) + 0.001f});
    EXPECT_FALSE(mantis.sight.LookNow(*mantis.fighter)) << "as far as it sees";
    worker.owner.SetPosition({80 + 5, 0});
    EXPECT_TRUE(mantis.sight.LookNow(*mantis.fighter));
    // 36 + 4 = 40. A prey is noticed only within 30 but kept up to 40, so one that wavers at the
    // edge isn't lost and found again and again. LookNow answers whether the prey changed, so
    // false means that it is kept.
    worker.owner.SetPosition({80 + 6, 2});
    EXPECT_FALSE(mantis.sight.LookNow(*mantis.fighter)) << "at exactly 40 it is kept";
    // 36 + 4.0401 is just over 40: the prey is dropped, which counts as a change and gives true.
    worker.owner.SetPosition({80 + 6, 2.01f});
    EXPECT_TRUE(mantis.sight.LookNow(*mantis.fighter));
    EXPECT_FALSE(mantis.sight.Prey());
}

// Whatever takes its prey away, the creature stares at the next one for the full time.
TEST_F(HuntTest, APreyThatIsGoneEndsTheEngagement) {
    Open();
    const struct {
        const char* name;
        void (*vanish)(Fighter& prey);
    } cases[] = {{"dead", [](Fighter& prey) { prey.Die(); }},
                 {"far away",
                  [](Fighter& prey) {
                      prey.owner.SetPosition({0, 0});
                  }},
                 {"back in its pool", [](Fighter& prey) { prey.owner.SetActive(false); }},
                 {"destroyed", [](Fighter& prey) { prey.owner.Destroy(); }}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        Creature& mantis = Place("Mantis");
        Fighter& first = Stand("BlackWorker", home + Vec2{2, 0});
        RunUntil([&] { return mantis.Doing() == Creature::Staring; }, 1.1);
        // With the 0.9 s below, 2.9 s of the 3 s stare are over. If the stare went on for the next
        // ant, the charge would come almost at once instead of after another 3 s.
        Run(2);
        row.vanish(first);
        Run(0.9);
        Fighter& second = Stand("BlackWorker", mantis.owner.Position() + Vec2{0, 2});
        // Waits until the second ant is its prey, so the time measured next is the stare alone.
        RunUntil([&] { return mantis.sight.Prey() == &second; }, 2.1);
        EXPECT_NEAR(RunUntil([&] { return mantis.Doing() == Creature::Charging; }, 4), 3, 0.05);
        second.owner.SetActive(false);
        mantis.owner.SetActive(false);
    }
}

TEST_F(HuntTest, ThePlayerReadsWhoAteTheAnt) {
    Open();
    Creature& mantis = Place("Mantis");
    Fighter& ant = Stand("Player", home + Vec2{2, 0});  // the mantis may walk away before it looks around
    RunUntil([&] { return ant.dead; }, 6);
    EXPECT_TRUE(MovePlayer::The()->Dead());
    EXPECT_EQ(ant.owner.Tag(), "Dead");
    const Object* window = nullptr;
    // The condition also stores the window it finds, for use after the wait.
    EXPECT_NEAR(RunUntil([&] { return (window = Stage::Find("window")) != nullptr; }, 4), 3, 0.1);
    EXPECT_EQ(window->Need<Label>("text").Text(), std::string(Lang::killedbymantis));
    Alerts::The()->CloseWin();
    Run(3.1);
    EXPECT_FALSE(ant.dead);
    EXPECT_EQ(ant.owner.Tag(), "Player");
    EXPECT_EQ(mantis.Doing(), Creature::AtItsStation);
}

TEST_F(HuntTest, ItsNameAndHitPointsAreShownWhileSomebodyFightsIt) {
    Open();
    Creature& spider = Place("Spider");
    const Object& bar = spider.owner.Need("HpCanvas");
    // Each blow renews the display: it lasts more than 4 s, so it never lapses between the blows,
    // but less than 6 s, so it is gone by the check after the loop.
    for (int blow = 0; blow < 3; ++blow) {
        spider.fighter->GettingHit();
        Run(4);
        EXPECT_TRUE(bar.InScene());
    }
    Run(2);
    EXPECT_FALSE(bar.InScene());
}

// The player is a guest, and without the server no creature falls.
TEST_F(HuntTest, ACreatureThatMayNotFallHuntsOn) {
    Open();
    Creature& mantis = Place("Mantis");
    // Each blow takes one point, and 60 of them bring the bar to 0.
    for (int blow = 0; blow < 60; ++blow) mantis.fighter->GettingHit();
    EXPECT_EQ(Puntos.map.insectinmaphp, 0);
    EXPECT_FALSE(mantis.fighter->dead) << "the sixtieth blow empties its bar";
    // A blow on the empty bar is the one that might bring it down. Its death is refused, and 3.1 s
    // later it must still be alive under its own tag.
    mantis.fighter->GettingHit();
    Run(3.1);
    EXPECT_FALSE(mantis.fighter->dead);
    EXPECT_EQ(mantis.owner.Tag(), "Mantis");
    Fighter& worker = Stand("BlackWorker", mantis.owner.Position() + Vec2{2, 0});
    // Strikes the mantis each time the wait checks its condition, and is true once the worker is
    // dead.
    const auto survives = [&] {
        mantis.fighter->GettingHit();
        return worker.dead;
    };
    // Up to 1 s until it looks around, 3 s of staring and a short charge.
    EXPECT_NEAR(RunUntil(survives, 6), 4, 1) << "although it is struck meanwhile";
}

TEST_F(HuntTest, AreasAndCloudsHarmAllAntsInThem) {
    Open({{Chamber::Queen, 2}});
    // A particle flies at 8 a second for half a second, so the cloud reaches 4 units, in a cone of
    // 15 degrees to either side.
    Particles::Teach({{.name = "poison",
                       .picture = "effect/smoke",
                       .perSecond = 60,
                       .life = {0.5f, 0.5f},
                       .speed = {8, 8},
                       .direction = {-15, 15},
                       .radius = 0.2f,
                       .meets = {"Ants", "Player"}}});
    Creature& beetle = Place("RBeetle");
    // The beetle itself must not act, so that only the two weapons can do harm.
    beetle.SetSwitchedOn(false);
    // A weapon stays out of the scene until a test needs it, so the area and the cloud can be
    // tried one after the other.
    const auto arm = [&](const char* name) -> Object& {
        Object& weapon = beetle.owner.AddChild(name);
        weapon.SetActive(false);
        return weapon;
    };
    Object &area = arm("area"), &cloud = arm("cloud");
    area.Add<Collider>(Shape::Circle(3), true);
    area.Add<DeadlyArea>();
    cloud.Add<Particles>("poison");
    cloud.Add<Spray>();

    const Vec2 near = beetle.owner.Position() + Vec2{2, 0};
    Fighter &soldier = Stand("BlackSoldier", near), &worker = Stand("BlackWorker", near);
    area.SetActive(true);
    Run(0.05);
    EXPECT_TRUE(worker.dead);
    EXPECT_FALSE(soldier.dead);
    // Ten steps are needed for 20 hit points. With the 0.05 s that have passed, they take about
    // 0.2 s, or 0.02 s a step.
    EXPECT_NEAR(RunUntil([&] { return soldier.dead; }, 1), 0.15, 0.05) << "20 hit points, 2 a step";
    area.SetActive(false);

    // Turns the beetle along the x axis, so that the cloud blows towards the ant ahead. Both ants
    // stand 3.5 units away, within the cloud's 4, and only the direction decides.
    beetle.owner.SetTurn(0);
    Fighter& ahead = Stand("BlackWorker", beetle.owner.Position() + Vec2{3.5f, 0});
    Fighter& behind = Stand("BlackWorker", beetle.owner.Position() - Vec2{3.5f, 0});
    cloud.SetActive(true);
    RunUntil([&] { return ahead.dead; }, 0.7);
    EXPECT_EQ(ahead.owner.Tag(), "BlackWorker");
    // An ant killed by the cloud keeps its tag for another 1.2 s.
    EXPECT_NEAR(RunUntil([&] { return ahead.owner.Tag() == "Dead"; }, 2), 1.2, 0.05);
    EXPECT_FALSE(behind.dead || beetle.fighter->dead);
}

TEST_F(HuntTest, ALongBodyWindsAlongTheWayOfItsHead) {
    Open();
    Creature& cent = Place("Cent");
    std::vector<Object*> pieces = cent.owner.Need("picture").Children();
    std::erase_if(pieces, [](const Object* part) { return part->Name() != "piece"; });
    // After this the first piece follows the head directly, and each later piece follows the one
    // before it.
    std::ranges::reverse(pieces);  // the neck comes last
    ASSERT_EQ(pieces.size(), 10u);
    const auto bend = [&] { return std::abs(TurnBetween(pieces.front()->Turn(), pieces.back()->Turn())); };
    // The condition checks the whole chain each time it is asked, and ends the wait only when the
    // body has bent by more than 20 degrees. So the spacing of 0.4 is checked in curves as well,
    // not just while the body is straight.
    RunUntil(
        [&] {
            Vec2 leader = cent.owner.Position();
            for (const Object* piece : pieces) {
                EXPECT_NEAR(Distance(leader, piece->Position()), 0.4f, 1e-4f);
                leader = piece->Position();
            }
            return bend() > 20;
        },
        60);
}

// Checks every column that a hunt reads, for all wild species.
TEST_F(HuntTest, AllSpeciesLiveInTheMeadow) {
    Open();
    for (const Species& species : allSpecies) {
        SCOPED_TRACE(std::string(species.tag));
        // A species without wild hit points can't be placed in the meadow, and PlaceInsect must
        // say so.
        if (species.wildhp.Empty()) {
            EXPECT_FALSE(PlaceInsect(species, home, 1));
            continue;
        }
        Creature& creature = Place(std::string(species.tag).c_str());
        EXPECT_EQ(creature.strength.speed, species.wildspeed);
        EXPECT_EQ(creature.fighter->hitpoints, species.wildhp[0]);
        EXPECT_EQ(creature.owner.Tag(), species.tag);
        // Butterflies alone have no motive and don't stare, for they hunt nobody; both must hold
        // in either direction.
        EXPECT_EQ(!species.motive, species.family == Family::Butterfly);
        EXPECT_EQ(creature.OwnHabits().stares == 0, species.family == Family::Butterfly);
        EXPECT_EQ(creature.fighter->How() == Fighter::State::Flying, species.Traits().flies);
        const Vec2 before = creature.owner.Position();
        Run(0.5);
        EXPECT_NE(creature.owner.Position(), before);
        creature.owner.SetActive(false);
    }
}

}  // namespace
