/*
 * Checks the creatures of both sides in a raid: their strength, their attacks, how they follow the
 * player's ant through the anthill's door, what holds them up, and how kills change the counts and
 * the score. Most tests open an empty raid, place a few creatures and run frames until a state, a
 * loss of hit points or a time limit is reached. Bonuses and lab levels have to be in Puntos
 * before a creature is placed, because its strength is read straight afterwards. Prey is often
 * moved along with its hunter, so that timings depend on the attack and not on the walk.
 */
#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/random.h"
#include "platform/widgets/image.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/battle/pvp_handler.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/raid_creature.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/species.h"
#include "tests/pvp/raid_creatures_fixture.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/creature.h"
#include "units/landmarks.h"

TEST_F(RaidCreaturesTest, StarsGoldAndLabMakeItsStrength) {
    const Species &mantis = *FindSpecies("Mantis"), &chaufer = *FindSpecies("Chaufer");
    OpenAlone();
    Puntos.garden.fbonus1 =
        std::make_shared<Flower>(Flower{.type = static_cast<int>(FlowerBonus::ArmySpeed), .percent = 10});
    Puntos.garden.activepet = std::make_shared<Pet>(Pet{.level = 5, .stat1 = static_cast<int>(PetStat::ArmySpeed)});
    Puntos.creatures.GetCr(mantis.id)->lvhp = Puntos.creatures.GetCr(mantis.id)->lvatksp =
        Puntos.creatures.GetCr(mantis.id)->lvspeed = 2;
    // The rival's lab has the same levels as the player's. Any difference between the two sides
    // must then come from the flower and the pet.
    Puntos.raid.enemymejoras = {std::make_shared<Upgrades>(Upgrades{mantis.id, 2, 2, 2})};
    const DefInsect golden{.stars = 2, .skin = 1};
    const auto badge = [](const Fighter& one) { return one.owner.Need<Image>("HpCanvas/labp").picture; };
    for (const Side side : {Side::Ours, Side::Rivals}) {
        const Fighter& one = Put("Mantis", side, field, golden);
        const Strength& strength = one.owner.Get<Creature>()->strength;
        EXPECT_EQ(one.hitpoints, 402);
        // The flower adds 10 percent and the pet of level 5 adds 5, one on top of the other: 6.9 *
        // 1.1 * 1.05 = 7.97. Their sum would give 7.935. The rival's creature gets neither.
        EXPECT_NEAR(strength.speed, side == Side::Ours ? 7.97 : 6.9, 0.001);
        EXPECT_FLOAT_EQ(strength.stares, 1.7f);
        EXPECT_EQ(strength.damage, 15);
        EXPECT_FLOAT_EQ(strength.strikes, 0.9f);
        EXPECT_EQ(badge(one), &Pictures::Get("icon/labp1"));
    }
    // Another player's lab may not know a species: then it has no bonus.
    EXPECT_EQ(RaidCreature::StrengthOf(chaufer, Side::Rivals, {.stars = 3}).hitpoints, chaufer.hp[3]);
    // Without flower and pet, the speed below comes from the species, its stars and the lab.
    Puntos.garden.fbonus1 = nullptr;
    Puntos.garden.activepet = nullptr;
    Puntos.creatures.GetCr(chaufer.id)->lvhp = Puntos.creatures.GetCr(chaufer.id)->lvatksp =
        Puntos.creatures.GetCr(chaufer.id)->lvspeed = 10;
    const Fighter& best = Put("Chaufer", Side::Ours, field);
    EXPECT_EQ(best.hitpoints, 3600);
    EXPECT_NEAR(best.owner.Get<Creature>()->strength.speed, 2.16, 0.001);
    EXPECT_NEAR(best.owner.Get<Creature>()->strength.rests, 2, 0.001);
    EXPECT_EQ(badge(best), &Pictures::Get("icon/labp3"));
}

