#include "platform/stage/random.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/raid_creature.h"
#include "state/species.h"
#include "tests/pvp/raid_fixture.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/landmarks.h"

namespace {

constexpr Vec2 field{62, 0};

/// A raid in which only those fight whom the test puts there.
class RaidCreaturesTest : public RaidTest {
protected:
    static void OpenAlone() {
        Raid();
        const std::vector<Fighter*> all(Fighter::All().begin(), Fighter::All().end());
        for (Fighter* fighter : all) {
            if (&fighter->What() != &Kind::Player) fighter->owner.SetActive(false);
        }
        One("Player").owner.SetPosition({20, 0});
        Puntos.playerunits = Puntos.pvpenemyunits = 50;
        Puntos.pvpenemytargets = 50;
    }
    static Fighter& Put(const char* tag, Side side, Vec2 place, DefInsect unit = {.stars = 3}) {
        unit.type = FindSpecies(tag)->id;
        RaidCreature* creature = PVPPooler::Creature(unit, side);
        creature->owner.SetPosition(place);
        creature->owner.SetActive(true);
        return *creature->owner.Get<Fighter>();
    }
    /// One that lies still and bears everything.
    static Fighter& PutQuiet(Side side, Vec2 place) {
        Fighter& one = Put("Spider", side, place);
        one.owner.Get<Creature>()->Paralyze(1000);
        one.hitpoints = one.currenthitpoints = 100000;
        return one;
    }
    static int Lost(const Fighter& one) { return one.hitpoints - one.currenthitpoints; }
    static Side Other(Side side) { return side == Side::Ours ? Side::Rivals : Side::Ours; }
    static Fighter& PutAnt(const char* tag, Vec2 place) {
        Object& ant = PVPPooler::GetPooledObject(tag);
        ant.SetPosition(place);
        ant.SetActive(true);
        return *ant.Get<Fighter>();
    }
};

}  // namespace

TEST_F(RaidCreaturesTest, StarsGoldAndLabMakeItsStrength) {
    const Species &mantis = *FindSpecies("Mantis"), &chaufer = *FindSpecies("Chaufer");
    Puntos.fbonus1 = nullptr;
    Puntos.GetCr(mantis.id)->lvhp = Puntos.GetCr(mantis.id)->lvatksp = Puntos.GetCr(mantis.id)->lvspeed = 2;
    Puntos.enemymejoras = {std::make_shared<Upgrades>(Upgrades{mantis.id, 2, 2, 2})};
    const DefInsect golden{.stars = 2, .type = mantis.id, .skin = 1};
    for (const Side side : {Side::Ours, Side::Rivals}) {
        const Strength strength = RaidCreature::StrengthOf(mantis, side, golden);
        EXPECT_EQ(strength.hitpoints, 402);
        EXPECT_FLOAT_EQ(strength.speed, 6.9f);
        EXPECT_FLOAT_EQ(strength.stares, 1.7f);
        EXPECT_EQ(strength.damage, 15);
        EXPECT_FLOAT_EQ(strength.strikes, 0.9f);
    }
    // Another player's lab may not know a species: then it has no bonus.
    EXPECT_EQ(RaidCreature::StrengthOf(chaufer, Side::Rivals, {.stars = 3}).hitpoints, chaufer.hp[3]);
}

TEST_F(RaidCreaturesTest, BitingFamiliesStrikeOnBothSides) {
    const struct {
        const char* species;
        double first;
    } cases[] = {{"Spider", 5}, {"Mantis", 4}, {"Beetle", 3.5}, {"Scorpion", 3}, {"Cent", 3}};
    OpenAlone();
    for (const Side side : {Side::Ours, Side::Rivals}) {
        for (const auto& row : cases) {
            SCOPED_TRACE(row.species + std::string(side == Side::Ours ? ", ours" : ", theirs"));
            One("Player").owner.SetPosition(side == Side::Ours ? field : Vec2{20, 0});  // its creatures stay with it
            Fighter& prey = PutQuiet(Other(side), field);
            Fighter& hunter = Put(row.species, side, field);
            const Creature& mind = *hunter.owner.Get<Creature>();
            RunUntil([&] { return mind.Doing() == Creature::Staring; }, 10);  // it may have walked away meanwhile
            EXPECT_NEAR(RunUntil([&] { return Lost(prey) > 0; }, 10), row.first - 1, 0.4);
            Run(3.1);
            EXPECT_EQ(Lost(prey), 4 * 15);
            hunter.owner.SetActive(false);
            prey.owner.SetActive(false);
        }
    }
}

TEST_F(RaidCreaturesTest, AnAntFallsAtTheTouchAndSomeDefendersStandOverIt) {
    const struct {
        const char* species;
        bool stands;
    } cases[] = {{"Spider", true}, {"Scorpion", true}, {"Mantis", false}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.species);
        OpenAlone();
        Fighter &hunter = Put(row.species, Side::Rivals, field, {.stars = 1, .pos = 1}), &ant = One("Player");
        ant.owner.SetPosition(field + Vec2{4, 0});
        RunUntil([&] { return ant.dead; }, 10);
        const Vec2 there = hunter.owner.Position();
        Run(2.5);
        EXPECT_EQ(Distance(hunter.owner.Position(), there) < 0.3f, row.stands);
    }
}

