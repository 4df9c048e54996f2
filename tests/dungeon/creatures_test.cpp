/*
 * Enters the chambers before the queen's and checks how the creatures there pick prey, attack,
 * rest, get paralysed and die. Most tests start with Meet, which clears the fire ants and leaves
 * one creature pinned at post. Soldier and Steering then put targets at measured distances, and
 * RunUntil advances the game until the creature changes its state or one of its parts appears.
 * Meet has to come before Soldier, because it musters the army that Soldier draws from.
 */
#include "colony/black_soldier.h"
#include "dungeon/dungeon_tools.h"
#include "platform/widgets/button.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "tests/dungeon/run_fixture.h"
#include "units/walls.h"

namespace {

using State = Fighter::State;

/// A chamber whose fire ants are dead, with a single creature left, which stays where it is.
class DungeonCreaturesTest : public DungeonRunTest {
protected:
    static constexpr Vec2 post{210, 14};

    // Chambers count from 1 and the table from 0, hence chamber - 1. The chamber must have a
    // creature, since front() needs a list that is not empty. Speed 0 pins the creature to post,
    // so distances stay exact until a test gives it speed again.
    static Creature& Meet(int chamber, int soldiers = 3) {
        Muster(soldiers);
        GoIn(chamber);
        FellAll();
        const std::string tag = "Enemy" + std::string(dungeonChambers.at(chamber - 1).creature);
        const auto all = Stage::WithTag(tag);
        for (size_t i = 1; i < all.size(); ++i) all[i]->SetActive(false);
        auto& creature = *all.front()->Get<Creature>();
        creature.owner.SetPosition(post);
        creature.body->speed = 0;
        return creature;
    }
    static Fighter& Player() { return *Ant().owner.Get<Fighter>(); }
    /// A soldier of the army that stands there and does nothing.
    static Fighter& Soldier(Vec2 place) {
        // At least one soldier must still carry this tag. With its Mind components switched off it
        // neither walks nor fights, but it can still be hit and die.
        Object& soldier = *Stage::FirstWithTag("SoldierArmy");
        for (Component* component : soldier.Components()) {
            if (dynamic_cast<Mind*>(component)) component->SetSwitchedOn(false);
        }
        soldier.SetPosition(place);
        return *soldier.Get<Fighter>();
    }
    // Returns the seconds that passed until the part was shown or hidden, so that callers can
    // compare durations; limit ends a wait that is never fulfilled.
    static double Until(const Object& part, bool shown, double limit) {
        return RunUntil([&] { return part.InScene() == shown; }, limit);
    }
};

TEST_F(DungeonCreaturesTest, EachChamberHasItsOwnAndIsClearedWithTheLastOne) {
    int fireants = 0, creatures = 0;
    for (int chamber = 1; chamber < queensChamber; ++chamber) {
        SCOPED_TRACE(chamber);
        const DungeonChamber& row = dungeonChambers.at(chamber - 1);
        Muster(1);
        GoIn(chamber);
        fireants += Stage::CountTag("FireAnt");
        const std::string tag = "Enemy" + std::string(row.creature);
        // In a chamber without creatures the list stays empty without a search by tag, and the
        // loops over it do nothing.
        const auto lodgers = row.creatures > 0 ? Stage::WithTag(tag) : std::vector<Object*>();
        creatures += static_cast<int>(lodgers.size());
        EXPECT_EQ(lodgers.size(), row.creatures);
        FellAll();
        for (const Object* one : lodgers) {
            // Checked before each one falls: while a single lodger lives, the chamber must not
            // count as cleared.
            EXPECT_EQ(Nest().Now(), Stands::Fighting);
            Fighter& lodger = *one->Get<Fighter>();
            EXPECT_EQ(lodger.hitpoints, FindSpecies(row.creature)->hp[row.stars]);
            lodger.GettingHit(lodger.hitpoints);
            EXPECT_FALSE(lodger.dead) << "it takes one more blow";
            lodger.GettingHit();
        }
        EXPECT_EQ(Nest().Now(), Stands::Cleared);
        Run(3.1);
        for (const Object* one : lodgers) EXPECT_FALSE(one->InScene());
        EXPECT_EQ(Puntos.statistics.insectsdefeated, 0);
    }
    EXPECT_EQ(fireants, 98);  // and eight beside the queen
    EXPECT_EQ(creatures, 40);
}

TEST_F(DungeonCreaturesTest, EachSpeciesTakesItsOwnPrey) {
    // The field away is a squared distance: 29 means about 5.39 from the creature, 31 about 5.57
    // and 44 about 6.63. The mantis row therefore lies just beyond a reach that the spider and the
    // scorpion rows stay within.
    const struct {
        const char* who;
        int chamber;
        float away;
        const Kind* takes;
    } cases[] = {{"a spider", 3, 29, &Kind::SoldierArmy},
                 {"a scorpion", 9, 29, &Kind::Player},
                 {"a bombardier", 13, 29, &Kind::SoldierArmy},
                 {"a mantis, too far", 5, 31, nullptr},
                 {"a bombardier from afar", 13, 44, &Kind::SoldierArmy}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.who);
        const Creature& creature = Meet(row.chamber);
        // Soldier and ant stand equally far away on opposite sides, so only the creature's taste
        // decides between them, not the distance.
        const Vec2 aside{std::sqrt(row.away), 0};
        Soldier(post + aside);
        Steering::The()->PutAt(post - aside);
        Run(1.1);
        const Fighter* prey = creature.sight.Prey();
        // Kinds are compared by address, and a creature without prey gives nullptr, which is what
        // the mantis row expects.
        EXPECT_EQ(prey ? &prey->What() : nullptr, row.takes);
    }
}

