#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_boss_color.h"
#include "coop/fighters/frog/frog_fly.h"
#include "coop/fighters/frog/smoke_balls.h"
#include "coop/fighters/gunner.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/widgets/button.h"
#include "state/account.h"
#include "state/coop.h"
#include "tests/coop/frog_fixture.h"
#include "units/steering.h"

namespace {

class FrogMechanicsTest : public FrogRoomTest {
protected:
    void TearDown() override {
        Services::SetOffline(false);
        Services::SetLag(0);
        Online::StopWatching();
        Puntos.coop.frogmecha2canfail = CoopState().frogmecha2canfail;
        FrogRoomTest::TearDown();
    }
    static Object& Ant() { return Steering::The()->owner; }
    static void PutAnt(Vec2 place) { Steering::The()->PutAt(place); }
    static void PutAnt(const char* thing) { PutAnt(Stage::Find(thing)->Position()); }
    static bool Dead() { return Ant().Get<Fighter>()->dead; }
    static std::string Own(const char* key) { return Room("/Dyn/" + Puntos.account.fbid + "/" + key).Json(); }
    static void Ben(const char* key, Data value) { Put(std::string("/Dyn/ben888/") + key, std::move(value)); }
    static std::string Chat() { return Room("/chat").Text(); }
    static void StopTwoBalls() {
        Frog().EnterSecondArena();
        Frog().Attack(FrogAct::Smoke, "11231-23111-11123-31121");
        Pass(10);
        PutAnt(Lerp(SmokeLauncher::Of(1).owner.Position(), Frog().owner.Position(), 0.3f));
        Pass(9);
        EXPECT_TRUE(Dead());
    }
};

}  // namespace

TEST(FrogChecksTest, EachHasToStopABallOfVenomOfHisOwn) {
    const struct {
        int balls[3];
        int lives;  // of the last one
        bool passes;
    } cases[] = {{{12, 23, 32}, 0, true}, {{12, 23, 12}, 0, false}, {{12, 23, 31}, 0, false},
                 {{12, 23, 0}, 0, false}, {{12, 23, 0}, -1, true},  {{12, 0, 32}, -1, false}};
    for (const auto& [balls, lives, passes] : cases) {
        std::vector<FrogHunter> all(3);
        for (size_t i = 0; i < all.size(); ++i) all[i].result = balls[i];
        all.back().lives = lives;
        EXPECT_EQ(FrogChecks::CheckIfMecha3IsSuccess(all), passes) << balls[1] << " " << balls[2] << " " << lives;
    }
}

TEST_F(FrogMechanicsTest, ALeafBearsOneAnt) {
    Begin(true);
    Soon([] { return Coop3Manager::The()->Find("ben888") != nullptr; });
    Frog().Attack(FrogAct::Leaves, "0");
    Run(4);
    PutAnt("Leaf3");
    Soon([] { return Own("M1leaf") == "3"; });
    Ben("M1leaf", 5);
    Run(6);
    EXPECT_FALSE(Dead());
    Frog().Attack(FrogAct::Leaves, "0");
    Run(4);
    Ben("M1leaf", 3);
    Run(4.5);
    EXPECT_FALSE(Dead());
    Run(1);
    EXPECT_TRUE(Dead());
}

/// When a game that was offline hears of the flood, the flood is already over for all others. But a move isn't late
/// just because the clocks differ, as they do after the leader's game has stalled for a while.
TEST_F(FrogMechanicsTest, OnlyAPlayerWhoWasOfflineHearsOfTheFloodLate) {
    constexpr int away = 12;
    Begin(false);
    Online::Watch();
    const auto floodNow = [] { Put("/King/atk", "51_0_" + std::to_string(FightCourse::The()->SecondsLeft() + away)); };
    floodNow();
    Soon([] { return Frog().Doing(FrogAct::Leaves); });
    Run(8);
    EXPECT_TRUE(Frog().Doing(FrogAct::Leaves));
    EXPECT_FALSE(Dead());
    Run(12);
    Services::SetOffline(true);
    Run(6);
    floodNow();
    Run(12);
    Services::SetOffline(false);
    Soon([] { return Frog().Doing(FrogAct::Leaves); });
    Run(2.5);
    EXPECT_FALSE(Frog().Doing(FrogAct::Leaves));
    EXPECT_FALSE(Dead());
}

