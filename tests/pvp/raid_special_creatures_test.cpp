#include "platform/stage/clock.h"
#include "pvp/combatants/move_player_pvp.h"
#include "tests/pvp/raid_creatures_fixture.h"
#include "units/landmarks.h"

namespace {

/// Sprays, horns, wings and tongues.
class RaidSpecialCreaturesTest : public RaidCreaturesTest {
protected:
    struct Losses {
        double first;   // seconds until the prey first loses hit points
        int amount;     // hit points lost until nothing hits it for a second
        double second;  // seconds until the next attack, also from the start
    };
    /// What a creature does to an enemy that stays at this distance from it, wherever it goes.
    static Losses Watch(const Fighter& hunter, Fighter& prey, Vec2 apart) {
        const double start = Clock::Game(), longest = start + 25;
        const auto step = [&] {
            const int before = Lost(prey);
            prey.owner.SetPosition(hunter.owner.Position() + apart);
            Run(0.02);
            return Lost(prey) > before;
        };
        while (!step() && Clock::Game() < longest) continue;
        Losses losses{Clock::Game() - start, 0, 0};
        for (double last = Clock::Game(); Clock::Game() < last + 1;) {
            if (step()) last = Clock::Game();
        }
        losses.amount = Lost(prey);
        while (!step() && Clock::Game() < longest) continue;
        losses.second = Clock::Game() - start;
        return losses;
    }
    static bool Shows(const Fighter& one, const char* part) { return one.owner.Need(part).InScene(); }
};

}  // namespace

TEST_F(RaidSpecialCreaturesTest, EachHasItsOwnWayToFight) {
    const struct {
        const char* species;
        int post;
        Vec2 apart;
        Losses ours;
        int theirs = 0;  // the amount for a defending creature, if different
    } cases[] = {{"Bombardier", 1, {-3, 0}, {5.5, 50, 18.5}, 100},
                 {"Dragon", 1, {}, {1.8, 60, 8.6}},
                 {"Dragon", 2, {}, {3.3, 9, 4.8}},
                 {"Frog", 1, {}, {4, 120, 8.4}}};
    OpenAlone();
    for (const Side side : {Side::Ours, Side::Rivals}) {
        for (const auto& row : cases) {
            const bool ours = side == Side::Ours, inside = row.post > 1;
            SCOPED_TRACE(row.species + std::string(ours ? ", ours" : ", theirs") + (inside ? ", in the nest" : ""));
            const Vec2 place = inside ? (Landmark("anthilltop") + Landmark("anthillbot")) / 2 : field;
            RaidArena::The()->insideredanthill = ours && inside;
            One("Player").owner.SetPosition(ours ? place : Vec2{20, 0});
            Fighter& prey = PutQuiet(Other(side), place);
            Fighter& hunter = Put(row.species, side, place, {.stars = 3, .pos = row.post});
            const Losses seen = Watch(hunter, prey, row.apart);
            const int expected = !ours && row.theirs ? row.theirs : row.ours.amount;
            EXPECT_NEAR(seen.first, row.ours.first, 0.6);
            EXPECT_NEAR(seen.amount, expected, expected / 5);
            EXPECT_NEAR(seen.second, row.ours.second, 1.1);
            hunter.owner.SetActive(false);
            prey.owner.SetActive(false);
        }
    }
}

TEST_F(RaidSpecialCreaturesTest, ACloudNeedsALivingBeetleAndPreyInReach) {
    OpenAlone();
    Fighter *prey = &PutQuiet(Side::Ours, field), &beetle = Put("Bombardier", Side::Rivals, field, {.pos = 1});
    RunUntil([&] { return Shows(beetle, "aim"); }, 10);
    Run(0.9);
    prey->Die();
    Run(3);
    EXPECT_FALSE(Shows(beetle, "cloud"));
    for (const bool dies : {false, true}) {
        prey = &PutQuiet(Side::Ours, beetle.owner.Position());
        RunUntil([&] { return Shows(beetle, "cloud"); }, 20);
        dies ? (void)beetle.Die() : prey->owner.SetPosition(beetle.owner.Position() + Vec2{9, 0});
        Run(1.1);
        EXPECT_FALSE(Shows(beetle, "cloud"));
        prey->owner.SetActive(false);
    }
}

TEST_F(RaidSpecialCreaturesTest, ARhinocerosBeetleAnswersABlowOnce) {
    for (const Side side : {Side::Ours, Side::Rivals}) {
        SCOPED_TRACE(side == Side::Ours ? "ours" : "theirs");
        OpenAlone();
        One("Player").owner.SetPosition(side == Side::Ours ? field : Vec2{20, 0});
        Fighter& beetle = Put("RBeetle", side, field, {.stars = 1, .pos = 1});
        Fighter& near = PutQuiet(Other(side), field);
        const Creature& mind = *beetle.owner.Get<Creature>();
        Run(1);
        beetle.GettingHit();
        const Losses seen = Watch(beetle, near, {});
        EXPECT_NEAR(seen.first, 3.5, 0.1);
        EXPECT_NEAR(seen.amount, 40, 2);
        EXPECT_EQ(mind.Doing(), Creature::AtItsStation);
        int strikes = 0;
        for (int tenth = 0; tenth < 600; ++tenth) {
            const bool before = Shows(beetle, "quake");
            beetle.currenthitpoints = beetle.hitpoints;
            beetle.GettingHit();
            Run(0.1);
            strikes += Shows(beetle, "quake") && !before;
        }
        EXPECT_EQ(strikes, 7);
    }
}