// A spider with one star.
TEST_F(DungeonCreaturesTest, AHunterKillsAtTheTouchAndHasToRestBeforeTheNext) {
    Creature& spider = Meet(3);
    Fighter& first = Soldier(post + Vec2{5, 0});
    RunUntil([&] { return spider.Doing() == Creature::Staring; }, 1.1);
    EXPECT_TRUE(spider.owner.Need("chatbubble").InScene());
    // Meet left it at speed 0, so it needs a speed before the stare ends, or it could not reach
    // the soldier.
    spider.body->speed = 4;
    EXPECT_NEAR(RunUntil([&] { return spider.Doing() == Creature::Charging; }, 5), 4, 0.05);
    // At 8 units a second the 5 units between them take 0.625 s, so the charge has to be faster
    // than that or end at the touch before the full way is covered.
    EXPECT_LT(RunUntil([&] { return first.dead; }, 1), 5 / 8.0);
    Run(0.1);
    EXPECT_EQ(spider.Doing(), Creature::AtItsStation) << "it walks on";

    // 5 s of rest, up to one more until it looks around, 4 s of staring
    spider.owner.SetPosition(post);
    spider.body->speed = 0;
    Fighter& second = Soldier(post + Vec2{1, 0});
    RunUntil([&] { return spider.Doing() == Creature::Staring; }, 1.1);
    const double later = RunUntil([&] { return second.dead; }, 12);
    // Without the rest, the second soldier would die after little more than the 4 s of staring,
    // far below this bound.
    EXPECT_GT(later, 7.9);
    EXPECT_LT(later, 10.1);
}

TEST_F(DungeonCreaturesTest, OneThatIsShieldedIsLetGoAtOnce) {
    Creature& spider = Meet(3);
    // Meet has already entered the chamber when the level is raised, so the tools are renewed by
    // hand; tests that set the level before GoIn don't need this.
    Puntos.shops.hsiplv = 1;
    DungeonTools::The()->Renew();
    Steering::The()->PutAt(post + Vec2{5, 0});
    // Up to 1 s to look around and 4 s of staring make 5, so 6 s are enough to see the charge
    // begin.
    RunUntil([&] { return spider.Doing() == Creature::Charging; }, 6);
    Stage::Find("invbt")->Get<Button>()->Press();
    Run(0.05);
    EXPECT_EQ(spider.Doing(), Creature::AtItsStation);
}

