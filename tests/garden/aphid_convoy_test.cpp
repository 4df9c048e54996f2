#include "garden/aphid_farm.h"
#include "interface/colony_menu.h"
#include "platform/services/server_time.h"
#include "platform/services/services.h"
#include "server/epoch.h"
#include "state/chambers.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/garden.h"
#include "texts/news.h"
#include "texts/shops.h"
#include "units/fighter.h"

namespace {

class AphidConvoyTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.chambers[Chamber::Honeydew].level = 1;
        ColonyMenu::The()->LoadMapChambersandBarriers();
        for (const char* tag : {"RedWorker", "RedSoldier"}) {
            for (Object* ant : Stage::WithTag(tag)) ant->SetActive(false);
        }
    }
    static void FellFireAnts() {
        for (Object* ant : Stage::WithTag("FireAnt")) ant->Get<Fighter>()->Die();
    }
    /// Puts the server's clock forward, since it hardly moves during a test.
    static void NextSecond() {
        ServerTime::Learn(ServerTime::Milliseconds() - from1900To1970 + 1000);
        Run(0.1);
    }
    static int Done(size_t quest) { return Puntos.quests.misiones[quest]->amm; }
    static void Conquer() {
        AphidFarmHandler::The()->FirstSpawn();
        Run(5.1);
        Press("window/ok");
        FellFireAnts();
        ASSERT_TRUE(Until([] { return Sees("window"); }, 4));
    }
};

TEST_F(AphidConvoyTest, TheFirstFarmIsConqueredAndAllItsAphidsComeHome) {
    AphidFarmHandler::The()->FirstSpawn();
    Run(5.1);
    EXPECT_EQ(Reads("window/text"), std::string(Lang::newaphidfarm));
    Press("window/ok");
    Run(8);
    const auto guards = Stage::WithTag("FireAnt");
    ASSERT_EQ(guards.size(), 6u);
    for (const Object* guard : guards) {
        EXPECT_EQ(guard->Get<Fighter>()->hitpoints, 15);
        EXPECT_LE(Distance(guard->Position(), Puntos.map.aphidfarmpos), 7.2f);
    }
    EXPECT_EQ(Saved("AphidFarm/FireAnts"), 6);

    FellFireAnts();
    ASSERT_TRUE(Until([] { return Sees("window"); }, 4));
    EXPECT_EQ(Reads("window/text"), std::string(Lang::aphidconquered));
    EXPECT_EQ(Puntos.statistics.aphidconquered, 1);
    EXPECT_EQ(Done(59), 1);
    EXPECT_EQ(Saved("AphidFarm/Active"), 0);
    NextSecond();
    EXPECT_EQ(Reads("countdowns/aphids/time").substr(0, 8), "05h 59m ");

    const int honeydew = Puntos.stock.honeyammount;
    Press("window/ok");
    Run(10.6);
    EXPECT_EQ(Stage::CountTag("AphidWorker"), 10);
    EXPECT_EQ(Reads("aphidnumber"), "10");
    EXPECT_EQ(Stage::CountTag("FireAnt"), 0);
    Run(0.6);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 1) << "10.9 s after the press";
    FellFireAnts();
    Run(6.5);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 0);
    Run(0.4);
    EXPECT_EQ(Stage::CountTag("FireAnt"), 1) << "and 6.9 s later the next one";
    EXPECT_TRUE(Until([] { return FellFireAnts(), !Sees("convoyicons"); }, 200));
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::convoydone));
    EXPECT_EQ(Puntos.stock.honeyammount, honeydew + 10);
    for (const size_t quest : {62, 66, 69}) EXPECT_EQ(Done(quest), 1) << quest;
    EXPECT_EQ(Saved("Resources/Honeydew"), honeydew + 10);
    EXPECT_TRUE(Until([] { return !Stage::CountTag("AphidWorker"); }, 40)) << "they walk out again";
}

