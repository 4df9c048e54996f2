#include "colony/black_soldier.h"
#include "platform/stage/clock.h"
#include "platform/widgets/button.h"
#include "pvp/arena/pvp_army_handler.h"
#include "pvp/arena/pvp_pooler.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/combatants/pvp_cannon.h"
#include "pvp/combatants/raid_creature.h"
#include "pvp/defence/venus_def.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/species.h"
#include "tests/pvp/raid_fixture.h"
#include "units/blows.h"
#include "units/deadly_area.h"
#include "units/steering.h"

/// The player's ant in a raid without any other ants.
class RaidPlantsTest : public RaidTest {
protected:
    static constexpr Vec2 field{60, 0};

    static void Alone() {
        Raid();
        for (const char* tag : {"RedWorker", "RedSoldier", "SoldierArmy", "BlackSoldier"}) {
            for (Object* ant : Stage::WithTag(tag)) ant->SetActive(false);
        }
    }
    static MovePlayerPVP& Ant() { return *MovePlayerPVP::The(); }
    static Fighter& PutAnt(Vec2 place) {
        Steering::The()->PutAt(place);
        return *Ant().owner.Get<Fighter>();
    }
    static Fighter& Plant(Defplant plant, Vec2 place = field) {
        Object& object = PVPPooler::GetPooledObject("PVPCannon");
        object.Get<PVPCannon>()->Initialize(plant);
        object.SetPosition(place);
        object.SetActive(true);
        return *object.Get<Fighter>();
    }
    /// A creature that does nothing.
    static Fighter& Creature(int type, Side side, Vec2 place, Fighter::State state = Fighter::State::Ground) {
        Object& object = PVPPooler::Creature({.stars = 4, .type = type}, side)->owner;
        object.SetPosition(place);
        object.SetActive(true);
        for (Component* component : object.Components()) {
            if (!dynamic_cast<Fighter*>(component)) component->SetSwitchedOn(false);
        }
        auto& unit = *object.Get<Fighter>();
        unit.Enter(state);
        return unit;
    }
    static bool Alarmed(const Fighter& plant) { return plant.owner.Need("chatbubble").Active(); }
};

// --- Plants that shoot ---

TEST_F(RaidPlantsTest, AWellGrownPlantHasMoreHitPoints) {
    Alone();
    const auto hitpoints = [](const Defplant& plant) { return Plant(plant).hitpoints; };
    EXPECT_EQ(hitpoints({.type = 2, .dmg = 1, .atkrate = 1, .range = 1, .hp = 1}), 201);
    EXPECT_EQ(hitpoints({.type = 3, .level = 10, .dmg = 15, .atkrate = 15, .range = 15, .hp = 15}), 3321);
    EXPECT_EQ(hitpoints({.type = 9}), 10);
}

TEST_F(RaidPlantsTest, TheLargestPlantSeesNobodyNearAndShootsLate) {
    Alone();
    const Fighter& plant = Plant({.type = 3, .level = 10, .dmg = 15, .atkrate = 15, .range = 15, .hp = 15});
    Fighter& ant = PutAnt(field + Vec2{0, 6});
    Run(3);
    EXPECT_FALSE(Alarmed(plant));
    PutAnt(field + Vec2{0, 7});
    for (double waited = 0; !Alarmed(plant) && waited < 2; waited += 0.02) Run(0.02);
    EXPECT_TRUE(Alarmed(plant));
    Run(11.6);
    EXPECT_EQ(Stage::CountTag("CannonBall"), 0);
    Run(0.4);
    EXPECT_EQ(Stage::CountTag("CannonBall"), 1);
    EXPECT_FALSE(ant.dead);
    Run(2.2);
    EXPECT_TRUE(ant.dead);
}

TEST_F(RaidPlantsTest, APlantLosesSightOfAnInvincibleAnt) {
    Alone();
    const Fighter& plant = Plant({.type = 1});
    Fighter& ant = PutAnt(field + Vec2{0, 8});
    Run(1.5);
    EXPECT_TRUE(Alarmed(plant));
    ant.Enter(Fighter::State::Invincible);
    Run(4);
    EXPECT_FALSE(Alarmed(plant));
    EXPECT_EQ(Stage::CountTag("CannonBall"), 0);
}