// What each species with 3 stars does to an enemy that doesn't move, from the moment when it has seen the enemy.
TEST_F(RaidCreaturesTest, AllSpeciesFightOnBothSides) {
    // One row for each family. A row says when the first loss has to come and between which bounds
    // the whole loss must lie.
    struct Way {
        Family family;
        double first;  // seconds after its stare
        // How long losses are still added up after the first one.
        double lasts;
        float least, most;    // hit points in that time
        bool byStars = true;  // per star, with one more for the species of seasonal events
        // The prey is held this far to the left of the hunter.
        float apart = 0;
    };
    // For example a Spider: 1 second after its stare the prey is hurt, and 3.1 seconds later it
    // must have lost exactly 20 * 3 = 60 hit points, or 20 * 4 = 80 if the species isn't a base
    // one. For a Butterfly the 8 is the whole waiting time, so it stands for no harm at all.
    constexpr Way ways[] = {
        {Family::Spider, 1, 3.1, 20, 20},
        {Family::Mantis, 1, 3.1, 20, 20},
        {Family::TigerBeetle, 1, 3.1, 20, 20},
        {Family::Scorpion, 1, 3.1, 20, 20},
        {Family::Centipede, 1, 3.1, 20, 20},
        {Family::Crab, 3.2, 1.5, 60, 155},
        {Family::Dragonfly, 0, 0.5, 20, 30},
        {Family::Frog, 0, 0.6, 30, 45},
        {Family::Butterfly, 8, 0, 0, 0},
        {Family::Bombardier, 1, 3.5, 35, 120, false, 3},
        {Family::RhinoBeetle, 2.5, 1, 35, 45, false},
    };
    for (const Side side : {Side::Ours, Side::Rivals}) {
        for (const Way& way : ways) {
            OpenAlone();                                                     // a raid lasts three minutes
            if (side == Side::Ours) One("Player").owner.SetPosition(field);  // its creatures stay with it
            for (const Species& species : allSpecies) {
                if (species.family != way.family) continue;
                SCOPED_TRACE(std::string(species.tag) + (side == Side::Ours ? ", ours" : ", theirs"));
                Fighter &hunter = Put(species.tag.data(), side, field), &prey = PutQuiet(Other(side), field);
                const Creature& mind = *hunter.owner.Get<Creature>();
                if (way.family == Family::RhinoBeetle) hunter.GettingHit();
                // Runs until this is true, and returns the seconds that it took. Keeps the prey beside the hunter,
                // wherever that walks.
                const auto pass = [&](double longest, auto until) {
                    double passed = 0;
                    // The condition is asked before each frame, so one that is already true costs
                    // no time. If it stays false, the result is about the longest time.
                    for (; passed < longest && !until(); passed += 1.0 / 60) {
                        prey.owner.SetPosition(hunter.owner.Position() - Vec2{way.apart, 0});
                        Stage::RunFrame(1.0 / 60);
                    }
                    return passed;
                };
                const bool harmless = way.family == Family::Butterfly;
                // Waits for the hunter to leave its station, which is when its stare begins. That
                // is why the next measurement expects the stare plus way.first.
                if (!harmless) pass(3, [&] { return mind.Doing() != Creature::AtItsStation; });
                const double first = pass(8, [&] { return Lost(prey) > 0; });
                EXPECT_NEAR(first, (harmless ? 0 : mind.strength.stares) + way.first, 0.5);
                // The condition is false throughout, so this runs for the full time.
                pass(way.lasts, [] { return false; });
                // Where the stars don't count, least and most are already the totals.
                const float edge = way.byStars ? static_cast<float>(species.Base() ? 3 : 4) : 1;
                EXPECT_GE(Lost(prey), way.least * edge);
                EXPECT_LE(Lost(prey), way.most * edge);
                // Both leave before the next species comes, as the raid is shared by the whole
                // family and they would join in its fight.
                hunter.owner.SetActive(false);
                prey.owner.SetActive(false);
            }
        }
    }
}