TEST_F(FrogMechanicsTest, APlayerWhoWasOfflineFollowsTheFrog) {
    Begin(false);
    Services::SetOffline(true);
    Put("/King/hp/ben888", 500);
    Put("/King/shnolead", "345_885");
    Put("/King/atk", "53_0_" + std::to_string(FightCourse::The()->SecondsLeft() - 2));
    Run(20);
    EXPECT_EQ(Frog().owner.Position(), Vec2(24, 21.4f));
    Services::SetOffline(false);
    Soon([] { return Frog().owner.Position() == Vec2(5, -24); });
    EXPECT_EQ(Frog().health->Full() - Frog().health->Left(), 500);
    EXPECT_GE(Puntos.coop.frogshieldhp, 345);
    EXPECT_TRUE(Stage::Find("doornext2"));
}

TEST_F(FrogMechanicsTest, SmallFrogsWantFliesOfTheirShade) {
    Begin(true);
    Puntos.coop.frogmecha2canfail = 6;
    Soon([] { return Coop3Manager::The()->Find("ben888") != nullptr; });
    PutAnt({24, 29});
    Ben("M2color", "8_1");  // reported before they are there, as after the connection broke
    Soon([] { return !FrogBossColor::Of(8).owner.Active(); });
    Frog().Attack(FrogAct::Flies, "0");
    Run(3.1);
    EXPECT_FALSE(Stage::Find("Colorfrog8"));
    auto& fly = *Stage::Find("fly")->Get<FrogFly>();
    EXPECT_NEAR(Distance(fly.owner.Position(), Ant().Position()), 5, 0.5);
    EXPECT_EQ(Stage::CountTag("Flier"), 1);
    // Small frogs with an even number are dark first.
    const int right = fly.dark ? 2 : 1, wrong = fly.dark ? 1 : 2;
    fly.owner.SetPosition(FrogBossColor::Of(right).owner.Position());
    Soon([&] { return Own("M2color") == '"' + std::to_string(right) + "_1\""; });
    Ben("M2color", std::to_string(wrong) + "_0");
    Soon([] { return Stage::CountTag("Flier") == 0; });
    Ben("M2color", "5_1");
    Soon([] { return !FrogBossColor::Of(5).owner.Active(); });
    EXPECT_FALSE(FrogBossColor::Of(right).owner.Active());
    EXPECT_TRUE(FrogBossColor::Of(wrong).owner.Active());
    Run(18);
    EXPECT_FALSE(Chat().starts_with("zx81cpm2-5"));

    // While offline, the leader has seen nobody else's fly.
    Puntos.coop.frogmecha2canfail = 2;
    Online::Watch();
    Frog().Attack(FrogAct::Flies, "0");
    Run(1);
    Services::SetOffline(true);
    Run(20);
    Services::SetOffline(false);
    Run(5);
    EXPECT_FALSE(Chat().starts_with("zx81cpm2-5"));
}

TEST_F(FrogMechanicsTest, SmallFrogsWithoutAFlyEndTheRun) {
    Begin(true);
    Puntos.coop.frogmecha2canfail = 7;
    PutAnt({24, 29});
    Frog().Attack(FrogAct::Flies, "0");
    Run(22);
    Soon([] { return Chat().starts_with("zx81cpm2-5"); });
}