TEST_F(RaidPlantsTest, ShotsPassThroughUnitsTheyCannotHit) {
    constexpr int spider = 1, dragonfly = 7;
    const struct {
        int type;
        bool ant, walks, lands, flies;
    } rows[] = {{1, true, true, false, false},
                {2, false, true, false, false},
                {3, true, true, false, false},
                {4, false, false, true, true},
                {5, false, false, false, false}};  // its shots do no harm
    for (const auto& row : rows) {
        Alone();
        const Vec2 near = field + Vec2{0, 7};
        Fighter& ant = PutAnt(near);
        Fighter& walks = Creature(spider, Side::Ours, near + Vec2{2, 0});
        Fighter& lands = Creature(dragonfly, Side::Ours, near + Vec2{-2, 0});
        Fighter& flies = Creature(dragonfly, Side::Ours, near + Vec2{-4, 0}, Fighter::State::Flying);
        // Puts the unit between the plant and a bait at which this type aims.
        const auto hurt = [&](Fighter& unit) {
            for (Fighter* other : {&ant, &walks, &lands, &flies}) other->owner.SetPosition(field + Vec2{0, 40});
            Fighter& bait = Creature(row.type == 4 ? dragonfly : spider, Side::Ours, near + Vec2{0, 2},
                                     row.type == 4 ? Fighter::State::Flying : Fighter::State::Ground);
            unit.owner.SetPosition(near - Vec2{0, 2});
            const int before = unit.currenthitpoints;
            const Fighter& plant = Plant({.type = row.type, .level = 1}, field);
            Run(row.type == 3 ? 18.5 : 5.5);
            plant.owner.SetActive(false);
            bait.owner.SetActive(false);
            return unit.dead || unit.currenthitpoints < before;
        };
        EXPECT_EQ(hurt(walks), row.walks) << row.type;
        EXPECT_EQ(hurt(lands), row.lands) << row.type;
        EXPECT_EQ(hurt(flies), row.flies) << row.type;
        EXPECT_EQ(hurt(ant), row.ant) << row.type;
    }
}

TEST_F(RaidPlantsTest, AFelledPlantCountsForNothingButItself) {
    Puntos.raid.enemyplants.clear();
    Raid(101);
    Fighter& plant = One("PVPCannon");
    const int plants = Puntos.raid.pvpenemyfcannons, units = Puntos.raid.pvpenemyunits;
    plant.GettingHit(100000);
    EXPECT_EQ(plant.owner.Tag(), "DeadCannon");
    EXPECT_EQ(Puntos.raid.pvpenemyfcannons, plants - 1);
    EXPECT_EQ(Puntos.raid.pvpenemyunits, units);
    Run(4.5);
    EXPECT_EQ(plant.owner.Tag(), "TerrainToWalk");
}

TEST_F(RaidPlantsTest, TenSoldiersFellAPlantThatCannotHurtThemAndComeBack) {
    constexpr int soldiers = 10;
    Puntos.chambers[Chamber::Queen].level = 3;
    Alone();
    Ant().ReleaseArmy();
    Fighter& plant = Plant({.type = 2, .dmg = 1, .atkrate = 1, .range = 1, .hp = 1});
    std::vector<const BlackSoldier*> army;
    for (int i = 0; i < soldiers; ++i) {
        Object& soldier = PVPPooler::GetPooledObject("BlackSoldier");
        soldier.SetPosition(field + Turned({1.3f, 0}, i * 360.0f / soldiers));
        soldier.SetActive(true);
        army.push_back(soldier.Get<BlackSoldier>());
    }
    PutAnt(field + Vec2{0, 2.9f});
    Ant().CallSoldiers();
    Run(0.04);
    Ant().AttackBt();
    RunUntil(
        [&] {
            return std::ranges::all_of(army,
                                       [](const auto* each) { return each->owner.template Get<Blows>()->Fighting(); });
        },
        1);
    // Three hit points a blow, 1.6 seconds each: the plant falls at the 67th blow, in the seventh round.
    EXPECT_NEAR(RunUntil([&] { return plant.dead; }, 15), 11.2, 0.5);
    Run(0.1);
    for (const BlackSoldier* soldier : army) EXPECT_EQ(soldier->changedstatus, BlackSoldier::Defend);
    EXPECT_EQ(Stage::CountTag("SoldierArmy"), soldiers);
}

// --- The flytrap ---

TEST_F(RaidPlantsTest, TheFlytrapEatsCreaturesAndNobodyElse) {
    constexpr int spider = 1, mantis = 2, crab = 11;
    Raid(101);
    Empty(Kind::Venus);
    const Vec2 trap = One("Venus").owner.Position();
    Fighter& ant = PutAnt(trap + Vec2{3, 0});
    const Fighter& safe = Creature(crab, Side::Ours, trap + Vec2{-3, 0});
    Run(8);
    EXPECT_FALSE(ant.dead || safe.dead);
    Puntos.raid.playerunits = 2;
    const Fighter& nearer = Creature(mantis, Side::Ours, trap + Vec2{0, -1.5f});
    const Fighter& prey = Creature(spider, Side::Ours, trap + Vec2{0, -3});
    Run(9);
    EXPECT_TRUE(prey.dead);
    EXPECT_FALSE(prey.owner.Active());
    EXPECT_EQ(Puntos.raid.playerunits, 1);
    EXPECT_FALSE(ant.dead || safe.dead || nearer.dead) << "one at a time, spiders first";
}