TEST_F(RaidCreaturesTest, EveryBlowIsSeenAndHalfOfAScorpionsAreStings) {
    constexpr int outside = RaidCreature::Outside, inNest = RaidCreature::InNest;
    const struct {
        const char* species;
        int post;
        std::vector<std::string> clips;
    } cases[] = {{"Mantis", outside, {"attack"}},
                 {"Scorpion", outside, {"attack", "sting"}},
                 {"Dragon", inNest, {"landed_attack"}}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.species);
        OpenAlone();
        // The post and the place have to agree: a creature of the nest is put at the top of the
        // anthill, the others in the field.
        const Vec2 place = row.post == inNest ? Landmark("anthilltop") : field;
        const Fighter &hunter = Put(row.species, Side::Rivals, place, {.stars = 3, .pos = row.post}),
                      &prey = PutQuiet(Side::Ours, place);
        const auto& animator = *hunter.owner.Below<Animator>();
        constexpr int blows = 24;
        std::map<std::string, int> seen;
        for (int blow = 0; blow < blows; ++blow) {
            // Each round waits for a further loss, so it covers one blow, however much that takes.
            const int before = Lost(prey);
            RunUntil(
                [&] {
                    prey.owner.SetPosition(hunter.owner.Position());
                    return Lost(prey) > before;
                },
                10);
            // Leaves a moment after the loss before the clips are looked at.
            Run(0.1);
            for (const std::string& clip : row.clips) seen[clip] += animator.Triggered(clip);
        }
        int all = 0;
        for (const std::string& clip : row.clips) {
            // More than 24 / 12 = 2. Half of a Scorpion's blows would be 12, so the bound is loose
            // enough for an uneven mix and still finds a clip that is hardly played.
            EXPECT_GT(seen[clip], blows / 12) << clip;
            all += seen[clip];
        }
        // Exactly one of the listed clips for each blow: none goes unseen and none plays two.
        EXPECT_EQ(all, blows);
    }
}

TEST_F(RaidCreaturesTest, AFightInTheFieldIsScored) {
    OpenAlone();
    One("Player").owner.SetPosition(field + Vec2{4, 0});
    Fighter &spider = Put("Spider", Side::Rivals, field + Vec2{5, 0}, {.stars = 1, .pos = 1}),
            &mantis = Put("Mantis", Side::Ours, field);
    const Creature& mind = *mantis.owner.Get<Creature>();
    // The spider neither walks nor strikes back, so the number of blows depends on the mantis
    // alone.
    spider.owner.Get<Creature>()->Paralyze(60);
    const auto charges = [&] { return mind.Doing() == Creature::Charging; };
    EXPECT_NEAR(RunBeside(mantis.owner, {4, 0}, spider.owner, charges, 10), 3, 0.2);
    int strikes = 0;
    // Counts the blows by watching the hit points fall. The limit of 9 ends the loop if the spider
    // doesn't fall; 6 are expected for a Spider with one star.
    for (int before = spider.currenthitpoints; !spider.dead && strikes < 9; ++strikes) {
        RunUntil([&] { return spider.currenthitpoints < before; }, 5);
        before = spider.currenthitpoints;
    }
    EXPECT_EQ(strikes, 6);
    EXPECT_EQ(Puntos.raid.pvpenemytargets, 49);
    EXPECT_GT(PVPHandler::The()->Score().Destroyed(), 0);
    // What this kill is worth against another player's colony of this size:
    Puntos.raid.botbattle = false;
    Puntos.raid.pvpworkers = 20;
    Puntos.raid.pvpsoldiers = 10;
    Puntos.raid.pvpenemytargets = 3;
    Puntos.raid.pvpfungus = Puntos.raid.pvpleaf = Puntos.raid.pvpseed = 100;
    Puntos.raid.pvpinsectpart = -1;
    // The fight above was scored as well, so what it brought in is cleared before the second
    // calculation.
    Puntos.raid.gottenfungus = Puntos.raid.gottenleaf = Puntos.raid.gottenseed = 0;
    RaidScore score;
    // A score of its own, apart from the handler's. It begins after the colony's numbers are set,
    // and the gotten amounts are read after Cut(). Of each 100 on offer this kill brings 8, at
    // 10.41 percent destroyed.
    score.Begin();
    score.Add(RaidScore::Creature);
    score.Cut();
    EXPECT_EQ(score.Text(), "10.41%");
    EXPECT_EQ((std::array{Puntos.raid.gottenfungus, Puntos.raid.gottenleaf, Puntos.raid.gottenseed}),
              (std::array{8, 8, 8}));
}

TEST_F(RaidCreaturesTest, AnAntFallsAtTheTouchAndSomeDefendersStandOverIt) {
    const struct {
        const char* species;
        bool stands;
    } cases[] = {{"Spider", true}, {"Scorpion", true}, {"Mantis", false}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.species);
        OpenAlone();
        const Fighter& hunter = Put(row.species, Side::Rivals, field, {.stars = 1, .pos = 1});
        LetKill(hunter);
        const Vec2 there = hunter.owner.Position();
        float farthest = 0;  // a wanderer may be back where it was
        // Watches for 2.5 seconds in steps of 0.1.
        for (int i = 0; i < 25; ++i) {
            Run(0.1);
            farthest = std::max(farthest, Distance(hunter.owner.Position(), there));
        }
        // Works in both directions: the Spider and the Scorpion must stay within 0.3 of the spot,
        // and the Mantis must have gone farther than that.
        EXPECT_EQ(farthest < 0.3f, row.stands);
    }
}

