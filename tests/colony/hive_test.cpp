/*
 * Plays through the bee disguise and the hive: who gets in, how long the costume lasts, what
 * touching the wax costs, whom the bees sting, and what becomes of the treasures. A test opens the
 * map, puts the disguise on, and moves the player's ant with PutAt, which also gives the map a
 * moment to react. Stage::Find sees the hive's own objects only while the ant is inside, so a test
 * enters before it looks for treasures there.
 */
#include <gmock/gmock.h>

#include "colony/hive_item.h"
#include "colony/queen_bee.h"
#include "homemap/follow_player.h"
#include "homemap/player_disguise.h"
#include "interface/alerts.h"
#include "interface/timers.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "tests/creatures/hunt_fixture.h"
#include "texts/map.h"
#include "units/landmarks.h"

namespace {

/// The player's ant goes where the test puts it.
class HiveTest : public HuntTest {
protected:
    static constexpr Vec2 besideQueen{161.2f, 156}, wayOut{154, 156.5f}, byTheDoor{165, 193.5f};

    static MovePlayer& Ant() { return *MovePlayer::The(); }
    static bool Dead() { return Ant().Dead(); }
    static ::Place Where() { return Ant().Where(); }
    static Object& Item(const char* name) { return *Stage::FindAlsoInactive(name); }
    // Enter is called only if the new position lies in another place, so a move within the hive is
    // no new entry. The short run at the end lets doors act, and the ant may then be elsewhere
    // than it was put: at the hive's exit it ends up in the tree.
    static void PutAt(Vec2 place) {
        Ant().owner.SetPosition(place);
        if (Where() != PlaceAt(place)) Ant().Enter(PlaceAt(place));
        FollowPlayer::JumpTo(place);
        Run(0.1);
    }
    // Waits 0.7 s because the costume is not on at once. A test that looks at the moment before
    // has to start the timer itself.
    static void Disguise() {
        Timers::The()->StartBeeTimer();
        Run(0.7);
    }
    static void Take(const char* name) { Ant().PickUpObject(Item(name)); }
    static std::string TimeLeft() { return Stage::Find("disguise")->Need<Label>("time").Text(); }
    // Turns the label into seconds, so "8:09" gives 8 * 60 + 9 = 489. Needs a running disguise, as
    // there is no label without one.
    static int Seconds() {
        int minutes = 0, seconds = 0;
        EXPECT_EQ(std::sscanf(TimeLeft().c_str(), "%d:%d", &minutes, &seconds), 2);
        return minutes * 60 + seconds;
    }
    // Goes by where a bee is, since bees that fly about outside carry the same tag.
    static int Guards() {
        const auto bees = Stage::WithTag("Bee");
        return static_cast<int>(
            std::ranges::count_if(bees, [](const Object* bee) { return PlaceAt(bee->Position()) == ::Place::Hive; }));
    }
};

TEST_F(HiveTest, OnlyABeeIsLetIn) {
    Open();
    const Vec2 door = Landmark("beehiveentrance");
    // Bees near the door would sting an ant that has no disguise yet.
    for (Object* bee : Stage::WithTag("Bee")) bee->SetActive(false);
    PutAt(door);
    EXPECT_EQ(Where(), ::Place::Tree);
    EXPECT_FALSE(Stage::Find("hiveobj"));

    Disguise();
    EXPECT_EQ(Where(), ::Place::Hive);
    EXPECT_TRUE(Puntos.map.beemode);
    EXPECT_EQ(Puntos.account.whereisplayer, 4);
    Run(1);
    EXPECT_EQ(Where(), ::Place::Hive) << "it does not walk out again by itself";

    // Of the two things taken to the exit, the geranium stays behind in the hive, while the comb
    // further down leaves with the ant.
    Take("Geranium");
    PutAt(Landmark("beehiveexit"));
    EXPECT_EQ(Where(), ::Place::Tree);
    EXPECT_FALSE(Ant().Carried());
    EXPECT_EQ(PlaceAt(Item("Geranium").Position()), ::Place::Hive);
    EXPECT_FALSE(Puntos.map.beemode || Stage::Find("hiveobj"));

    PutAt(byTheDoor);
    Take("CombItem");
    PutAt(Landmark("beehiveexit"));
    EXPECT_TRUE(Ant().CarryingComb());
}

TEST_F(HiveTest, TheDisguiseLastsAsLongAsItsLevelAndTheGardenSay) {
    Open();
    Puntos.shops.rsbeelv = 5;
    Puntos.garden.fbonus1 = std::make_shared<Flower>(Flower{.type = 17});
    Timers::The()->StartBeeTimer();
    Run(0.1);
    EXPECT_EQ(TimeLeft(), "8:09");
    EXPECT_FALSE(Stage::Find("costume")) << "it takes a moment to put it on";
    Run(0.7);
    EXPECT_TRUE(Stage::Find("costume"));
    // After this run 0.1 + 0.7 + 488 = 488.8 s have passed, and after the next one 490.8 s. The
    // disguise has to end between the two, as the 8:09 shown at the start promises.
    Run(488);
    EXPECT_TRUE(PlayerDisguise::On());
    EXPECT_FALSE(PlayerDisguise::MayBeBought());
    Run(2);
    EXPECT_FALSE(PlayerDisguise::On() || Stage::Find("costume") || Stage::Find("disguise"));
    EXPECT_TRUE(PlayerDisguise::MayBeBought());
}

TEST_F(HiveTest, TouchingTheWaxCostsTenSecondsAtMostOnceASecond) {
    Open();
    Disguise();
    PutAt(byTheDoor);
    // Press and lift come without a frame between them, which makes a tap. The ant then has the
    // given time to walk, whether or not it arrives.
    const auto walk = [](Vec2 to, double seconds) {
        Touches::Press(1, Camera::The()->ToScreen(to));
        Touches::Lift(1);
        Run(seconds);
    };
    const Vec2 free = byTheDoor - Vec2{0, 0.5f}, wall = byTheDoor - Vec2{0, 4};
    const int before = Seconds();
    walk(wall, 0.7);
    // Ten seconds for the wax and about one for the time that passes; the label shows whole
    // seconds only, hence the tolerance.
    EXPECT_NEAR(Seconds(), before - 11, 1);
    walk(free, 0.15);
    walk(wall, 0.2);
    EXPECT_NEAR(Seconds(), before - 11, 1) << "the second time within a second";
    Run(1);
    walk(free, 0.5);
    walk(wall, 0.7);
    // Two touches cost 20 s, and the walks and the wait add 0.7 + 0.15 + 0.2 + 1 + 0.5 + 0.7 =
    // 3.25 s.
    EXPECT_NEAR(Seconds(), before - 23, 2);
}

TEST_F(HiveTest, ATapIsMarkedAndAnErrandIsKept) {
    Open();
    Disguise();
    PutAt({158.6f, 155});
    const Vec2 besideComb{161.1f, 155};
    Touches::Press(1, Camera::The()->ToScreen(besideComb));
    Touches::Lift(1);
    Run(0.1);
    ASSERT_TRUE(Stage::Find("clicker"));
    EXPECT_LT(Distance(Stage::Find("clicker")->Position(), besideComb), 0.1f);
    Run(1);
    EXPECT_FALSE(Stage::Find("clicker"));
    // The wish to pick something up has to outlast the empty frame that follows, or the jaws would
    // still be empty at the end.
    Ant().PickUpBt();
    Stage::RunFrame(0);  // on a fast screen some frames have no physics
    Run(0.5);
    EXPECT_EQ(Ant().Carried(), &Item("CombItem"));
}

TEST_F(HiveTest, AnAntThatWalksAwayWithATreasureIsStung) {
    Open();
    Disguise();
    PutAt(besideQueen);
    EXPECT_FALSE(Stage::Find("queenbee")->Need("chatbubble").Active());
    Take("CombItem");
    Run(2.1);
    EXPECT_TRUE(Stage::Find("queenbee")->Need("chatbubble").Active());
    EXPECT_EQ(Guards(), 0) << "as long as it stays";

    PutAt(wayOut);
    RunUntil([] { return Guards() == 4; }, 2.1);
    RunUntil(Dead, 2);
    // The message comes some time after the death. The nest, the lost disguise and the vanished
    // guards are looked at only once it is closed.
    Run(3.2);
    EXPECT_EQ(Stage::Find("window")->Need<Label>("text").Text(), std::string(Lang::killedbybee));
    Alerts::The()->CloseWin();
    Run(0.1);
    EXPECT_FALSE(PlayerDisguise::On() || Puntos.map.beemode);
    EXPECT_EQ(Guards(), 0);
    EXPECT_EQ(Where(), ::Place::Nest);
}

TEST_F(HiveTest, TheQueenBeeSparesAntsThatReturnATreasureOrBringAGeranium) {
    Open();
    for (const bool asleep : {false, true}) {
        Disguise();
        PutAt(besideQueen);
        // In this second pass the flower lies beside the queen bee and the ant carries the dew
        // off; in the first it drops the dew before it leaves.
        if (asleep) Item("Geranium").SetPosition(Landmark("queenbee") + Vec2{0, 2});
        Run(2.1);
        Take("DewItem");
        if (!asleep) Ant().DropBt();
        PutAt(wayOut);
        // Longer than the 2.1 s and 2 s in which the guards come and kill in the test before, so
        // an attack would show.
        Run(4.2);
        EXPECT_EQ(Guards(), 0);
        EXPECT_FALSE(Dead());
    }
    // Once the disguise is lost, the flower doesn't help.
    Timers::The()->LoseBeeTime(1000);
    Run(0.1);
    EXPECT_EQ(Guards(), 4);
    EXPECT_FALSE(PlayerDisguise::MayBeBought()) << "not in here";
    RunUntil(Dead, 3);
}

TEST_F(HiveTest, EachDisguiseFindsAllTreasuresInTheirPlaces) {
    Open();
    Disguise();
    PutAt(besideQueen);
    const Vec2 comb = Item("CombItem").Position(), dew = Item("DewItem").Position();
    Take("DewItem");
    Ant().DropBt();
    Item("DewItem").Get<HiveItem>()->Take();
    Open();  // the same disguise goes on
    PutAt(besideQueen);
    EXPECT_FALSE(Stage::Find("DewItem")) << "nobody has it twice";
    Take("CombItem");
    PutAt(Landmark("beehiveexit"));
    ASSERT_TRUE(Ant().CarryingComb());
    Disguise();
    EXPECT_FALSE(Ant().Carried());
    PutAt(besideQueen);
    EXPECT_EQ(Item("CombItem").Position(), comb);
    EXPECT_EQ(Item("DewItem").Position(), dew);
    EXPECT_TRUE(Stage::Find("CombItem") && Stage::Find("DewItem"));
}

TEST_F(HiveTest, ATreasureThatWasCarriedOutStaysThere) {
    Open();
    Disguise();
    PutAt(besideQueen);
    // Noted before the ant takes the treasure, whose position changes once it is carried.
    const Vec2 inHive = Item("ResiItem").Position();
    const auto treasures = [] {
        std::vector<Vec2> places;
        for (const Object* item : Stage::WithTag("Pickable")) {
            if (item->Name() == "ResiItem") places.push_back(item->Position());
        }
        return places;
    };
    Take("ResiItem");
    const Vec2 meadow = Landmark("inanthill") + Vec2{0, 5};
    PutAt(meadow);
    Ant().DropBt();
    const Vec2 dropped = Item("ResiItem").Position();
    for (int disguise = 0; disguise < 2; ++disguise) {
        // Uses up the running disguise, so that each round begins a new one and the hive gets its
        // treasure back.
        Timers::The()->LoseBeeTime(1000);
        Run(0.1);
        Disguise();
        EXPECT_EQ(treasures(), std::vector{dropped});
        PutAt(besideQueen);
        EXPECT_THAT(treasures(), testing::UnorderedElementsAre(dropped, inHive)) << "and the hive has another";
        PutAt(meadow);
    }
    // The dropped treasure is told by its position, as the one in the hive has the same name.
    for (const Object* item : Stage::WithTag("Pickable")) {
        if (item->Position() == dropped) item->Get<HiveItem>()->Take();
    }
    Open();  // the same disguise goes on
    PutAt(besideQueen);
    EXPECT_EQ(treasures(), std::vector{inHive});
}

TEST_F(HiveTest, BeesOutsideStingAntsAndNoBees) {
    Open();
    const Vec2 branch = Landmark("beehiveentrance") + Vec2{2, 3};
    Disguise();
    PutAt(branch);
    Run(12);  // bees only see ants that the TagFinder has listed, which it does every 8 seconds
    EXPECT_FALSE(Dead());
    Fighter& soldier = Stand("BlackSoldier", branch + Vec2{1, 0});
    Fighter& worker = Stand("BlackWorker", branch + Vec2{0, 1});
    // The soldier's death proves that bees hunt at this branch, so the player beside it is spared
    // for the disguise and not for want of bees.
    RunUntil([&] { return soldier.dead; }, 12);
    Run(5);
    EXPECT_FALSE(worker.dead || Dead());
    worker.owner.SetActive(false);  // it would keep them busy
    Timers::The()->LoseBeeTime(1000);
    RunUntil(Dead, 12);
}

}  // namespace
