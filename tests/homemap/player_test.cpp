/*
 * Drives the player's ant through a running home map by simulated touches, menu calls and direct
 * placement, then checks where it stands, what it carries and what the shared Puntos state
 * records. A test prepares Puntos where needed, calls Open to build the scene, places the ant and
 * lets frames run before it looks. Reactions come with the frames, so the waiting times belong to
 * the checks. Distances are in map units, of which the ant covers 4 a second when nothing helps or
 * hinders it.
 */
#include "homemap/day_night.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "interface/touch_menu.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/widgets/button.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/settings.h"
#include "state/shops.h"
#include "tests/colony/home_map_fixture.h"
#include "units/bonuses.h"
#include "units/landmarks.h"
#include "units/steering.h"

namespace {

class PlayerTest : public HomeMapTest {
protected:
    static MovePlayer& Ant() { return *MovePlayer::The(); }
    static Vec2 Here() { return Ant().owner.Position(); }
    static Body& ItsBody() { return *Ant().owner.Get<Body>(); }
    static bool Walking() { return Steering::The()->Walking(); }
    static bool Carrying() { return Ant().Carried(); }
    // The camera jumps along with the ant because Tap turns map places into screen points through
    // it. The tenth of a second afterwards gives doors and menus time to react to the new place.
    static void PutAt(Vec2 place) {
        Steering::The()->PutAt(place);
        FollowPlayer::JumpTo(place);
        Run(0.1);
    }
    // Uses the real door, which reacts to the ant being on its landmark, so the ant has to be in
    // the nest when this is called. The extra second lets the change of place settle before a test
    // moves the ant again.
    static void GoOutside() {
        PutAt(Landmark("outanthill"));
        RunUntil([] { return Puntos.account.whereisplayer == 1; }, 1);
        Run(1);
    }
    // No frame runs between press and lift, so this is a short tap and not a held finger. The 0.05
    // seconds at the end already count as walking time.
    static void Tap(Vec2 place) {
        Touches::Press(1, Camera::The()->ToScreen(place));
        Touches::Lift(1);
        Run(0.05);
    }
    static bool MenuOffers(const char* button) { return Stage::Find(button); }
    static bool Marked() { return Stage::Find("clicker"); }
};

TEST_F(PlayerTest, WalksToATapAndNoFurtherThanAWall) {
    Open();
    PutAt({0, -115.5});
    Tap({0, -113.5});
    EXPECT_TRUE(Marked());
    // The way is 2 units long and takes 0.5 seconds at speed 4. Tap has already run 0.05 of them,
    // which leaves about 0.45.
    EXPECT_NEAR(RunUntil([] { return Distance(Here(), {0, -113.5f}) < 0.01f; }, 1), 0.45, 0.05);
    Run(0.05);
    EXPECT_FALSE(Marked());

    // The ant can't get there, so it has to give up by itself, and the marker has to go although
    // the target was not reached.
    Tap({4, -112.5});  // soil
    Run(2);
    EXPECT_LT(Here().x, 2.1f);
    EXPECT_FALSE(Walking());
    EXPECT_FALSE(Marked());
}

TEST_F(PlayerTest, SlidesAlongWaterAndBark) {
    Open();
    GoOutside();
    // The least distance to be covered in three seconds is in `way`. A free ant would make 12
    // units at speed 4, so 9 and 8 allow for some loss by sliding but not for getting stuck.
    struct Case {
        const char* along;
        Vec2 from, direction;
        float way;
    };
    const Case cases[] = {{"the pond", {72, 88}, {0, 1}, 9}, {"the trunk", {25, 96}, {1, 1}, 8}};
    for (const Case& row : cases) {
        PutAt(row.from);
        // The finger stays 1.5 units ahead of wherever the ant is now, so the ant can't arrive and
        // stop.
        const auto ahead = [&](float tremble) {
            return Camera::The()->ToScreen(Here() + row.direction.Unit() * 1.5f + Vec2{tremble, 0});
        };
        Touches::Press(1, ahead(0));
        // The starting values lie outside what a step can be, so the first frame replaces both.
        float slowest = 1, fastest = 0, walked = 0;
        for (int frame = 0; frame < 3 * 60; ++frame) {
            const Vec2 before = Here();
            Touches::Move(1, ahead(frame % 2 ? 0.01f : 0));  // only a finger that moves leads the ant on
            Stage::RunFrame(1.0 / 60);
            const float step = Distance(before, Here());
            slowest = std::min(slowest, step);
            fastest = std::max(fastest, step);
            walked += step;
        }
        Touches::Lift(1);
        Run(0.1);
        // At speed 4 a frame of 1/60 second covers about 0.067 units. The upper bound thus catches
        // jumps, and the lower one catches an ant that halts even for a single frame.
        EXPECT_GT(slowest, 0.015f) << "along " << row.along;
        EXPECT_LT(fastest, 0.07f) << "along " << row.along;
        EXPECT_GT(walked, row.way) << "along " << row.along;
    }
}

TEST_F(PlayerTest, AnAntInWaterOrBarkIsPutOnDryGround) {
    Open();
    GoOutside();
    for (const Vec2 wet : {Vec2{76, 92}, Vec2{79, 98}, Vec2{30, 101}}) {
        PutAt(wet);
        // The position is compared exactly, since the ant is set onto one of these points and does
        // not walk towards it.
        const auto& points = Way("bouncingpoints");
        EXPECT_NE(std::find(points.begin(), points.end(), Here()), points.end()) << wet.x << " " << wet.y;
        EXPECT_FALSE(Walking());
    }
}

TEST_F(PlayerTest, ItsSpeedFollowsFromAllThatHelpsOrHinders) {
    Open();
    struct Case {
        const char* with;
        std::function<void()> given;
        float speed;
    };
    // The rows build on each other, so their order matters. A load leaves three quarters: 4
    // becomes 3. The shop gives half as much again, 4.5 with the load and 6 without it. The pet
    // adds a tenth, 6.6, and the flower half of that, 9.9.
    const Case cases[] = {
        {"nothing", [] {}, 4},
        {"a load", [] { Ant().PickUpObject(*Pool::TakeByTag("Seed")); }, 3},
        {"the resin shop", [] { Puntos.shops.rspspeedlv = 5; }, 4.5f},
        {"no load", [] { Ant().DropBt(); }, 6},
        {"a pet", [] { Puntos.garden.activepet = std::make_shared<Pet>(Pet{.level = 10, .stat2 = 2}); }, 6.6f},
        {"a flower", [] { Puntos.garden.fbonus2 = std::make_shared<Flower>(Flower{.type = 19, .percent = 50}); }, 9.9f},
    };
    for (const Case& row : cases) {
        row.given();
        EXPECT_FLOAT_EQ(Ant().GetSpeed(4), row.speed) << "with " << row.with;
    }
}

TEST_F(PlayerTest, WalksToAndSelectsWhatItShould) {
    // Tags that the ant both walks to and selects. The shorter lists below hold those it only
    // walks to and those it does neither with.
    const char* both[] = {"Pickable",     "Leaves",      "SeedSource",  "DeadBeetle",   "DeadSpider",     "DeadMantis",
                          "DeadScorpion", "Seed",        "Resine",      "Water",        "DeadBombardier", "Fungus",
                          "FoodGroup",    "LeafGroup",   "SeedGroup",   "ResineSource", "WaterSource",    "HoneyGroup",
                          "DeadRBeetle",  "DeadXBeetle", "DeadChaufer", "DeadPink",     "DeadTrilo",      "DeadCyanide",
                          "DeadOrchid",   "DeadFlowerm", "DeadEmp",     "DeadJunc",     "DeadDragon",     "DeadPennant",
                          "DeadSkimmer",  "InsectGroup", "ResineGroup", "WaterGroup",   "DeadGhost",      "DeadJewel",
                          "DeadSkull",    "DeadFlang",   "DeadLugu",    "DeadFestive",  "DeadManticore",  "DeadHornet",
                          "DeadEmerald",  "DeadAntler",  "DeadButter",  "DeadXmoth",    "DeadCbutter",    "DeadCent",
                          "Pumpkin",      "Fruit",       "Cane",        "Cake",         "Acake",          "Easter",
                          "Pine",         "EaEgg",       "Acorn"};
    for (const char* tag : both) EXPECT_TRUE(Selection::Walks(tag) && Selection::Selects(tag)) << tag;
    for (const char* tag : {"TerrainToWalk", "Chambers", "LeafPiece", "BlackWorker", "Insect"})
        EXPECT_TRUE(Selection::Walks(tag) && !Selection::Selects(tag)) << tag;
    // Tags are matched whole and with their case: "Dead" alone is no carcass, and "leaves" is not
    // "Leaves".
    for (const char* tag : {"", "Spider", "Dead", "leaves", "ChamberWall"})
        EXPECT_FALSE(Selection::Walks(tag) || Selection::Selects(tag)) << tag;
}

TEST_F(PlayerTest, WalkingAwayEndsAGatheringThatTookNothing) {
    Open();
    GoOutside();
    PutAt({32, 42});
    ASSERT_TRUE(MenuOffers("gather"));
    Ant().GatherBt();
    Run(1);
    // One second is too short to take a piece, so walking away now has to leave the source at its
    // full 300.
    EXPECT_EQ(Ant().Doing(), MovePlayer::Errand::Gathering);
    Tap({32, 43});
    Run(3);
    EXPECT_EQ(Ant().Doing(), MovePlayer::Errand::None);
    EXPECT_EQ(SourceAt("leaf1").currentammount, 300);

    Ant().GatherBt();
    // This time the ant stays, and 2.2 seconds are enough for exactly one piece.
    Run(2.2);
    EXPECT_TRUE(Carrying());
    EXPECT_EQ(SourceAt("leaf1").currentammount, 299);
}

TEST_F(PlayerTest, WhatLiesOnAHeapIsPickedUpBeforeTheHeap) {
    Puntos.stock.fungusammount = 20;
    Open({{Chamber::Food, 1}});
    Object& rock = *Stage::Find("Rock");
    PutAt(Stage::Find("foodgroup")->Position());
    ASSERT_TRUE(MenuOffers("pickup"));
    // Picking the rock up and dropping it again brings it to where the ant stands, on the heap.
    // The button then has two things to choose from.
    Ant().PickUpObject(rock);
    Ant().DropBt();
    Run(0.1);
    Ant().PickUpBt();
    Run(0.5);
    EXPECT_EQ(Ant().Carried(), &rock);
    // An unchanged stock proves that nothing was taken from the heap as well.
    EXPECT_EQ(Puntos.stock.fungusammount, 20);
}

// Workers may gather here while the menu is open.
TEST_F(PlayerTest, TheMenuTellsWhatIsLeft) {
    Open();
    GoOutside();
    PutAt({32, 42});
    // Takes a unit behind the menu's back, as a worker would. The menu is already open and has to
    // follow from 300 to 299.
    SourceAt("leaf1").GetResource();
    Run(0.1);
    EXPECT_EQ(TouchMenu::The()->owner.Need<Label>("menu/about/amount").Text(), "299");
}

TEST_F(PlayerTest, AJoystickLeadsAndATapOnlyMovesIt) {
    Puntos.settings.joystickmode = true;
    Open();
    PutAt({0, -115.5});
    const auto& stick = Stage::Find("joystick")->Need<Joystick>("");
    // The stick's place is in canvas units and the finger's in screen pixels, so it is converted
    // before the two are compared.
    const auto place = [&] { return Canvas::ToScreen(stick.Place().middle); };
    const Vec2 finger = Camera::The()->ToScreen({0, -114});
    Tap({0, -114});
    EXPECT_EQ(Here(), Vec2(0, -115.5f));
    EXPECT_LT(Distance(place(), finger), 1);

    Touches::Press(1, finger);
    Run(0.05);
    // The finger goes down first and then moves 300 pixels, since the stick is steered by the
    // distance from where it was pressed. One second at speed 4 takes the ant from -115.5 to about
    // -111.5.
    Touches::Move(1, finger + Vec2{0, 300});
    Run(1);
    EXPECT_NEAR(Here().y, -111.5f, 0.3f);
    Touches::Lift(1);
    Run(0.1);
    const Vec2 stopped = Here();
    Run(0.5);
    EXPECT_EQ(Here(), stopped);

    // Once locked, the stick has to stay at the earlier finger position although the next tap is
    // elsewhere.
    Stage::Find("joystick")->Need<Button>("joy").Press();
    Tap({1, -111});
    EXPECT_LT(Distance(place(), finger), 1) << "it is locked";
    // The position is stored as a share of the screen's width, here 1280 pixels, and not in
    // pixels.
    EXPECT_NEAR(Settings::Decimal("joyposx"), finger.x / 1280, 0.001);
    Settings::Delete("joylocked");
}

TEST_F(PlayerTest, EveryDoorLeadsToItsOtherSideAndBack) {
    Open();
    struct Case {
        const char* door;
        int place;
        const char* marker;
        Vec2 landed;
    };
    // The rows form a round trip from the nest to the meadow, up the tree, down again and home.
    // Each starts in the place where the one before ended, so they can't be reordered. The marker
    // of each row is itself a door, and `landed` is the distance kept from it, so that the ant is
    // not led straight back.
    constexpr Case cases[] = {{"outanthill", 1, "inanthill", {0, 1.5f}},
                              {"climbtree", 4, "downtree", {0, 6.5f}},
                              {"downtree", 1, "climbtree", {0, -6.5f}},
                              {"inanthill", 0, "outanthill", {0, -3}}};
    for (const Case& row : cases) {
        PutAt(Landmark(row.door));
        Run(1);
        EXPECT_EQ(Puntos.account.whereisplayer, row.place) << row.door;
        EXPECT_EQ(Here(), Landmark(row.marker) + row.landed) << row.door;
        EXPECT_EQ(Ant().Where(), static_cast<Place>(row.place));
    }
}

TEST_F(PlayerTest, TheMusicOfAPlaceDoesNotFollowToTheNextScene) {
    for (const char* tune : {"music/hive", "music/dungeon"}) {
        Open();
        Run(0.1);
        // The tune is started by hand, so the ant need not visit the place it belongs to.
        Music::Play(tune);
        Stage::OpenScene("Logo");
        Run(0.1);
        EXPECT_EQ(Music::Playing(), "music/meadow") << tune;
    }
    Music::Stop();
}

TEST_F(PlayerTest, EveryRoomThatIsDugCanBeEntered) {
    // The levels are set before Open, so that the scene is built with the rooms already dug.
    for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = 1;
    Open();
    // Each point has to be reached within about two seconds, which is 8 units at speed 4. Longer
    // legs need a point in between.
    const auto walk = [](std::initializer_list<Vec2> way) {
        for (const Vec2 place : way) {
            Tap(place);
            Run(2);
            EXPECT_LT(Distance(Here(), place), 0.01f) << place.x << " " << place.y;
        }
    };
    // Five floors, from -105.5 down to -145.5, each with a room to the left and one to the right
    // of the shaft.
    for (float y = -105.5f; y > -150; y -= 10) {
        PutAt({0, y});
        walk({{-4.5f, y}, {-8, y}, {-4.5f, y}, {0, y}, {4.5f, y}, {8, y}});
    }
    PutAt({8.4f, -105.5f});  // the short way from the fungus past the queen to the nursery
    walk({{8.4f, -109}, {8.4f, -113}, {8, -118}, {8.4f, -122}, {8.4f, -125}});
}

TEST_F(PlayerTest, NobodyPassesTheNestsExitBesideTheDoor) {
    Open();
    for (const float x : {-1.6f, 1.6f}) {
        PutAt({x, -98});
        Tap({x, -94});
        RunUntil([] { return Puntos.account.whereisplayer == 1; }, 2);
        // Brings the ant back into the nest. Otherwise whereisplayer would still be 1 and the
        // second side would count as passed at once.
        PutAt(Landmark("inanthill"));
        Run(0.5);
    }
}

TEST_F(PlayerTest, TheCaveTakesNoLoadAndOpensOnce) {
    Open();
    GoOutside();
    DayNight::The()->ActivatePath();
    PutAt({88, 83});
    Ant().PickUpBt();
    Run(0.1);
    EXPECT_TRUE(Ant().CarryingRock());
    PutAt(Stage::Find("secretdoor")->Position());
    // The secret door takes the load away, and with it the loss of speed, so the ant is back at 4.
    EXPECT_FALSE(Carrying());
    EXPECT_EQ(ItsBody().speed, 4);
    EXPECT_EQ(Puntos.account.whereisplayer, 0);

    PutAt({-140, 33});
    // The panel may appear before its button can be used, so both are awaited. Looking for the
    // panel first keeps the second half from following a null pointer.
    RunUntil([] { return Stage::Find("shrinepanel") && Stage::Find("shrinepanel")->Need("ok").Active(); }, 6);
    Stage::Find("shrinepanel")->Need<Button>("ok").Press();
    RunUntil([] { return Puntos.account.whereisplayer == 1; }, 2);
    EXPECT_EQ(Here(), Landmark("outcavepos"));
    EXPECT_TRUE(Stage::Find("pondbarrier"));
    // Leaving the cave closes it for good: the barrier stands and the door is gone.
    EXPECT_FALSE(Stage::Find("secretdoor") || Stage::Find("cave"));
}

TEST_F(PlayerTest, LeavingTheMapInTheHiveKeepsTheZoom) {
    Open();
    Camera::The()->size = 6;
    Run(0.1);
    Ant().Enter(Place::Hive);
    Run(0.1);
    // The hive has a zoom of its own. Saving while the ant is there must keep the 6 chosen before
    // it went in.
    FollowPlayer::SavePrefZoom();
    EXPECT_FLOAT_EQ(Settings::Decimal("zoomnum"), 6);
    Settings::Delete("zoomnum");
}

// The maze has thin walls, so the ant moves by physics there, in finer steps.
TEST_F(PlayerTest, InTheHiveWallsHoldItAtAnySpeed) {
    Open();
    Stage::FindAlsoInactive("hiveobj")->SetActive(true);
    Ant().Enter(Place::Hive);
    // The flower makes the ant faster, which lengthens the way covered in one physics step and
    // makes a thin wall easier to skip.
    Puntos.garden.fbonus1 = std::make_shared<Flower>(
        Flower{.type = static_cast<int>(FlowerBonus::PlayerSpeed), .duration = 9999, .percent = 100});
    PutAt({154, 193});
    const auto hold = [](Vec2 place) {
        Touches::Press(1, Camera::The()->ToScreen(place));
        Run(1);
        Touches::Lift(1);
        Run(1);
    };
    // The finger points 4 units up, beyond the wall, and the ant has to stop near 194.3. The
    // second hold tests the wall on the other side in the same way.
    hold({154, 197});
    EXPECT_FLOAT_EQ(Clock::physicsStep, 0.01f);
    EXPECT_NEAR(Here().y, 194.3f, 0.4f);
    hold({154, 189});
    EXPECT_NEAR(Here().y, 191.3f, 0.4f);

    // The finer step is a global setting, so it has to return to 0.02 even when the ant does not
    // leave through a door.
    Stage::OpenScene("LoadingScene");  // however the player leaves the map
    Run(0.1);
    EXPECT_FLOAT_EQ(Clock::physicsStep, 0.02f);
    EXPECT_FALSE(Puntos.map.beemode);
}

}  // namespace