TEST_F(RaidCreaturesTest, TheColonysSoldiersBiteWithTheirChambersStrength) {
    OpenAlone();
    Puntos.raid.pvpsoldierslevel = 3;
    const Fighter &creature = PutQuiet(Side::Ours, field), &soldier = PutAnt("RedSoldier", field);
    // One bite of 3 isn't more than 3, so this ends with the second, and 2 * 3 = 6 are lost. The
    // chamber's level is 3.
    RunBeside(soldier.owner, {1, 0}, creature.owner, [&] { return Lost(creature) > 3; }, 6);
    EXPECT_EQ(Lost(creature), 6);
}

TEST_F(RaidCreaturesTest, ItFollowsTheAntThroughTheDoorAndPreyInsideIsSafe) {
    OpenAlone();
    RaidArena& arena = *RaidArena::The();
    Fighter& player = One("Player");
    const Vec2 door = Landmark("inredanthill");
    player.owner.SetPosition(door + Vec2{0, 4});
    Fighter& mantis = Put("Mantis", Side::Ours, door + Vec2{-3, 4});
    Fighter& prey = PutQuiet(Side::Rivals, door + Vec2{-5, 4});
    const auto charges = [&] { return mantis.owner.Get<Creature>()->Doing() == Creature::Charging; };
    RunBeside(mantis.owner, {-4, 0}, prey.owner, charges, 10);
    // Changes the place and not the position. The prey is still right beside the mantis, so it is
    // the place that makes the mantis let go.
    prey.owner.Get<Body>()->place = Place::RedNest;
    Run(0.1);
    EXPECT_EQ(mantis.owner.Get<Creature>()->Doing(), Creature::AtItsStation);
    prey.owner.SetActive(false);
    Fighter& dragon = Put("Dragon", Side::Ours, door, {.stars = 2});
    EXPECT_EQ(dragon.owner.Tag(), "PlayerFDragon");
    // Together with the new position this stands for the ant's walk through the door. The flag and
    // the position have to change together, here and on the way back.
    arena.insideredanthill = true;
    player.owner.SetPosition(Landmark("outredanthill") + Vec2{0, -4});
    // Time to reach the door and catch up with the ant inside.
    Run(12);
    for (const Fighter* one : {&mantis, &dragon}) {
        EXPECT_EQ(one->owner.Get<Body>()->place, Place::RedNest);
        EXPECT_LT(Distance(one->owner.Position(), player.owner.Position()), 7);
    }
    // In the nest the dragon has another tag and half its speed, 4.25 instead of 8.5. Both come
    // back when it is outside again.
    EXPECT_EQ(dragon.owner.Tag(), "PlayerDragon");
    EXPECT_FLOAT_EQ(dragon.owner.Get<Body>()->speed, 4.25f);
    arena.insideredanthill = false;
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
    // Just short of the 5 seconds. After 7.8 it must have moved, which it couldn't if the 60
    // seconds had replaced or prolonged the first hold.
    Run(4.8);
    EXPECT_EQ(spider.owner.Position(), there);
    Run(3);
    EXPECT_NE(spider.owner.Position(), there);
}

// The Chrysanthemum's cloud reaches it twice: first during the shot over its tail, then while it is still held.
TEST_F(RaidCreaturesTest, AHeldCyanideBeginsItsShotAnew) {
    OpenAlone();
    Puntos.shops.hspplv = 5;
    Fighter& cyanide = Put("Cyanide", Side::Rivals, field, {.stars = 3, .pos = 1});
    const Object& cloud = cyanide.owner.Need("tailcloud");
    // The normal time from its placing to the cloud over its tail, used again below for
    // comparison.
    EXPECT_NEAR(RunUntil([&] { return cloud.Active(); }, 20), 13.5, 0.1);
    cyanide.HitBy({Weapon::Pollen});
    Run(0.1);
    // The hold breaks off the shot that has begun.
    EXPECT_FALSE(cloud.Active());
    const Vec2 there = cyanide.owner.Position();
    Run(4.9);
    cyanide.HitBy({Weapon::Pollen});
    // Now 0.1 + 4.9 + 39.8 = 44.8 seconds have passed since the first pollen, and it still hasn't
    // moved.
    Run(39.8);
    EXPECT_EQ(cyanide.owner.Position(), there);
    // The 0.2 are the rest of the hold. After that the shot needs its full 13.5 seconds, so
    // nothing of the broken one is carried over.
    EXPECT_NEAR(RunUntil([&] { return cloud.Active(); }, 20), 13.5 + 0.2, 0.2);
    EXPECT_NE(cyanide.owner.Position(), there);
}

