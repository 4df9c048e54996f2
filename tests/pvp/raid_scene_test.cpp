#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/canvas.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "platform/widgets/widget.h"
#include "pvp/battle/pvp_handler.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "tests/pvp/raid_fixture.h"
#include "units/landmarks.h"

using RaidSceneTest = RaidTest;

// --- What stands where ---

namespace {

bool Solid(const Collider& collider) {
    const std::string& tag = collider.owner.Tag();
    return !collider.Trigger() && (tag == "BouncerWall" || tag == "ChamberWall" || tag.empty());
}

/// Wide enough for the largest creature.
bool IsFree(Vec2 from, Vec2 to) {
    const int steps = static_cast<int>(Distance(from, to) / 0.5f) + 1;
    for (int i = 0; i <= steps; ++i) {
        const auto found = Physics::InCircle(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)), 0.9f);
        if (std::ranges::any_of(found, [](const Collider* each) { return Solid(*each); })) return false;
    }
    return true;
}

bool Touches(Vec2 place, std::string_view area) {
    const auto found = Physics::InCircle(place, 0.01f);
    return std::ranges::any_of(found, [=](const Collider* each) { return each->owner.Name() == area; });
}

}  // namespace

TEST_F(RaidSceneTest, CreaturesFindTheirWayStraightOn) {
    Raid();
    const Vec2 gate = Landmark("inredanthill");
    for (float x = 52; x <= 108; x += 4) {
        for (float y = -24; y <= 28; y += 4) EXPECT_TRUE(IsFree({x, y}, gate)) << x << " " << y;
    }
    const char* nest[] = {"outredanthill", "anthilltop", "anthillbot", "redqueen"};
    for (int i = 1; i < 4; ++i) EXPECT_TRUE(IsFree(Landmark(nest[i - 1]), Landmark(nest[i]))) << nest[i];
    // They aim up to 2 beside, above or below a point of their patrol, and turn when they touch its area.
    for (const auto& [point, area] : {std::pair{"anthilltop", "topofpatrol"}, {"anthillbot", "endofpatrol"}}) {
        for (const Vec2 aside : {Vec2{-2, 2}, {2, -2}, {-2, -2}, {2, 2}}) {
            EXPECT_TRUE(Touches(Landmark(point) + aside, area)) << area;
        }
    }
}

TEST_F(RaidSceneTest, DoorsAndPostsAreWhereTheFightersNeedThem) {
    Raid();
    EXPECT_TRUE(Touches(Landmark("inredanthill"), "INredanthill"));
    EXPECT_TRUE(Touches(Landmark("outredanthill"), "Outredanthill"));
    EXPECT_TRUE(IsFree(Way("waypoints_red_anthill").back(), Landmark("outredanthill")));  // escorts come out
    EXPECT_GT(Distance(Landmark("spawnpoint"), Landmark("inredanthill")), 10);
    EXPECT_GT(Distance(Landmark("redqueen"), Landmark("outredanthill")), 5);
    for (const float x : {-8.0f, 0.0f, 8.0f}) {
        for (const float y : {-8.0f, 0.0f, 8.0f}) {
            EXPECT_TRUE(IsFree(Landmark("spawnpoint"), Landmark("spawnpoint") + Vec2{x, y})) << x << " " << y;
        }
    }
    EXPECT_EQ(Way("defplantpos").size(), 4u);
    for (const Vec2 point : Way("bouncingpoints")) EXPECT_TRUE(IsFree(point, point));
    // Healers look above -70, and the flytrap lets go below -40.
    for (const Object* object : Stage::InScene()) {
        const float y = object->Position().y;
        if (object->Get<Collider>()) {
            EXPECT_FALSE(y < -40 && y > -90) << object->Path();
        }
    }
}

/// The clock lies where the player's finger is most often: straight ahead, toward the nest.
TEST_F(RaidSceneTest, AFingerGoesThroughTheClock) {
    Raid();
    for (const char* part : {"middle/plate", "middle/timeleft", "middle/stars", "middle/stars/place1"}) {
        const auto& widget = PVPHandler::The()->owner.Need<Widget>(part);
        EXPECT_EQ(Interface::At(Canvas::ToScreen(widget.Place().middle)), nullptr) << part;
    }
}

// --- Both sides ---

