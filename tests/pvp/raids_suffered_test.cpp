/*
 * Checks how reports of raids on the player's colony become losses, a new rating and a short tale
 * of the newest raids. A test writes reports into the player's PendAttacks node, has them read,
 * settles them, and compares the stocks, the rating, the saved tree and the tale. The colony is
 * the global Puntos, so a test first sets the values its sums start from.
 */
#include "pvp/defence/raids_suffered.h"

#include "../persistence/colony_fixture.h"
#include "persistence/raid_record.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/leagues.h"
#include "state/raid.h"
#include "state/stocks.h"

namespace {

class RaidsSufferedTest : public ColonyTest {
protected:
    void SetUp() override {
        ColonyTest::SetUp();
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.account.nettime = ServerTime::Milliseconds();
    }
    static Data Reports() {
        Run(0.1);
        return Services::Look("bdp", "PVP/" + Puntos.account.fbid + "/PendAttacks");
    }
    // All reports carry TimeStamp 5 and the same leaves, seeds and insect parts, so only the
    // number, used as key and in the nickname, tells which is newer.
    static void Suffer(int number, int destroyed, int rating, int fungus) {
        Data report =
            *Data::FromJson(R"({"Enemy":"Eve","TimeStamp":5,"ResLost":{"Leaves":2,"Seeds":3,"InsectParts":4}})");
        report.Put("Enemy", "Eve" + std::to_string(number));
        report.Put("Percentage", destroyed);
        report.Put("EloChanged", rating);
        report.Put("ResLost/Food", fungus);
        Services::Put("bdp", "PVP/" + Puntos.account.fbid + "/PendAttacks/" + std::to_string(number), report);
    }
    static RaidsSuffered Settle() {
        EXPECT_TRUE(Wait(RaidRecord::ReadRaids()));
        return RaidsSuffered::Settle();
    }
    static std::string Told(const RaidsSuffered& suffered) {
        std::string told;
        for (const auto& [raid, earned] : suffered.newest) told += raid.nick + (earned ? "+ " : " ");
        return told;
    }
};

}  // namespace

TEST_F(RaidsSufferedTest, ManyRaidsAreSettledOnceAndTheNewestThreeAreTold) {
    for (int i = 0; i < 27; ++i) Suffer(i, 20, 5, 10);
    Services::Put("bdp", "PVP/" + Puntos.account.fbid + "/Rating", 1350);
    Puntos.leagues.elorating = 1300;
    Puntos.stock.fungusammount = Puntos.stock.leafammount = Puntos.stock.seedammount = Puntos.stock.insectammount =
        1000;
    // 25 of the 27 reports are charged: 1000 - 25 * 10 = 750 fungus, 1000 - 25 * 2 = 950 leaves.
    // The rating is taken from the Rating node; adding up the reports would give 1300 + 25 * 5 =
    // 1425.
    EXPECT_EQ(Told(Settle()), "Eve24+ Eve23+ Eve22+ ");
    const auto expectSettled = [] {
        EXPECT_EQ(Puntos.stock.fungusammount, 750);
        EXPECT_EQ(Puntos.stock.leafammount, 950);
        EXPECT_EQ(Puntos.stock.seedammount, 925);
        EXPECT_EQ(Puntos.stock.insectammount, 900);
        EXPECT_EQ(Puntos.stock.pheroammount, 3);
        EXPECT_EQ(Puntos.leagues.elorating, 1350);
        EXPECT_FALSE(Reports().Exists());
        EXPECT_EQ(Tree().At("pInfo/Rating"), Data(1350));
        EXPECT_EQ(Tree().At("Resources/Fungus"), Data(750));
    };
    expectSettled();
    EXPECT_EQ(Told(Settle()), "") << "at the next start";
    expectSettled();
}

// The reports ask for 5 + 5 + 80 + 80 = 170 of 100 fungus, and the stock stops at 0. With
// defpherolimit at 2, pheroammount rises by just 1.
TEST_F(RaidsSufferedTest, ChangesAddUpAndStocksEndAtNothing) {
    Puntos.leagues.elorating = 720;
    Puntos.stock.fungusammount = 100;
    Puntos.raid.defpherolimit = 2;
    Suffer(0, 30, 0, 5);
    Suffer(1, 40, 0, 5);
    Suffer(2, 75, -15, 80);
    Suffer(3, 50, -12, 80);
    EXPECT_EQ(Told(Settle()), "Eve3 Eve2 Eve1+ ");
    EXPECT_EQ(Puntos.stock.fungusammount, 0);
    EXPECT_EQ(Puntos.stock.pheroammount, 1);
    EXPECT_EQ(Tree().At("pInfo/Rating"), Data(700)) << "it would be 693, but 700 is the lowest";
}

TEST_F(RaidsSufferedTest, ImpossibleReportsCostNothing) {
    Services::Put("bdp", "PVP/" + Puntos.account.fbid + "/Rating", 1010);
    Puntos.stock.fungusammount = 5000;
    Suffer(0, 20, 10, 10);
    // Fungus of 1501 here and a rating change of 41 in the next report are beyond belief: both are
    // left out of the tale and the stocks, but removed with the rest.
    Suffer(1, 60, -8, 1501);
    Suffer(2, 20, 41, 0);
    EXPECT_EQ(Told(Settle()), "Eve0+ ");
    EXPECT_EQ(Puntos.stock.fungusammount, 4990);
    EXPECT_EQ(Puntos.leagues.elorating, 1010);
    EXPECT_FALSE(Reports().Exists());
}