TEST_F(DungeonCreaturesTest, ACloudThatHasBegunGoesOnToItsEnd) {
    Creature& beetle = Meet(13);
    const Object& cloud = beetle.owner.Need("cloud");
    Fighter& soldier = Soldier(post + Vec2{6, 0});
    EXPECT_NEAR(Until(cloud, true, 7), 1 + 4 + 1, 0.1);
    // The target is now 15 away, yet the cloud has to last its full 3 s, and the beetle returns to
    // its station only 6 s after that.
    soldier.owner.SetPosition(post + Vec2{0, 15});
    EXPECT_NEAR(Until(cloud, false, 5), 3, 0.05);
    EXPECT_FALSE(soldier.dead);
    EXPECT_NEAR(RunUntil([&] { return beetle.Doing() == Creature::AtItsStation; }, 7), 6, 0.05);
}

// An ant that steps aside is safe: the cloud follows nobody.
TEST_F(DungeonCreaturesTest, ACloudGoesWhereTheGroundHasBeenMarkedForLong) {
    Creature& beetle = Meet(13);
    Fighter& soldier = Soldier(post + Vec2{6, 0});
    // The mark appears about 3 s after the start and the cloud 3 s after the mark, which agrees
    // with the 6 s in the test above.
    EXPECT_NEAR(Until(beetle.owner.Need("aim"), true, 5), 1 + 4 - 2, 0.1);
    // Both move once the mark is there. From the spot at {6, 0} where the soldier stood, the ant
    // is now 1 away and the soldier about 2.42, which has to be far enough.
    soldier.owner.SetPosition(post + Vec2{5, 2.2f});
    Steering::The()->PutAt(post + Vec2{5, 0});
    EXPECT_NEAR(Until(beetle.owner.Need("cloud"), true, 4), 3, 0.05);
    RunUntil([] { return Player().dead; }, 3);
    Until(beetle.owner.Need("cloud"), false, 4);
    EXPECT_FALSE(soldier.dead);
}

// The soldiers run through it one after the other.
TEST_F(DungeonCreaturesTest, ACloudLetsMostOfAnArmyThrough) {
    const Creature& beetle = Meet(13, 28);
    const Vec2 aside = post + Vec2{0, 9}, within = post + Vec2{4, 0};
    const auto army = Stage::WithTag("SoldierArmy");
    // Switched off, the soldiers stay where they are put, so each one's time in the cloud is
    // exactly what the loop below gives it.
    for (Object* one : army) {
        one->Get<BlackSoldier>()->SetSwitchedOn(false);
        one->SetPosition(aside);
    }
    Steering::The()->PutAt(post + Vec2{6, 0});
    Until(beetle.owner.Need("cloud"), true, 7);
    // 28 soldiers at 0.1 s each take 2.8 s, just within the 3 s that a cloud lasts, so the last
    // one still passes through it.
    for (Object* one : army) {
        one->SetPosition(within);
        Run(0.1);
        one->SetPosition(aside);
    }
    Run(1.3);
    EXPECT_LE(std::ranges::count_if(army, [](const Object* one) { return one->Get<Fighter>()->dead; }), 8);
}

TEST_F(DungeonCreaturesTest, AHornedBeetleAnswersOnceAndIsCalmThen) {
    Creature& beetle = Meet(11);
    const Object& quake = beetle.owner.Need("quake");
    Fighter& soldier = Soldier(post + Vec2{1.5f, 0});
    soldier.hitpoints = soldier.currenthitpoints = 20;
    // For 6 s a soldier stands right beside it and nothing happens: unlike the hunters, this
    // beetle has to be struck first.
    Run(6);
    EXPECT_EQ(beetle.Doing(), Creature::AtItsStation);
    for (int i = 0; i < 2; ++i) {
        beetle.fighter->GettingHit();
        EXPECT_NEAR(Until(quake, true, 4), 3.5, 0.05);
        EXPECT_NEAR(Until(quake, false, 1), 0.8, 0.05);
        beetle.fighter->GettingHit();  // costs a hit point, but starts nothing
        // From blow to calm it takes 3.5 + 0.8 + 3.5 = 7.8 s. Had the blow in between been
        // remembered, a new answer would already be running, and the next round's quake would come
        // sooner than 3.5 s after its blow.
        EXPECT_NEAR(RunUntil([&] { return beetle.Doing() == Creature::AtItsStation; }, 5), 3.5, 0.05);
        Run(1);
        EXPECT_FALSE(quake.InScene());
    }
    EXPECT_TRUE(soldier.dead);
}

