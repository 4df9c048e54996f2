#include "interface/daily_bonus.h"

#include "platform/stage/object.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class DailyBonusTest : public SignedInTest {
protected:
    static void Offer(int day) {
        Puntos.bonusday = day;
        Interface::Find("dailybonus")->Get<DailyBonus>()->Started();
        Frame();
    }
    static std::string Amount(const std::string& label) { return Reads(("dailybonus/dailypanel/" + label).c_str()); }
};

TEST_F(DailyBonusTest, GrowsWithTheDaysAndTheWorkers) {
    struct Row {
        int day, workers, partsChamber;
        const char *harvest, *parts, *precious;
    };
    for (const Row& row :
         {Row{1, 0, 1, "5", "0", "0"}, Row{3, 12, 1, "18", "5", "0"}, Row{3, 150, 0, "225", "0", "0"},
          Row{6, 150, 1, "450", "0", "0"}, Row{7, 200, 1, "525", "50", "10"}, Row{7, 90, 0, "315", "0", "10"}}) {
        Puntos.antworkerpop = row.workers;
        Puntos.insectchamberlv = row.partsChamber;
        Offer(row.day);
        EXPECT_EQ(Amount("foodamm"), row.harvest);
        EXPECT_EQ(Amount("seedamm"), row.harvest);
        EXPECT_EQ(Amount("insectamm"), row.parts);
        EXPECT_EQ(Amount("pheroamm"), row.precious);
        EXPECT_EQ(Amount("gemamm"), row.precious);
        EXPECT_EQ(Sees("dailypanel/day6/check"), row.day == 7);
        EXPECT_TRUE(Sees(("dailypanel/day" + std::to_string(row.day) + "/today").c_str()));
    }
}

TEST_F(DailyBonusTest, IsPaidOnceAndNeverTakesAnything) {
    Puntos.antworkerpop = 90;
    Puntos.foodchamberlv = 4;
    Puntos.fungusammount = 290;
    Puntos.leafchamberlv = 2;
    Puntos.leafammount = 107;  // more than fits, from a better time
    Puntos.gems = Puntos.pheroammount = 0;
    Offer(7);
    Services::SetOffline(true);
    Press("claimbt");
    ASSERT_TRUE(Until([] { return Sees("dailypanel/close"); }, 5)) << "nobody has to wait for a line";
    EXPECT_EQ(Puntos.fungusammount, 290);

    Services::SetOffline(false);
    ASSERT_TRUE(Until([] { return Interface::PressPath("claimbt").obstacle.empty(); }, 5));
    Button& claim = *Interface::Find("claimbt")->Get<Button>();
    Until([&] {
        claim.Press();
        claim.Press();
        return !Sees("dailybonus/dailypanel");
    });
    EXPECT_EQ(Puntos.fungusammount, 300);
    EXPECT_EQ(Puntos.leafammount, 107);
    EXPECT_EQ(Puntos.gems, 10);
    EXPECT_EQ(Puntos.pheroammount, 10);
    EXPECT_EQ(Saved("Premium/BD"), 7);
    EXPECT_EQ(Puntos.bonusday, 0);
}

}  // namespace