TEST_F(RaidSpecialCreaturesTest, WaitingToStrikeBackADefendingBeetleWalksOnAndARaiderStands) {
    OpenAlone();
    One("Player").owner.SetPosition(field + Vec2{2, 0});
    Fighter &ours = Put("RBeetle", Side::Ours, field), &theirs = Put("RBeetle", Side::Rivals, field, {.pos = 1});
    for (Fighter* one : {&ours, &theirs}) one->GettingHit();
    Run(0.9);
    const Vec2 stood = ours.owner.Position(), walked = theirs.owner.Position();
    const double passed = RunUntil([&] { return Distance(theirs.owner.Position(), walked) > 0.5f; }, 6);
    Run(6 - passed);
    EXPECT_EQ(ours.owner.Position(), stood);
    // Called into the nest it goes, and strikes on its way.
    ours.GettingHit();
    RunUntil([&] { return ours.owner.Get<Creature>()->Doing() == Creature::AtItsStation; }, 20);
    EXPECT_GT(Distance(ours.owner.Position(), stood), 0.5f)
        << "while it waited for another blow it went back to the ant";
    ours.GettingHit();
    RaidArena::The()->insideredanthill = true;
    Run(3.7);
    EXPECT_TRUE(Shows(ours, "quake"));
    EXPECT_GT(Distance(ours.owner.Position(), stood), 1);
}

TEST_F(RaidSpecialCreaturesTest, FlyersLandInTheNestAndTakeOffOutside) {
    OpenAlone();
    RaidArena& arena = *RaidArena::The();
    Fighter& player = One("Player");
    const Vec2 door = Landmark("inredanthill");
    player.owner.SetPosition(door + Vec2{0, 4});
    const auto speed = [](const Fighter& one) { return one.owner.Get<Body>()->speed; };
    Fighter &dragon = Put("Dragon", Side::Ours, door + Vec2{0, 5}, {.stars = 2}),
            &butterfly = Put("Cbutter", Side::Ours, door + Vec2{0, 5}, {.stars = 2}),
            &frog = Put("Frog", Side::Ours, door + Vec2{0, 5}, {.stars = 2});
    Run(1);
    arena.insideredanthill = true;
    player.owner.SetPosition(Landmark("outredanthill") + Vec2{0, -4});
    Run(0.1);
    EXPECT_EQ(dragon.owner.Tag(), "PlayerFDragon");
    EXPECT_FLOAT_EQ(speed(dragon), 4.25f);
    Run(14);
    for (const Fighter* one : {&dragon, &butterfly, &frog}) {
        EXPECT_EQ(one->owner.Get<Body>()->place, Place::RedNest) << one->owner.Tag();
    }
    EXPECT_EQ(dragon.owner.Tag(), "PlayerDragon");
    EXPECT_EQ(butterfly.owner.Tag(), "PlayerCbutter");
    EXPECT_FLOAT_EQ(speed(dragon), 4.25f);
    EXPECT_FLOAT_EQ(speed(butterfly), 1.1f);
    Fighter& hurt = PutQuiet(Side::Ours, butterfly.owner.Position());
    hurt.currenthitpoints = 1;
    Run(12);
    EXPECT_EQ(hurt.currenthitpoints, 1);
    hurt.owner.SetActive(false);

    const Fighter& hunter = Put("Mantis", Side::Rivals, dragon.owner.Position(), {.stars = 1, .pos = 2});
    const Creature& hunts = *hunter.owner.Get<Creature>();
    RunUntil([&] { return hunts.Doing() != Creature::AtItsStation; }, 5);
    arena.insideredanthill = false;
    player.owner.SetPosition(door + Vec2{0, 4});
    Run(20);
    EXPECT_EQ(hunts.Doing(), Creature::AtItsStation);
    EXPECT_EQ(dragon.owner.Tag(), "PlayerFDragon");
    EXPECT_FLOAT_EQ(speed(dragon), 8.5f);
    EXPECT_FLOAT_EQ(speed(butterfly), 4.5f);
}

TEST_F(RaidSpecialCreaturesTest, ADragonflyThatHasKilledLiesWithinReach) {
    const struct {
        const char* species;
        double lies;
    } cases[] = {{"Dragon", 5}, {"Antler", 4}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.species);
        OpenAlone();
        Fighter& hunter = Put(row.species, Side::Rivals, field, {.stars = 1, .pos = 1});
        LetKill(hunter);
        Run(0.1);
        EXPECT_EQ(hunter.owner.Tag(), std::string("Enemy") + row.species);
        hunter.HitBy({Weapon::Area, {}, 20});
        EXPECT_EQ(Lost(hunter), 20);
        hunter.HitBy({Weapon::Healing, {}, 1, &hunter});
        EXPECT_EQ(Lost(hunter), 19);
        EXPECT_NEAR(RunUntil([&] { return hunter.How() == Fighter::State::Flying; }, 10), row.lies - 0.1, 0.1);
        hunter.HitBy({Weapon::Area, {}, 20});
        EXPECT_EQ(Lost(hunter), 19);
    }
}