TEST_F(RaidCreaturesTest, ItFollowsTheAntThroughTheDoorAndPreyInsideIsSafe) {
    OpenAlone();
    RaidArena& arena = *RaidArena::The();
    Fighter& player = One("Player");
    const Vec2 door = Landmark("inredanthill");
    player.owner.SetPosition(door + Vec2{0, 4});
    Fighter& mantis = Put("Mantis", Side::Ours, door + Vec2{-3, 4});
    Fighter& prey = PutQuiet(Side::Rivals, door + Vec2{-6, 4});
    RunUntil([&] { return mantis.owner.Get<Creature>()->Doing() == Creature::Charging; }, 10);
    prey.owner.Get<Body>()->place = Place::RedNest;
    Run(0.1);
    EXPECT_EQ(mantis.owner.Get<Creature>()->Doing(), Creature::AtItsStation);
    prey.owner.SetActive(false);
    Fighter& dragon = Put("Dragon", Side::Ours, door, {.stars = 2});
    EXPECT_EQ(dragon.owner.Tag(), "PlayerFDragon");
    arena.Cross(true);
    player.owner.SetPosition(Landmark("outredanthill") + Vec2{0, -4});
    Run(12);
    for (const Fighter* one : {&mantis, &dragon}) {
        EXPECT_EQ(one->owner.Get<Body>()->place, Place::RedNest);
        EXPECT_LT(Distance(one->owner.Position(), player.owner.Position()), 7);
    }
    EXPECT_EQ(dragon.owner.Tag(), "PlayerDragon");
    EXPECT_FLOAT_EQ(dragon.owner.Get<Body>()->speed, 4.25f);
    arena.Cross(false);
    player.owner.SetPosition(door + Vec2{0, 4});
    Run(12);
    EXPECT_EQ(dragon.owner.Tag(), "PlayerFDragon");
    EXPECT_FLOAT_EQ(dragon.owner.Get<Body>()->speed, 8.5f);
}

TEST_F(RaidCreaturesTest, AParalysedOneStartsAfresh) {
    OpenAlone();
    Fighter& spider = Put("Spider", Side::Rivals, field, {.stars = 1, .pos = 1});
    Run(0.5);
    spider.Paralyze(5);
    spider.Paralyze(60);  // the first one counts
    const Vec2 there = spider.owner.Position();
    Run(4.8);
    EXPECT_EQ(spider.owner.Position(), there);
    Run(3);
    EXPECT_NE(spider.owner.Position(), there);
}

TEST_F(RaidCreaturesTest, ADragonflyThatHasComeDownCanBeHeldThere) {
    OpenAlone();
    PutQuiet(Side::Ours, field);
    Fighter& dragon = Put("Dragon", Side::Rivals, field, {.stars = 1, .pos = 1});
    RunUntil([&] { return dragon.owner.Tag() == "EnemyDragon"; }, 10);
    dragon.Paralyze(10);
    Run(9);
    EXPECT_EQ(dragon.owner.Tag(), "EnemyDragon");
    Run(1.2);
    EXPECT_EQ(dragon.owner.Tag(), "EnemyFDragon");
}

TEST_F(RaidCreaturesTest, TheQueensAlarmCallsThoseInTheNest) {
    OpenAlone();
    Fighter &inside = Put("Mantis", Side::Rivals, Landmark("anthilltop"), {.stars = 1, .pos = 2}),
            &outside = Put("Mantis", Side::Rivals, field, {.stars = 1, .pos = 1});
    Run(1);
    Puntos.pvpqueenunderattack = true;
    Run(15);
    EXPECT_LT(Distance(inside.owner.Position(), Landmark("bluequeenpos")), 4);
    EXPECT_EQ(outside.owner.Get<RaidCreature>()->status, RaidCreature::Outside);
}