TEST_F(RaidSceneTest, BothSidesStandThere) {
    Raid(101);
    for (const auto& [tag, amount] : {std::pair{"RedWorker", 25},
                                      {"RedSoldier", 50},
                                      {"SoldierArmy", 15},
                                      {"RedQueen", 1},
                                      {"Venus", 1},
                                      {"PVPCannon", 1},
                                      {"EnemyFDragon", 1},
                                      {"EnemyCrab", 1},
                                      {"EnemyBeetle", 1}}) {
        EXPECT_EQ(Stage::CountTag(tag), amount) << tag;
    }
    EXPECT_EQ(RaidArena::PlayerUnits().size(), 16u);
    EXPECT_EQ(RaidArena::EnemyCreatures().size(), 6u);  // without the two who fly
    EXPECT_EQ(RaidArena::EnemyCreatures().front()->What().word, "Spider");
}

TEST_F(RaidSceneTest, TheNearestWoundedDefenderOutsideIsHealed) {
    Raid(101);
    EXPECT_FALSE(RaidArena::ToHeal({80, 17}));
    One("EnemyMantis").GettingHit(5);  // in the nest
    One("EnemyFCbutter").GettingHit(5);
    EXPECT_FALSE(RaidArena::ToHeal({80, 17}));
    One("EnemyCrab").GettingHit(5);
    EXPECT_EQ(RaidArena::ToHeal({80, 17}), &One("EnemyCrab"));
}

// Scored as in a raid between two players, where the order of the deaths matters.
TEST_F(RaidSceneTest, EveryDeathCountsOnceAndMovesItsShare) {
    Puntos.chambers[Chamber::Parts].level = 1;
    Raid(3);
    Puntos.raid.botbattle = false;  // from here on by the rules among players
    Puntos.raid.pvpworkers = 20;
    Puntos.raid.pvpsoldiers = 10;
    Puntos.raid.pvpenemytargets = 3;
    Puntos.raid.pvpfungus = Puntos.raid.pvpleaf = Puntos.raid.pvpseed = 500;
    Puntos.raid.pvpinsectpart = 50;
    PVPHandler::The()->owner.Add<PVPHandler>();  // a new one, which starts with these numbers
    Run(0.1);
    const int units = Puntos.raid.pvpenemyunits;
    Fall("RedSoldier", 10);
    Fall("EnemyBeetle");
    Fall("RedWorker", 9);
    EXPECT_EQ(Puntos.raid.pvpenemyunits, units - 20);
    EXPECT_EQ((std::array{Puntos.raid.pvpsoldiers, Puntos.raid.pvpenemytargets, Puntos.raid.pvpworkers}),
              (std::array{0, 2, 11}));
    EXPECT_EQ(PVPHandler::The()->Score().Text(), "50.97%");
    EXPECT_EQ((std::array{Puntos.raid.gottenfungus, Puntos.raid.gottenleaf, Puntos.raid.gottenseed,
                          Puntos.raid.gotteninsectpart}),
              (std::array{197, 196, 196, 4}));
    EXPECT_EQ(Puntos.raid.playerunits, 15);
    Fall("SoldierArmy", 2);
    Fall("Player");
    EXPECT_EQ(Puntos.raid.playerunits, 13);
    EXPECT_EQ(
        (std::array{Puntos.colony.antsoldierpop, Puntos.statistics.soldierdeaths, Puntos.statistics.playerdeaths}),
        (std::array{13, 2, 1}));
    Puntos.raid.testdef = true;
    Fall("SoldierArmy");
    EXPECT_EQ(Puntos.raid.playerunits, 12);
    EXPECT_EQ(Puntos.colony.antsoldierpop, 13);
}

TEST_F(RaidSceneTest, TheBoardFollowsEachDeath) {
    Raid();
    const auto& board = PVPHandler::The()->owner.Need<Label>("middle/porcentonscreentext");
    EXPECT_EQ(board.Text(), "0.00%");
    Fall("RedSoldier");
    EXPECT_EQ(board.Text(), "4.55%");
}

// A player who has no soldiers is lent one.
TEST_F(RaidSceneTest, ALentSoldierCostsNothing) {
    Puntos.raid.botbattle = true;
    Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(DefInsect{.type = 1}));
    Open();
    Fall("BlackSoldier");
    EXPECT_EQ(Puntos.raid.playerunits, 1);
    EXPECT_FALSE(PVPHandler::The()->IsOver());
}

TEST_F(RaidSceneTest, TheQueenFallsLastAndHerAntsWithHer) {
    Raid();
    EXPECT_FALSE(RaidArena::QueenExposed());
    Fall("RedSoldier", 15);
    EXPECT_TRUE(RaidArena::QueenExposed());
    Fall("RedQueen");
    EXPECT_EQ(Stage::CountTag("RedWorker"), 0);
    EXPECT_EQ(Puntos.raid.pvpenemyunits, 0);
    EXPECT_TRUE(PVPHandler::The()->IsOver());
    EXPECT_EQ(PVPHandler::The()->Score().Text(), "100.00%");
}