TEST_F(RaidCreaturesTest, AFlowerMantisHeldWhileItFadesWalksAgain) {
    OpenAlone();
    Fighter& mantis = Put("Flowerm", Side::Rivals, field, {.stars = 3, .pos = 1});
    const Body& body = *mantis.owner.Get<Body>();
    // A speed of 0 marks the moment in which it stands still to fade. Being held exactly then must
    // not leave it standing or half transparent, so speed and alpha are both checked after the
    // hold.
    RunUntil([&] { return body.speed == 0; }, 30);
    mantis.Paralyze(2);
    Run(2.1);
    EXPECT_GT(body.speed, 0);
    EXPECT_EQ(mantis.owner.Below<Sprite>()->alpha, 1);
}

TEST_F(RaidCreaturesTest, AWholeArmyCalledAtOnceSpreadsAroundTheAnt) {
    OpenAlone();
    One("Player").owner.SetPosition(field);
    std::vector<const Fighter*> army;
    // All twelve start on the same point, right where the ant stands, which is the hardest case
    // for spreading out.
    for (int i = 0; i < 12; ++i) army.push_back(&Put("Scorpion", Side::Ours, field));
    Run(4);
    for (const Fighter* one : army) {
        EXPECT_LT(Distance(one->owner.Position(), field), 7);
        for (const Fighter* other : army) {
            // Each pair has to keep its distance, while the check above keeps the whole group
            // within 7 of the ant.
            if (one != other) EXPECT_GT(Distance(one->owner.Position(), other->owner.Position()), 1.2f);
        }
    }
}

TEST_F(RaidCreaturesTest, TheQueensAlarmCallsThoseInTheNest) {
    OpenAlone();
    Fighter &inside = Put("Mantis", Side::Rivals, Landmark("anthilltop"), {.stars = 1, .pos = 2}),
            &outside = Put("Mantis", Side::Rivals, field, {.stars = 1, .pos = 1});
    Run(1);
    // The alarm is given directly, without a blow at the queen. The one inside must come to her,
    // and the one in the field must keep its post.
    Puntos.raid.pvpqueenunderattack = true;
    Run(15);
    EXPECT_LT(Distance(inside.owner.Position(), Landmark("bluequeenpos")), 4);
    EXPECT_EQ(outside.owner.Get<RaidCreature>()->status, RaidCreature::Outside);
}

TEST_F(RaidCreaturesTest, TheGroundBelowForeignClawsIsMarkedUntilTheyOpen) {
    for (const Side side : {Side::Ours, Side::Rivals}) {
        OpenAlone();
        if (side == Side::Ours) One("Player").owner.SetPosition(field);
        const Fighter &crab = Put("Crab", side, field), &prey = PutQuiet(Other(side), field);
        const Object &mark = crab.owner.Need("grasp"), &claw = crab.owner.Need("leftclaw");
        double marked = 0;
        RunUntil(
            [&] {
                prey.owner.SetPosition(crab.owner.Position());
                // Adds a sixtieth of a second for each frame in which the mark is visible, which
                // gives the marked time in seconds.
                marked += mark.Active() / 60.0;
                return claw.Active();
            },
            12);
        EXPECT_TRUE(claw.Active());
        EXPECT_TRUE(crab.owner.Below<Animator>()->Triggered("attack"));
        EXPECT_FALSE(mark.Active());
        // Only the rival's claws are announced, for the same 3.2 seconds that a Crab needs for its
        // first blow in the table of families. The player's own crab leaves no mark.
        EXPECT_NEAR(marked, side == Side::Rivals ? 3.2 : 0, 0.1);
    }
}