// Some of their places around the ant may lie inside the flytrap.
TEST_F(RaidPlantsTest, SoldiersBesideTheFlytrapDoNotPushAgainstIt) {
    constexpr int soldiers = 10;
    constexpr float touches = 1.8f;
    Raid(101);
    Empty(Kind::Venus);
    const Vec2 trap = One("Venus").owner.Position();
    Ant().ReleaseArmy();
    PutAnt(trap + Vec2{2.5f, 0});
    std::vector<const Object*> army;
    for (int i = 0; i < soldiers; ++i) {
        Object& soldier = PVPPooler::GetPooledObject("BlackSoldier");
        soldier.SetPosition(trap + Vec2{4, static_cast<float>(i % 5)});
        soldier.SetActive(true);
        army.push_back(&soldier);
    }
    Ant().CallSoldiers();
    Run(0.1);
    EXPECT_EQ(Stage::CountTag("SoldierArmy"), soldiers);
    Run(20);
    std::vector<Vec2> before;
    for (const Object* one : army) before.push_back(one->Position());
    Run(3);
    for (size_t i = 0; i < army.size(); ++i) {
        if (Distance(before[i], trap) < touches) EXPECT_GT(Distance(army[i]->Position(), before[i]), 0.1f);
    }
}

TEST_F(RaidPlantsTest, TheFlytrapsStarsAreTheMeanOfItsLevels) {
    Raid(101);
    auto& body = *One("Venus").owner.Get<VenusDef>();
    for (const auto& [levels, stars] :
         {std::pair{std::array{3, 4, 5}, 4}, {{1, 1, 2}, 1}, {{1, 2, 2}, 2}, {{1, 0, 0}, 1}}) {
        Puntos.raid.currentenemyvhp = levels[0];
        Puntos.raid.currentenemyvatk = levels[1];
        Puntos.raid.currentenemyvrange = levels[2];
        body.Enabled();
        const auto& places = body.owner.Need("HpCanvas/stars").Children();
        EXPECT_EQ(std::ranges::count_if(places, &Object::Active), stars) << levels[0] << levels[1] << levels[2];
    }
    body.skin = 1;
    Puntos.raid.currentenemyvhp = 5;
    body.Enabled();
    EXPECT_EQ(One("Venus").hitpoints, 10000);
}

// --- Sprays and areas ---

TEST_F(RaidPlantsTest, EachWeaponHasItsOwnEffectOnEachKindOfUnit) {
    constexpr int spider = 1, dragonfly = 7, butterfly = 9, frog = 12;
    Raid();
    Puntos.shops.hspplv = 1;
    Fighter &ours = Creature(spider, Side::Ours, field), &theirs = Creature(spider, Side::Rivals, field);
    Fighter &ourFrog = Creature(frog, Side::Ours, field), &theirButterfly = Creature(butterfly, Side::Rivals, field);
    Fighter& flies = Creature(dragonfly, Side::Rivals, field, Fighter::State::Flying);
    const struct {
        Weapon::Way way;
        Fighter *by, &victim;
        Harm::How how;
        int amount = 0;
    } rows[] = {
        {Weapon::Spray, &theirs, ours, Harm::HitPoints, 4},
        {Weapon::Spray, &theirs, ourFrog, Harm::HitPoints, 3},
        {Weapon::Spray, &theirs, One("SoldierArmy"), Harm::DeathSoon},
        {Weapon::Spray, &theirs, One("Player"), Harm::DeathSoon},
        {Weapon::Spray, &theirs, One("RedSoldier"), Harm::None},
        {Weapon::Spray, &ours, theirs, Harm::HitPoints, 3},
        {Weapon::Spray, &ours, flies, Harm::None},
        {Weapon::Spray, &ours, One("RedWorker"), Harm::DeathSoon},
        {Weapon::Spray, &ours, One("RedQueen"), Harm::None},
        {Weapon::Area, &ours, One("RedSoldier"), Harm::Death},
        {Weapon::Area, &ours, ourFrog, Harm::None},
        {Weapon::Healing, &theirs, theirs, Harm::Healed},
        {Weapon::Healing, &theirs, theirButterfly, Harm::None},
        {Weapon::Healing, &theirs, ours, Harm::None},
        {Weapon::Healing, &theirs, One("RedSoldier"), Harm::None},
        {Weapon::Spit, &One("Player"), theirButterfly, Harm::Paralysed, 10},
        {Weapon::Spit, &One("Player"), One("RedSoldier"), Harm::None},
        {Weapon::Pollen, nullptr, theirs, Harm::Paralysed, 5},
        {Weapon::Pollen, nullptr, theirButterfly, Harm::None},
        {Weapon::Pollen, nullptr, ours, Harm::None},
    };
    for (const auto& row : rows) {
        const Harm harm = RaidArena::The()->HarmBy({row.way, 0, 3, row.by}, row.victim);
        EXPECT_EQ(harm.how, row.how) << row.way << " " << row.victim.owner.Tag();
        EXPECT_EQ(harm.amount, row.amount) << row.way << " " << row.victim.owner.Tag();
    }
    Fall("RedSoldier", Puntos.raid.pvpsoldiers);
    EXPECT_EQ(RaidArena::The()->HarmBy({Weapon::Spray, 0, 3, &ours}, One("RedQueen")).amount, 3);
}