TEST_F(FrogMechanicsTest, EightBallsOfVenomWantEightAnts) {
    Begin(true);
    SharedRoom::The()->lobbylimit = 8;
    const std::string friends[] = {"cleo11", "dora22", "emil33", "fred44", "gina55", "hugo66"};
    for (const std::string& each : friends) Come(each, true);
    Soon([] { return RoomMates::The()->Players() == 8; });
    Run(2.1);
    Frog().EnterSecondArena();
    Frog().Attack(FrogAct::Smoke, "11231-23111-11123-31121");
    const int venom[][3] = {{22, 43}, {23}, {12}, {13, 32, 42}, {33}};
    const Vec2 launcher = SmokeLauncher::Of(2).owner.Position(), frog = Frog().owner.Position();
    PutAnt(Lerp(launcher, frog, 0.3f));
    const std::map<int, std::string> others{{43, "cleo11"}, {23, "dora22"}, {12, "emil33"},
                                            {13, "fred44"}, {32, "gina55"}, {42, "hugo66"}};
    Run(15.1);
    for (const auto& volley : venom) {
        for (const int ball : volley) {
            if (!ball) continue;
            EXPECT_EQ(SmokeLauncher::Of(ball / 10).Ball(), ball);
            if (others.contains(ball)) Put("/Dyn/" + others.at(ball) + "/M3poison", ball);
        }
        Run(2.2);
        PutAnt({30, -14});
    }
    EXPECT_EQ(Own("M3poison"), "22");
    EXPECT_FALSE(Dead());
    Pass(2);
    Ben("M3poison", 33);  // his connection is slow
    Run(4);
    EXPECT_FALSE(Chat().starts_with("zx81cpm2-6"));
    EXPECT_EQ(Frog().Reached(), FrogBoss::Progress::Mortal);

    // One player stops a ball too late, and all others stop the same one.
    Frog().Attack(FrogAct::Smoke, "11231-23111-11123-31121");
    Run(17.3);
    Ben("M3poison", 22);
    Run(0.2);
    EXPECT_EQ(SmokeLauncher::Of(2).Ball(), 23);
    for (const std::string& each : friends) Put("/Dyn/" + each + "/M3poison", 23);
    Run(11);
    Soon([] { return Chat().starts_with("zx81cpm2-6"); });
}

TEST_F(FrogMechanicsTest, ASecondBallIsTooMuchForAll) {
    Begin(true);
    StopTwoBalls();
    Soon([] { return Chat().starts_with("zx81cpm2-6"); });
}

TEST_F(FrogMechanicsTest, ASecondBallIsTooMuchForAllAlsoIfTheLeadersConnectionIsSlow) {
    Services::FollowGameClock(1'700'000'000'000);
    Begin(true);
    Online::Watch();
    Services::SetLag(3);
    Pass(20);
    EXPECT_FALSE(Online::IsOffline());
    StopTwoBalls();
    Soon([] { return Chat().starts_with("zx81cpm2-6"); });
}

/// A game that is offline can't know whether a friend has stopped the second ball before.
TEST_F(FrogMechanicsTest, ASecondBallWhileOfflineFailsNobody) {
    Begin(true);
    Online::Watch();
    Services::SetOffline(true);
    StopTwoBalls();
    Services::SetOffline(false);
    Run(12);
    EXPECT_FALSE(Chat().starts_with("zx81cpm2-6"));
}

TEST_F(FrogMechanicsTest, ACannonIsAimedByAnArrow) {
    Begin(true);
    Soon([] { return Coop3Manager::The()->Find("ben888") != nullptr; });
    Ben("Cannon", "2_1");
    Soon([] { return Coop3Manager::The()->IsTaken(2); });
    PutAnt("Cannon2");
    Run(0.1);
    EXPECT_EQ(Own("Cannon"), "\"1_0\"");
    PutAnt("Cannon1");
    Soon([] { return Own("Cannon") == "\"1_1\""; });
    const auto& button = *Stage::Find("cannonbt")->Get<Button>();
    const auto* gunner = Ant().Get<Gunner>();
    const auto shoot = [&](float from, float to) {
        RunUntil([&] { return button.pressable && gunner->Arrow() > from && gunner->Arrow() < to; }, 5);
        Stage::Find("cannonbt")->Get<Button>()->Press();
        return Stage::Find("chargetx")->Get<Label>()->Text();
    };
    EXPECT_EQ(shoot(-3.5f, 3.5f), "Perfect!");
    CoopCannon::Of(1).FireOthers();  // a friend has reached it at the same moment, and fires
    Soon([] { return Own("Pos").find("_10_") != std::string::npos; });
    const std::string first = Own("Pos");
    EXPECT_EQ(shoot(7.6f, 15), "Nice!");
    Soon([&] { return Own("Pos") != first; });
    Run(1);
    EXPECT_EQ(Frog().health->Own(), 2);  // through the whole shield
    RoomLink::The()->HideShowCannons(false);
    Soon([] { return Own("Cannon") == "\"1_0\""; });
    RoomLink::The()->HideShowCannons(true);
    Soon([] { return Own("Cannon") == "\"1_1\""; });
    Ant().Get<Fighter>()->Die();
    Soon([] { return Own("Cannon") == "\"1_0\""; });
    EXPECT_FALSE(Stage::Find("chargeobj"));
}