// Twelve creatures of many species on each side. None is counted twice or not at all, and none gets lost between field
// and nest.
TEST_F(RaidCreaturesTest, TheUnitCountsStayRightInALargeBattle) {
    constexpr size_t each = 12;
    constexpr const char* weapons[] = {"cloud", "tailcloud", "quake", "grasp", "leftclaw", "tongue", "croak", "nectar"};
    for (size_t seed = 0; seed < 4; ++seed) {
        SCOPED_TRACE(seed);
        OpenAlone();
        Random::Seed(seed);
        One("Player").owner.SetPosition(field);
        // One more than the creatures on each side. The count further down starts at 1 for the
        // same reason, as it passes over units without a species.
        Puntos.raid.playerunits = Puntos.raid.pvpenemyunits = 1 + each;
        for (size_t i = 0; i < each; ++i) {
            // Each seed moves on by 9 species, and the rivals are 17 ahead of the player's. Seed 1
            // thus starts at index 9 for ours and 26 for theirs, and the remainder keeps both
            // inside the list.
            const char *ours = allSpecies[(seed * 9 + i) % allSpecies.size()].tag.data(),
                       *theirs = allSpecies[(seed * 9 + 17 + i) % allSpecies.size()].tag.data();
            // Three rows of four with gaps of 3: number 7, for example, stands at 9 to the right
            // and 3 up.
            const Vec2 place = field + Vec2{static_cast<float>(i % 4) * 3, static_cast<float>(i / 4) * 3};
            const int stars = 1 + static_cast<int>(i % 4);
            Put(ours, Side::Ours, place, {.stars = stars});
            Put(theirs, Side::Rivals, place + Vec2{5, 0}, {.stars = stars, .pos = 1});
        }
        // Stays below the three minutes after which the raid would end.
        for (int second = 0; second < 170; ++second) {
            MovePlayerPVP& ant = *MovePlayerPVP::The();
            // Sends the ant into the nest in mid-battle, so that its creatures have to follow
            // through the door. If it is dead by then, the battle goes on in the field.
            if (second == 40 && !ant.Dead()) {
                RaidArena::The()->insideredanthill = true;
                ant.owner.SetPosition(Landmark("outredanthill") + Vec2{0, -5});
            }
            Run(1);
            int ours = 1, theirs = 1;
            for (const Fighter* one : Fighter::All()) {
                if (!one->What().species) continue;
                if (one->dead) {
                    // A creature that dies during an attack must take its clouds, claws and marks
                    // with it.
                    for (const char* weapon : weapons) EXPECT_FALSE(one->owner.Need(weapon).Active()) << weapon;
                    continue;
                }
                ++(one->Whose() == Side::Ours ? ours : theirs);
                EXPECT_EQ(PlaceAt(one->owner.Position()), one->owner.Get<Body>()->place);
                // The strip from -90 to -40 lies between field and nest, and nobody may be left
                // there.
                EXPECT_TRUE(one->owner.Position().y > -40 || one->owner.Position().y < -90);
            }
            // Stops at the first second in which the counts are wrong, since the error would
            // otherwise be reported again for each second that follows.
            ASSERT_EQ(Puntos.raid.playerunits, ours);
            ASSERT_EQ(Puntos.raid.pvpenemyunits, theirs);
        }
        // At least one unit must have fallen, or the counts would have been right without being
        // put to the test.
        EXPECT_LT(Puntos.raid.playerunits + Puntos.raid.pvpenemyunits, 2 + 2 * static_cast<int>(each));
    }
}

TEST_F(RaidCreaturesTest, AWholeArmyStandsOnThisSideOfTheHedge) {
    OpenAlone();
    // The ant stands close to the edge at 50, so places around it would reach beyond the hedge if
    // the army paid no heed to it.
    One("Player").owner.SetPosition({51.2f, 0});
    std::vector<Fighter*> army;
    for (int i = 0; i < 12; ++i) army.push_back(&Put(i % 2 ? "Mantis" : "RBeetle", Side::Ours, {54, 0}));
    for (int second = 0; second < 12; ++second) {
        Run(1);
        // The ant moves up by one each second, so the army has to find new places along the hedge
        // again and again.
        One("Player").owner.SetPosition({51.2f, static_cast<float>(second)});
        for (const Fighter* one : army) EXPECT_GT(one->owner.Position().x, 50);
    }
    // The ant has stopped, which gives the army time to settle without standing on top of it.
    Run(8);
    const auto covers = [](auto* it) { return Distance(it->owner.Position(), One("Player").owner.Position()) < 1.4f; };
    RunUntil([&] { return std::ranges::none_of(army, covers); }, 3);  // one may just be crossing over the ant
}