TEST_F(RaidSpecialCreaturesTest, DragonfliesMeetInTheAir) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    Fighter &ours = Put("Dragon", Side::Ours, field, {.stars = 2}),
            &theirs = Put("Dragon", Side::Rivals, field + Vec2{1, 0}, {.stars = 2, .pos = 1});
    ours.hitpoints = ours.currenthitpoints = 1000;
    RunBeside(
        ours.owner, {1, 0}, theirs.owner, [&] { return Lost(theirs) > 0; }, 10);
    EXPECT_EQ(Lost(theirs), 18);
    Run(1.5);
    EXPECT_EQ(Lost(theirs), 36);
    RunUntil([&] { return theirs.dead; }, 20);
    EXPECT_EQ(Lost(ours) % 18, 0);
    EXPECT_NEAR(Lost(ours), 200, 20);
    // The victor rests within reach of all.
    Run(1);
    EXPECT_EQ(ours.owner.Tag(), "PlayerDragon");
    Run(4.2);
    EXPECT_EQ(ours.owner.Tag(), "PlayerFDragon");
}

TEST_F(RaidSpecialCreaturesTest, ADragonflyThatHasComeDownCanBeHeldThere) {
    OpenAlone();
    Fighter &prey = PutQuiet(Side::Ours, field), &dragon = Put("Dragon", Side::Rivals, field, {.stars = 1, .pos = 1});
    const auto hasComeDown = [&] { return dragon.owner.Tag() == "EnemyDragon"; };
    RunBeside(dragon.owner, {2, 0}, prey.owner, hasComeDown, 10);
    dragon.Paralyze(10);
    Run(9);
    EXPECT_EQ(dragon.owner.Tag(), "EnemyDragon");
    Run(1.2);
    EXPECT_EQ(dragon.owner.Tag(), "EnemyFDragon");
}

TEST_F(RaidSpecialCreaturesTest, AButterflyHealsItsOwnSideInTheAir) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    Fighter &hurt = Put("Mantis", Side::Ours, field), &enemy = Put("Mantis", Side::Rivals, field + Vec2{0, 1});
    for (Fighter* one : {&hurt, &enemy}) {
        one->owner.Get<Creature>()->Paralyze(1000);
        one->currenthitpoints = 100;
    }
    Fighter& butterfly = Put("Cbutter", Side::Ours, field, {.stars = 1});
    butterfly.currenthitpoints = 3;
    for (int i = 0; i < 130; ++i) {
        hurt.owner.SetPosition(butterfly.owner.Position());
        Run(0.1);
    }
    EXPECT_GT(hurt.currenthitpoints, 100);
    EXPECT_EQ(enemy.currenthitpoints, 100);
    EXPECT_EQ(butterfly.currenthitpoints, 6);  // first raised to the minimum of 5, then by 2% of 60
}

TEST_F(RaidSpecialCreaturesTest, AChargedFrogEatsAFlyerOrCroaks) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    Fighter& frog = Put("Frog", Side::Ours, field);
    Run(2);
    Fighter& butterfly = Put("Cbutter", Side::Rivals, field + Vec2{2, 0}, {.stars = 4, .pos = 1});
    butterfly.owner.Get<Creature>()->Paralyze(1000);
    Run(8);
    EXPECT_FALSE(butterfly.dead);
    RunUntil([&] { return butterfly.dead; }, 20);
    Run(0.3);
    EXPECT_FALSE(butterfly.owner.InScene());  // nothing is left of it
    Fighter& prey = PutQuiet(Side::Rivals, field + Vec2{-2, 0});
    RunUntil([&] { return Shows(frog, "croak"); }, 40);
    const int before = Lost(prey);
    Run(2);
    EXPECT_GT(Lost(prey), before + 10);
}

TEST_F(RaidSpecialCreaturesTest, AFrogGoesOnAfterItWasHeldInTheMiddleOfAnything) {
    for (const char* part : {"tongue", "croak"}) {
        SCOPED_TRACE(part);
        OpenAlone();
        Fighter &frog = Put("Frog", Side::Rivals, field, {.stars = 4, .pos = 1}), &prey = PutQuiet(Side::Ours, field);
        const auto stay = [&] {
            prey.owner.SetPosition(frog.owner.Position() + Vec2{1, 0});
            return Shows(frog, part);
        };
        RunUntil(stay, 40);
        frog.Paralyze(3);
        EXPECT_FALSE(Shows(frog, part));
        Run(2);
        EXPECT_FALSE(Shows(frog, "tongue") || Shows(frog, "croak"));
        RunUntil(stay, 40);
    }
}