TEST_F(AphidConvoyTest, UnprotectedItIsLostAndAnotherFarmCanBeBought) {
    Conquer();
    Press("window/ok");
    Run(5);
    Puntos.stock.gems = 400;
    Press("gembt");
    Press("goods/aphids");
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::aphidalreadynear));
    Press("gempanel/close");
    ASSERT_TRUE(Until([] { return Puntos.map.aphidworkers == 0; }, 100));
    EXPECT_LE(Puntos.map.aphidworkersarrived, 3);
    Puntos.map.aphidworkersarrived = 0;
    EXPECT_TRUE(Until([] { return Reads("toast/text") == "Units lost: 10"; }, 10)) << "it hasn't arrived";
    EXPECT_EQ(Done(66), 0);
    const int raiders = Stage::CountTag("FireAnt");
    EXPECT_GT(raiders, 1);

    Run(5);
    Press("gembt");
    Press("goods/aphids");
    Press("confirmpanel/confirm");
    ASSERT_TRUE(Until([] { return Puntos.map.aphidfarminmap == 1; }, 3));
    EXPECT_EQ(Puntos.stock.gems, 200);
    EXPECT_EQ(Stage::CountTag("FireAnt"), raiders + 7);
    EXPECT_TRUE(Stage::Find("farm")->Need("aphids").InScene());
    EXPECT_TRUE(Until([] { return NextSecond(), !Sees("countdowns/aphids"); }, 2));
    EXPECT_TRUE(Until([] { return Stage::CountTag("FireAnt") == 7; }, 60)) << "the raiders leave, the guards stay";
}

TEST_F(AphidConvoyTest, ItsCurtainHidesNoFightBelow) {
    Conquer();
    Puntos.dungeon.dungeon = true;
    Press("window/ok");
    Run(2);
    EXPECT_EQ(Puntos.map.aphidworkers, 10);
    EXPECT_FALSE(Sees("convoycurtain"));
    Puntos.dungeon.dungeon = false;
}

TEST_F(AphidConvoyTest, TheConquestWaitsWhileOffline) {
    AphidFarmHandler::The()->FirstSpawn();
    Run(0.1);
    Services::SetOffline(true);
    FellFireAnts();
    Run(12);
    EXPECT_EQ(Puntos.statistics.aphidconquered, 0);
    Services::SetOffline(false);
    EXPECT_TRUE(Until([] { return Puntos.statistics.aphidconquered == 1; }, 15));
    Run(5);
    EXPECT_EQ(Puntos.statistics.aphidconquered, 1);
}

TEST_F(AphidConvoyTest, WorkersStillOnTheirWayStartAgainAtTheFarmWhenTheMapIsLeft) {
    const auto comeBack = [] {
        SaveData::SaveAll(true);
        Stage::OpenScene("Scene01");
        Run(0.1);
        ASSERT_TRUE(Until([] { return !Sees("loadingpanel") && Sees("window"); }));
        EXPECT_EQ(Reads("window/text"), std::string(Lang::aphidconquered));
    };
    Conquer();
    const Vec2 farm = Puntos.map.aphidfarmpos;
    comeBack();
    Press("window/ok");
    Run(6);
    const auto walking = Stage::WithTag("AphidWorker");
    ASSERT_EQ(walking.size(), 10u);
    for (int i = 0; i < 3; ++i) walking[static_cast<size_t>(i)]->Get<Fighter>()->Die();
    EXPECT_EQ(Saved("AphidFarm/Convoy"), 7);
    comeBack();
    EXPECT_EQ(Stage::Find("farm")->Position(), farm);
    Press("window/ok");
    Run(6);
    EXPECT_EQ(Stage::CountTag("AphidWorker"), 7);
    EXPECT_EQ(Puntos.statistics.aphidconquered, 1);
    EXPECT_EQ(Done(59), 1);

    // The convoy is over when its last worker is gone, even if the player doesn't see the end.
    for (const Object* worker : Stage::WithTag("AphidWorker")) worker->Get<Fighter>()->Die();
    EXPECT_EQ(Saved("AphidFarm/Convoy"), 0);
}

TEST_F(AphidConvoyTest, GuardsWhoFellStayFallen) {
    AphidFarmHandler::The()->FirstSpawn();
    Run(0.1);
    for (int i = 0; i < 4; ++i) Stage::FirstWithTag("FireAnt")->Get<Fighter>()->Die();
    EXPECT_EQ(Saved("AphidFarm/FireAnts"), 2);
}

}  // namespace