// Twelve of all species on each side. Nobody is counted twice or forgotten, and nobody is lost between field and nest.
TEST_F(RaidCreaturesTest, EverybodyAtOnceAddsUp) {
    constexpr size_t each = 12;
    for (size_t seed = 0; seed < 4; ++seed) {
        SCOPED_TRACE(seed);
        OpenAlone();
        Random::Seed(seed);
        One("Player").owner.SetPosition(field);
        Puntos.playerunits = Puntos.pvpenemyunits = 1 + each;
        for (size_t i = 0; i < each; ++i) {
            const char *ours = allSpecies[(seed * 9 + i) % allSpecies.size()].tag.data(),
                       *theirs = allSpecies[(seed * 9 + 17 + i) % allSpecies.size()].tag.data();
            const Vec2 place = field + Vec2{static_cast<float>(i % 4) * 3, static_cast<float>(i / 4) * 3};
            const int stars = 1 + static_cast<int>(i % 4);
            Put(ours, Side::Ours, place, {.stars = stars});
            Put(theirs, Side::Rivals, place + Vec2{5, 0}, {.stars = stars, .pos = 1});
        }
        for (int second = 0; second < 90; ++second) {
            MovePlayerPVP& ant = *MovePlayerPVP::The();
            if (second == 40 && !ant.Dead()) {
                RaidArena::The()->Cross(true);
                ant.owner.SetPosition(Landmark("outredanthill") + Vec2{0, -5});
            }
            Run(1);
            int ours = 1, theirs = 1;
            for (const Fighter* one : Fighter::All()) {
                if (one->dead || !one->What().species) continue;
                ++(one->Whose() == Side::Ours ? ours : theirs);
                EXPECT_EQ(PlaceAt(one->owner.Position()), one->owner.Get<Body>()->place);
                EXPECT_TRUE(one->owner.Position().y > -40 || one->owner.Position().y < -90);
            }
            ASSERT_EQ(Puntos.playerunits, ours);
            ASSERT_EQ(Puntos.pvpenemyunits, theirs);
        }
        EXPECT_LT(Puntos.playerunits + Puntos.pvpenemyunits, 2 + 2 * static_cast<int>(each));
    }
}

TEST_F(RaidCreaturesTest, OthersHaveWaysOfTheirOwn) {
    const struct {
        const char* species;
        Vec2 away;
        double first, lasts;
        int least, most;
    } cases[] = {{"Bombardier", {-3, 0}, 5.5, 3.5, 35, 60},
                 {"Dragon", {}, 1.8, 1, 60, 60},
                 {"Crab", {}, 7.7, 4, 900, 1300},
                 {"Frog", {-2, 0}, 4, 1, 100, 130}};
    OpenAlone();
    for (const auto& row : cases) {
        SCOPED_TRACE(row.species);
        One("Player").owner.SetPosition(field);
        Fighter& prey = PutQuiet(Side::Rivals, field + row.away);
        Fighter& hunter = Put(row.species, Side::Ours, field);
        EXPECT_NEAR(RunUntil([&] { return Lost(prey) > 0; }, 10), row.first, 0.6);
        Run(row.lasts);
        EXPECT_GE(Lost(prey), row.least);
        EXPECT_LE(Lost(prey), row.most);
        hunter.owner.SetActive(false);
        prey.owner.SetActive(false);
    }
}

TEST_F(RaidCreaturesTest, ARhinocerosBeetleAnswersABlowOnce) {
    OpenAlone();
    Fighter& beetle = Put("RBeetle", Side::Rivals, field, {.stars = 1, .pos = 1});
    Fighter& near = PutQuiet(Side::Ours, field);
    beetle.GettingHit();
    near.owner.SetPosition(beetle.owner.Position());
    EXPECT_NEAR(RunUntil([&] { return Lost(near) > 0; }, 6), 3.5, 0.1);
    Run(10);
    EXPECT_NEAR(Lost(near), 40, 10);
    int strikes = 0;
    for (int tenth = 0; tenth < 600; ++tenth) {
        const int before = Lost(near);
        if (tenth % 10 == 0) beetle.currenthitpoints = beetle.hitpoints;
        beetle.GettingHit();
        Run(0.1);
        static bool on;
        const bool now = Lost(near) > before;
        strikes += now && !on;
        on = now;
    }
    EXPECT_EQ(strikes, 7);
}

TEST_F(RaidCreaturesTest, AButterflyHealsItsOwnSideInTheAir) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    Fighter &hurt = Put("Mantis", Side::Ours, field), &enemy = Put("Mantis", Side::Rivals, field + Vec2{0, 1});
    for (Fighter* one : {&hurt, &enemy}) {
        one->owner.Get<Creature>()->Paralyze(1000);
        one->currenthitpoints = 100;
    }
    Put("Cbutter", Side::Ours, field);
    Run(12);
    EXPECT_GT(hurt.currenthitpoints, 100);
    EXPECT_EQ(enemy.currenthitpoints, 100);
}

TEST_F(RaidCreaturesTest, AChargedFrogEatsAFlyerOrCroaks) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    Fighter& frog = Put("Frog", Side::Ours, field);
    Run(2);
    Fighter& butterfly = Put("Cbutter", Side::Rivals, field + Vec2{3, 0}, {.stars = 4, .pos = 1});
    butterfly.owner.Get<Creature>()->Paralyze(1000);
    Run(8);
    EXPECT_FALSE(butterfly.dead);
    RunUntil([&] { return butterfly.dead; }, 20);
    Fighter& prey = PutQuiet(Side::Rivals, frog.owner.Position() + Vec2{3, 0});
    RunUntil([&] { return frog.owner.Need("croak").Active(); }, 40);
    const int before = Lost(prey);
    Run(2);
    EXPECT_GT(Lost(prey), before + 10);
}
