/*
 * Checks the frog in the pond: whom it aims at, how its tongue flies out and comes back, and how
 * it is beaten. Its state is read from outside, through the alarm above it and the distance of its
 * tongue from the pond. The first group of tests runs on a plain home map; the second is signed
 * in, because beating the frog involves the server and has to survive loading the game again. Ants
 * are put in place and held there, while the player's ant is moved through Steering.
 */
#include "homemap/day_night.h"
#include "homemap/move_player.h"
#include "platform/stage/pool.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/interface/signed_in_fixture.h"
#include "units/fighter.h"
#include "units/rebirth.h"
#include "units/steering.h"

namespace {

// The first must be exactly where the tongue rests, for its distance from there is compared with
// 0. The bay is 9 units away.
constexpr Vec2 pond{76, 96}, inTheBay{76, 87};

Object& Part(const char* path) { return Stage::FindAlsoInactive("Frog")->Need(path); }
bool Aims() { return Part("chatbubble").InScene(); }
float TongueOut() { return Distance(Part("tongue").Position(), pond); }

Fighter& Stand(Vec2 place) {
    Object* ant = Pool::TakeByTag("BlackWorker");
    ant->SetPosition(place);
    ant->SetActive(true);
    for (Component* component : ant->Components()) {
        if (dynamic_cast<Mind*>(component)) component->SetSwitchedOn(false);
    }
    return *Fighter::Of(*ant);
}

class FrogTest : public HomeMapTest {
protected:
    void SetUp() override {
        HomeMapTest::SetUp();
        Open({{Chamber::Water, 1}});
    }
};

TEST_F(FrogTest, TheTongueFliesToWhereItsPreyStood) {
    Fighter& prey = Stand(pond - Vec2{0, 11});
    EXPECT_LE(RunUntil(Aims, 1.1), 1.1);
    // Both come after the frog has aimed, so neither can be its target although they are nearer.
    // One stands on the tongue's way to the prey, 5 of its 11 units out, the other beside it.
    Fighter& across = Stand(pond - Vec2{0, 5});
    Fighter& aside = Stand(pond - Vec2{5, 0});
    EXPECT_NEAR(RunUntil([] { return TongueOut() > 0; }, 4), 3, 0.05);
    RunUntil([&] { return prey.dead; }, 1);
    EXPECT_TRUE(across.dead);
    EXPECT_FALSE(aside.dead);
    EXPECT_NEAR(RunUntil([] { return TongueOut() == 0; }, 3), 2.2, 0.1);
    EXPECT_LT(Distance(prey.owner.Position(), pond), 1) << "pulled in";
    aside.owner.SetActive(false);

    // This prey vanishes just as the tongue starts. The tongue must still fly more than 9 of the
    // 11 units to the empty spot and come home.
    Fighter& saved = Stand(pond - Vec2{0, 11});
    RunUntil([] { return TongueOut() > 0; }, 9);
    saved.owner.SetActive(false);
    RunUntil([] { return TongueOut() > 9; }, 1);
    EXPECT_LE(RunUntil([] { return TongueOut() == 0; }, 3), 3);
}

TEST_F(FrogTest, ADrinkingAntIsOutOfItsReach) {
    BlackWorker& worker = AddWorker({76, 79}, Water);
    RunUntil([&] { return Carried(worker); }, 20);
    EXPECT_FALSE(Aims());
    EXPECT_FALSE(worker.owner.Get<Fighter>()->dead);
}

TEST_F(FrogTest, ATamerOneLooksAtThePlayerOnly) {
    Puntos.map.frogpond = 1;
    Stand(inTheBay);
    // An untamed frog aims within 1.1 s, so 3 s without an alarm mean that it ignores the worker.
    Run(3);
    EXPECT_FALSE(Aims());
    Steering::The()->PutAt(inTheBay);
    EXPECT_LE(RunUntil(Aims, 1.1), 1.1);
}

// The player closes the message of the ant's death while the tongue still has hold of the ant.
TEST_F(FrogTest, AnAntThatIsBornAgainIsFree) {
    MovePlayer& player = *MovePlayer::The();
    player.Enter(Place::Outside);
    Steering::The()->PutAt(inTheBay);
    // A result below the limit shows that the ant really died and the time didn't just run out.
    ASSERT_LT(RunUntil([&] { return player.Dead(); }, 6), 6);
    player.owner.Get<Rebirth>()->Reborn();
    // If the tongue still held the ant after its rebirth, it would drag it from here towards the
    // pond.
    const Vec2 egg = player.owner.Position();
    Run(3);
    EXPECT_EQ(TongueOut(), 0);
    EXPECT_LT(Distance(player.owner.Position(), egg), 1);
}

class RockForTheFrogTest : public SignedInTest {
protected:
    // Saves everything and goes through the loading scene, so what a test checks afterwards has
    // survived a save and a load.
    void Arrive() {
        SaveData::SaveAll(true);
        Stage::OpenScene("LoadingScene");
        Run(0.1);
        ASSERT_TRUE(Until([] { return Stage::Scene() == "Scene01" && !Sees("loadingpanel"); }));
    }
    /// The player's ant brings it the rock, and the tongue has hold of it.
    void BringRock() {
        MovePlayer& player = *MovePlayer::The();
        player.Enter(Place::Outside);
        Steering::The()->PutAt(inTheBay);
        Object& rock = *Stage::Find("Rock");
        rock.SetPosition(inTheBay);
        player.PickUpObject(rock);
        ASSERT_TRUE(Until(Aims, 1.1));
        // Aiming takes 3 s, so the tongue has been flying for about 0.6 s and is more than 7 of
        // the 9 units out, but the ant still lives. Only in this moment can letting go of the rock
        // make a difference.
        Run(3.6);
        ASSERT_GT(TongueOut(), 7);
        ASSERT_FALSE(player.Dead());
    }
    static bool FrogThere() { return Stage::Find("Frog"); }
    static void Dawn() { Stage::FindAlsoInactive("rglow")->SetActive(true); }
    static bool PathOpen() { return Stage::Find("pathcave") && !Stage::Find("pondbarrier"); }
};

TEST_F(RockForTheFrogTest, LettingGoOfTheRockBeatsTheFrog) {
    Puntos.chambers[Chamber::Water].level = 1;
    Outbox::Save(Writer::ChamberLevels);
    DayNight::The()->FirstFrogSpawn();
    BringRock();
    // Without letting go the ant is lost, and the frog stays.
    Run(3);
    EXPECT_TRUE(MovePlayer::The()->Dead()) << "it held on";
    EXPECT_TRUE(FrogThere());
    EXPECT_EQ(Puntos.map.frogpond, 2);

    Arrive();
    ASSERT_TRUE(FrogThere());
    // The frog swallows the rock while offline. It must stay until the server can be told, and
    // then go without a second rock.
    Services::SetOffline(true);
    BringRock();
    MovePlayer::The()->DropBt();
    Run(7);
    EXPECT_TRUE(FrogThere()) << "the server couldn't be told";
    Services::SetOffline(false);
    Run(1);
    Dawn();
    ASSERT_TRUE(Until([] { return !FrogThere(); }, 20)) << "it still has the rock in its stomach";
    EXPECT_EQ(Saved("Frog/Active"), Data(0));
    EXPECT_FALSE(Stage::Find("Rock"));

    EXPECT_TRUE(PathOpen()) << "it was dawn when the frog felt the rock";

    Arrive();
    EXPECT_FALSE(FrogThere());
}

TEST_F(RockForTheFrogTest, TheLogBeatsItTooButShowsNoPath) {
    DayNight::The()->FirstFrogSpawn();
    // Dawn comes first, so a closed path at the end is due to the log and not to the hour.
    Dawn();
    Stand(Stage::Find("FrogLog")->Position());
    ASSERT_TRUE(Until([] { return !FrogThere(); }, 12));
    EXPECT_EQ(Puntos.map.frogpond, 0);
    EXPECT_FALSE(Stage::Find("FrogLog"));
    EXPECT_FALSE(PathOpen());
}

}  // namespace
