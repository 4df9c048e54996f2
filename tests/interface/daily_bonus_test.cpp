#include "interface/daily_bonus.h"

#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/events.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class DailyBonusTest : public SignedInTest {
protected:
    static void Offer(int day) {
        Puntos.events.bonusday = day;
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
        Puntos.colony.antworkerpop = row.workers;
        Puntos.chambers[Chamber::Parts].level = row.partsChamber;
        Puntos.chambers[Chamber::Food].level = Puntos.chambers[Chamber::Seed].level = 1;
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
    Puntos.colony.antworkerpop = 90;
    Puntos.chambers[Chamber::Food].level = 4;
    Puntos.stock.fungusammount = 290;
    Puntos.chambers[Chamber::Leaf].level = 2;
    Puntos.stock.leafammount = 107;  // more than the chamber holds
    Puntos.stock.gems = Puntos.stock.pheroammount = 0;
    Offer(7);
    Services::SetOffline(true);
    Press("claimbt");
    ASSERT_TRUE(Until([] { return Sees("dailypanel/close"); }, 5)) << "while offline the player can close it";
    EXPECT_EQ(Puntos.stock.fungusammount, 290);

    Services::SetOffline(false);
    const auto asks = [] {
        if (Interface::PressPath("claimbt").obstacle.empty()) Press("claimbt");
        return Sees("claimquestion");
    };
    ASSERT_TRUE(Until(asks, 9));
    EXPECT_EQ(Reads("claimquestion/text"), "Warning: Excess resources will be lost");
    EXPECT_EQ(Interface::Find("claimquestion/picture")->Get<Image>()->picture, &Pictures::Get("icon/leaf"))
        << "most of these are lost";
    Press("claimquestion/cancel");
    EXPECT_EQ(Reads("dailypanel/note"), "Your rewards will still be here when you come back.");
    EXPECT_EQ(Puntos.stock.fungusammount, 290);
    ASSERT_TRUE(Until(asks, 9));
    Button& confirm = *Interface::Find("claimquestion/confirm")->Get<Button>();
    Until([&] {
        confirm.Press();
        confirm.Press();
        return !Sees("dailybonus/dailypanel");
    });
    EXPECT_EQ(Puntos.stock.fungusammount, 300);
    EXPECT_EQ(Puntos.stock.leafammount, 107);
    EXPECT_EQ(Puntos.stock.gems, 10);
    EXPECT_EQ(Puntos.stock.pheroammount, 10);
    EXPECT_EQ(Saved("Premium/BD"), 7);
    EXPECT_EQ(Puntos.events.bonusday, 0);
}

}  // namespace
