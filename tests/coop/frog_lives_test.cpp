#include "coop/fighters/move_other.h"
#include "coop/framework/onlooker.h"
#include "coop/framework/room_results.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/picture/camera.h"
#include "platform/widgets/button.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/raid.h"
#include "state/stocks.h"
#include "tests/coop/frog_fixture.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

class FrogLivesTest : public FrogRoomTest {
protected:
    void SetUp() override {
        FrogRoomTest::SetUp();
        Puntos.coop.froglives = 2;
        Puntos.coop.frogtestmode = Puntos.coop.frogpractice = false;
        Puntos.raid.pherobdaily = 20;
        Puntos.stock.resineammount = 3000;
        Puntos.stock.insectammount = 300;
    }
    static bool Shown(const char* name) { return Stage::Find(name) != nullptr; }
    static bool DoorOpen() { return Shown("doornext") && !Shown("blockdoor"); }
    static std::string Reads(std::string_view label) { return Stage::Find(label)->Get<Label>()->Text(); }
    static Fighter& Ant() { return *Steering::The()->owner.Get<Fighter>(); }
    static void Die() {
        Soon([] { return !Ant().dead && Ant().How() == Fighter::State::Ground; });
        Ant().Die();
        Soon([] { return Ant().dead; });
    }
    static std::string OwnLives() { return RoomMates::The()->OwnRow()->Need<Label>("lives/amount").Text(); }
    static const std::string& Ending() { return Stage::FindAlsoInactive("resulttx")->Get<Label>()->Text(); }
};

}  // namespace

TEST_F(FrogLivesTest, TheFightNeedsEightPlayers) {
    Puntos.account.nettime = 3'900'000'000'000;
    OpenRoom(3);
    Soon(AmIn);
    const char* friends[] = {"ben888", "cid777", "dan666", "eve555", "fay444", "gus333"};
    for (const char* one : friends) Come(one, true);
    Stage::Find("rdybt")->Get<Button>()->Press();
    Soon([] { return RoomMates::The()->Players() == 7 && FightCourse::The()->WaitedFor() == 0; });
    EXPECT_FALSE(DoorOpen());
    Come("hal222", true);
    Soon(DoorOpen);
    Soon([] { return Room("/Open").Whole() == 0; });
    Go("hal222");
    Soon([] { return Reads("playerstx") == "Players: 7/8"; });
    EXPECT_FALSE(DoorOpen());
    Soon([] { return Room("/Open").Whole() == 1; });

    Come("hal222", true);
    Soon(DoorOpen);
    for (int i = 0; i < 2; ++i) RoomLink::The()->EnterTerKingNew();
    Soon([] { return FightCourse::The()->Fights(); });
    EXPECT_EQ(Reads("timeleft"), "Time left: 15:00");
    EXPECT_EQ(Puntos.stock.resineammount, 500);
    EXPECT_EQ(Puntos.stock.insectammount, 50);
    EXPECT_EQ(Puntos.raid.pherobdaily, 17);
}

TEST_F(FrogLivesTest, ADeadPlayerWatchesUntilGemsReviveTheAnt) {
    Puntos.stock.gems = 100;
    Begin(false);
    for (const char* left : {"1", "0"}) {
        Die();
        EXPECT_EQ(OwnLives(), left);
        EXPECT_FALSE(Shown("cambt"));
    }
    Die();
    Run(5);
    EXPECT_TRUE(Ant().dead);
    EXPECT_EQ(OwnLives(), "-");
    Soon([] { return Room("/Dyn/" + Puntos.account.fbid + "/lives").Whole() == -1; });

    const Object& ben = RoomMates::The()->Find("ben888")->ant->owner;
    Stage::Find("cambt")->Get<Button>()->Press();
    Run(1);
    EXPECT_LT(Distance(Camera::The()->owner.Position(), ben.Position()), 0.1f);
    Go("ben888");
    Soon([] { return !Onlooker::The()->Follows(); });

    Come("eve555");  // or nobody would be left to fight on
    Soon([] { return Shown("revivebt"); });
    Stage::Find("revivebt")->Get<Button>()->Press();
    Object& question = *Stage::FindAlsoInactive("revivepanel");
    EXPECT_EQ(question.Need<Label>("text").Text(), "Revive for 75 gems?");
    question.Need<Button>("confirm").Press();
    Soon([] { return !Ant().dead; });
    EXPECT_EQ(Puntos.stock.gems, 25);
    EXPECT_EQ(OwnLives(), "0");
    EXPECT_FALSE(Shown("revivebt"));
    Run(2);
    EXPECT_LT(Distance(Camera::The()->owner.Position(), Ant().owner.Position()), 2);
}

TEST_F(FrogLivesTest, PracticeOffersNoRevival) {
    Puntos.stock.gems = 100;
    Puntos.coop.frogpractice = true;
    Puntos.coop.froglives = 0;
    OpenRoom(3);
    Soon(AmIn);
    EXPECT_TRUE(Reads("practicetx").ends_with("No resource requirement, no rewards"));
    FightCourse::The()->Begin();
    Ant().Die();
    Run(3);
    EXPECT_TRUE(Shown("cambt"));
    EXPECT_FALSE(Shown("revivebt"));
    Puntos.coop.frogpractice = false;
}

TEST_F(FrogLivesTest, TheRunEndsWhenTheLastAntDies) {
    Puntos.coop.froglives = 0;
    Begin(true);
    Put("/Dyn/ben888/lives", -1);
    Soon([] { return Coop3Manager::The()->Find("ben888")->lives == -1; });
    EXPECT_FALSE(RoomResults::The()->Shown());
    Die();
    Soon([] { return RoomResults::The()->Shown(); });
    EXPECT_EQ(Ending(), "You have failed the Co-op");
    EXPECT_EQ(Room("/chat").Text(), "zx81cpm2-5");
}

TEST_F(FrogLivesTest, ARevivalOfWhichTheLeaderHearsLateSavesTheRun) {
    Services::FollowGameClock(1'700'000'000'000);
    Puntos.coop.froglives = 0;
    for (const bool outage : {false, true}) {
        SCOPED_TRACE(outage ? "the leader is offline for a while" : "the friend's connection is slow");
        Put("", {});
        Begin(true);
        Put("/Dyn/ben888/lives", -1);
        Soon([] { return Coop3Manager::The()->Find("ben888")->lives == -1; });
        Services::SetOffline(outage);
        Die();
        Pass(outage ? 10 : 3.5);
        Put("/Dyn/ben888/lives", 0);
        Services::SetOffline(false);
        Soon([] { return Coop3Manager::The()->Find("ben888")->lives == 0; });
        Pass(5);
        EXPECT_FALSE(RoomResults::The()->Shown());
    }
}

TEST_F(FrogLivesTest, TheRunEndsWhenTheLastLivingPlayerLeaves) {
    Puntos.coop.froglives = 0;
    Begin(true);
    Die();
    EXPECT_FALSE(RoomResults::The()->Shown());
    Go("ben888");
    Soon([] { return RoomResults::The()->Shown(); });
    EXPECT_EQ(Ending(), "You have failed the Co-op");
}

TEST_F(FrogLivesTest, AllSeeTheSmokeBeforeTheyReadOfIt) {
    Begin(false);
    Put("/chat", "zx81cpm2-6");
    Soon([] { return RoomResults::The()->Shown(); });
    EXPECT_FALSE(Shown("resultpanel"));
    Run(3.1);
    EXPECT_TRUE(Shown("resultpanel"));
    EXPECT_EQ(Ending(), "You have failed the Co-op");
}