TEST_F(RaidPlantsTest, AnAreaHurtsAUnitInEveryStepAndASprayInEveryThird) {
    constexpr int spider = 1;
    Alone();
    Fighter &ours = Creature(spider, Side::Ours, field), &theirs = Creature(spider, Side::Rivals, field + Vec2{1, 0});
    const auto lost = [&](const char* weapon) {
        theirs.hitpoints = theirs.currenthitpoints = 1000;
        Object& object = ours.owner.Need(weapon);
        object.SetTurn(0);
        object.SetActive(true);
        Run(1);
        object.SetActive(false);
        return 1000 - theirs.currenthitpoints;
    };
    EXPECT_NEAR(lost("quake"), 50, 2);
    EXPECT_NEAR(lost("cloud"), 17, 2);
}

TEST_F(RaidPlantsTest, ThePlantThatParalysesWithersOnTheRealClock) {
    Puntos.shops.hspplv = 1;
    Alone();
    PVPArmyHandler& bar = *PVPArmyHandler::The();
    const Button& button = *Stage::Find("plantbt")->Get<Button>();
    EXPECT_TRUE(button.pressable);
    bar.PressPlant();
    EXPECT_TRUE(Ant().deploymode);
    bar.Deployed(field);
    EXPECT_FALSE(button.pressable);
    const Object& plant = *Stage::Find("plantp");
    EXPECT_EQ(plant.Position(), field);
    Clock::scale = 0.1;
    Run(6.8);
    EXPECT_TRUE(plant.Active());
    Run(0.4);
    EXPECT_FALSE(plant.Active());
}

// --- The army bar ---

TEST_F(RaidPlantsTest, CreaturesComeOutOfTheirSlots) {
    for (const int type : {1, 2, 3})
        Puntos.creatures.creatures.push_back(
            std::make_shared<DefInsect>(DefInsect{.stars = 2, .type = type, .pos = 3}));
    Alone();
    PVPArmyHandler& bar = *PVPArmyHandler::The();
    const auto waiting = [] {
        int slots = 0;
        for (int i = 0; i < 12; ++i) slots += Stage::FindAlsoInactive("unit" + std::to_string(i))->Active();
        return slots;
    };
    EXPECT_EQ(waiting(), 3);
    bar.PressingButton(0);
    EXPECT_TRUE(Ant().deploymode && !Ant().movemode);
    bar.PressingButton(0);
    EXPECT_TRUE(!Ant().deploymode && Ant().movemode);
    bar.PressingButton(0);
    bar.Deployed(field);
    EXPECT_EQ(One("PlayerSpider").owner.Position(), field);
    EXPECT_EQ(One("PlayerSpider").owner.Get<RaidCreature>()->status, RaidCreature::WithPlayer);
    EXPECT_EQ(waiting(), 2);
    bar.PressingButton(1);
    bar.Deployed({46, 2});
    const Vec2 inside = One("PlayerMantis").owner.Position();
    EXPECT_GT(inside.x, 51) << "nobody stands in the hedge";
    EXPECT_LT(Distance(inside, {46, 2}), 6);
    EXPECT_EQ(waiting(), 1);

    Fighter& ant = PutAnt(field);
    ant.dead = true;
    bar.DeployAll();
    EXPECT_EQ(waiting(), 1);
    ant.dead = false;
    bar.DeployAll();
    EXPECT_EQ(waiting(), 0);
    EXPECT_EQ(Stage::CountTag("PlayerMantis") + Stage::CountTag("PlayerBeetle"), 2);
    EXPECT_FALSE(Stage::FindAlsoInactive("deployallbt")->Active());
}

TEST_F(RaidPlantsTest, FlowersAndPetMakeCreaturesFaster) {
    Puntos.garden.fbonus1 = std::make_shared<Flower>(Flower{.type = 2, .percent = 10});
    Puntos.garden.activepet = std::make_shared<Pet>(Pet{.level = 5, .stat1 = 4});
    EXPECT_NEAR(PVPArmyHandler::GetSpeed(4), 4.62f, 0.001f);
}
