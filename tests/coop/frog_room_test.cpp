#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_shield.h"
#include "coop/rooms/coop3_manager.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/garden.h"
#include "tests/coop/frog_fixture.h"
#include "units/bonuses.h"

TEST_F(FrogRoomTest, TheShieldLosesWhatEachPlayersTotalHasGrownBy) {
    Begin(true);
    const auto shield = [] { return Puntos.coop.frogshieldhp; };
    Frog().shield->GettingShot(10);
    Put("/King/sh/ben888", "50_890_50");
    Soon([&] { return shield() == 500; });
    EXPECT_TRUE(Room("/King/sh/" + Puntos.account.fbid).Text().starts_with("50_"));
    Put("/King/sh/ben888", "50_889_50");
    Put("/King/sh/ben888", "50_888_100");
    Soon([&] { return shield() < 480; });
    EXPECT_GE(shield(), 450);
    Soon([&] { return Room("/King/shnolead").Text().starts_with("4"); });
    const int before = shield();
    Run(2.05);
    EXPECT_EQ(shield(), before + 24);
}

TEST_F(FrogRoomTest, AShieldWeakensBalls) {
    Begin(true);
    Pet pet;
    pet.level = 7;
    pet.stat1 = static_cast<int>(PetStat::RoomDamage);
    const struct {
        int shield;
        bool pet, boosted;
        int costs;
    } cases[] = {{600, false, false, 1},
                 {300, false, false, 40},
                 {0, false, false, 80},
                 {0, true, false, 86},
                 {0, true, true, 91}};
    for (const auto& row : cases) {
        Puntos.coop.frogshieldhp = row.shield;
        Puntos.garden.activepet = row.pet ? std::make_shared<Pet>(pet) : nullptr;
        Puntos.coop.boostaphid = row.boosted;
        const int before = Frog().health->Own();
        CoopCannon::Of(1).Fire(6);
        Run(1);
        EXPECT_EQ(Frog().health->Own() - before, row.costs) << row.shield << row.pet << row.boosted;
    }
}

/// Even without hit points, the frog lives until it has set the players all its tasks. Then the first blow kills it.
TEST_F(FrogRoomTest, ItLivesUntilItHasAskedForEverything) {
    Begin(true);
    Puntos.coop.frogmecha2canfail = 8;
    Frog().GettingHit(1);
    Run(5);
    Frog().GettingHit(Puntos.coop.froghpfinal);
    const struct {
        double at;
        const char* move;
    } course[] = {{10.7, "51"}, {29.2, "52"}, {66.3, "53"}, {84.8, "54"}};
    double now = 5;
    for (const auto& [at, move] : course) {
        Run(at - now);
        now = at;
        Soon([&] { return Move() == move; });
    }
    EXPECT_EQ(Frog().owner.Position(), Vec2(5, -24));
    const int dealt = Frog().health->Own();
    Frog().GettingHit(5);
    EXPECT_EQ(Frog().health->Own(), dealt);
    RoomLink::The()->SendPlayerM3poison(22);
    Put("/Dyn/ben888/M3poison", 33);
    Run(25);
    EXPECT_FALSE(Frog().health->Dead());
    Run(5);
    Puntos.coop.lives = -1;  // the leader is out
    Coop3Manager::The()->SendLives();
    Put("/King/hp/ben888", 7);
    Soon([] { return Frog().health->Dead(); });
    Put("/Dyn/ben888/lives", -1);  // too late to fail
    Run(3.1);
    EXPECT_EQ(Stage::Find("resulttx")->Get<Label>()->Text(), "The frog has been defeated!");
}

TEST_F(FrogRoomTest, APlayerWhoMissedItsMoveFindsItInTheSecondArena) {
    Begin(false);
    EXPECT_EQ(Frog().owner.Position(), Vec2(24, 21.4f));
    Put("/King/shnolead", "345_700");
    Put("/King/atk", "3_90_700");
    Soon([] { return Frog().owner.Position() == Vec2(5, -24); });
    EXPECT_EQ(Puntos.coop.frogshieldhp, 345);
    EXPECT_FALSE(Stage::Find("doornext"));
    EXPECT_TRUE(Stage::Find("doornext2"));
    Put("/King/atk", "54_nonsense_690");
    Run(0.3);
    EXPECT_FALSE(Frog().Doing(FrogAct::Smoke));
}

TEST_F(FrogRoomTest, ACannonStaysTakenUntilItsPlayerLeaves) {
    Begin(true);
    Soon([] { return Coop3Manager::The()->Find("ben888") != nullptr; });
    Put("/Dyn/ben888/Cannon", "3_1");
    Soon([] { return Coop3Manager::The()->IsTaken(3); });
    Put("/Dyn/ben888/Pos", "20_20_0");
    Run(0.2);
    EXPECT_FALSE(Coop3Manager::The()->IsTaken(1));
    Go("ben888");
    Soon([] { return !Coop3Manager::The()->IsTaken(3); });
}