// The plant's own cloud paralyses them. Whatever they were doing is over, and afterwards they fight as if they had just
// come.
TEST_F(DungeonCreaturesTest, ParalysisEndsInAFreshStart) {
    // One chamber for each way of attacking: the charge, the quake that answers a blow, and the
    // cloud.
    for (const int chamber : {3, 11, 13}) {
        SCOPED_TRACE(chamber);
        Creature& creature = Meet(chamber);
        Puntos.shops.hspplv = 1;
        // Puts a weak soldier beside the creature's present position, not beside post, because the
        // creature may have walked since. Only the beetle of chamber 11 has to be provoked. True
        // means that the soldier died before the 12 s ran out.
        const auto strikes = [&] {
            Fighter& soldier = Soldier(creature.owner.Position() + Vec2{1.2f, 0});
            soldier.currenthitpoints = 5;
            if (chamber == 11) creature.fighter->GettingHit();
            return RunUntil([&] { return soldier.dead; }, 12) < 12;
        };
        EXPECT_TRUE(strikes());
        Object& plant = *Stage::FindAlsoInactive("plantp");
        plant.SetPosition(post);
        plant.SetActive(true);
        RunUntil([&] { return creature.Paralysed(); }, 3);
        EXPECT_TRUE(creature.owner.Need("paraicon").InScene());
        for (const char* weapon : {"cloud", "quake", "ring"}) EXPECT_FALSE(creature.owner.Need(weapon).InScene());
        // The plant has to go, or it could paralyse the creature anew and the 5 s measured below
        // would not hold.
        plant.SetActive(false);
        creature.fighter->GettingHit();
        EXPECT_EQ(creature.Doing(), Creature::AtItsStation);
        EXPECT_NEAR(RunUntil([&] { return !creature.Paralysed(); }, 6), 5, 0.1);
        EXPECT_FALSE(creature.owner.Need("paraicon").InScene());
        // With its own speed back, the first change of position shows when it acts again: at once
        // for the spider, after 2 to 3.1 s for the other two.
        creature.body->speed = creature.strength.speed;
        const Vec2 here = creature.owner.Position();
        const double stands = RunUntil([&] { return creature.owner.Position() != here; }, 4);
        EXPECT_TRUE(chamber == 3 ? stands < 0.1 : stands > 2 && stands < 3.1) << stands;
        creature.body->speed = 0;
        EXPECT_TRUE(strikes());
    }
}

// The creatures roam as they like, with nobody near.
TEST_F(DungeonCreaturesTest, NobodyWalksIntoTheWall) {
    Muster(1);
    for (const int chamber : {4, 12}) {
        GoIn(chamber);
        const std::string tag = "Enemy" + std::string(dungeonChambers.at(chamber - 1).creature);
        for (int second = 0; second < 40; ++second) {
            Run(1);
            for (const Object* one : Stage::WithTag(tag)) {
                const Vec2 place = one->Position();
                // BesideWalls moves a place that is too close to a wall, so a result that equals
                // the place means the creature keeps its distance.
                EXPECT_LT(Distance(BesideWalls(place, 1), place), 0.01f) << place.x << " " << place.y;
            }
        }
        // Leaves the dungeon and brings a new army, so that the next chamber is entered from the
        // same start as the first.
        Open();
        Muster(1);
    }
}

}  // namespace
