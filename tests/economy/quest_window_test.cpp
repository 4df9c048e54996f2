#include "economy/quest_window.h"

#include "economy/deeds.h"
#include "economy/quests.h"
#include "interface/alerts.h"
#include "platform/widgets/list.h"
#include "state/chambers.h"
#include "state/quests.h"
#include "state/settings.h"
#include "state/stocks.h"
#include "state/story_quests.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/shops.h"
#include "texts/shortages.h"

namespace {

class QuestWindowTest : public SignedInTest {
protected:
    static Quest& Story(size_t number) { return *Puntos.quests.misiones[number]; }
    static void Hurry(const char* path) {
        Button& button = *Interface::Find(path)->Get<Button>();
        button.Press();
        button.Press();
        Run(1);
        if (!Sees("claimquestion")) return;
        Press("claimquestion/confirm");  // what doesn't fit may be lost
        Run(1);
    }
};

TEST_F(QuestWindowTest, AQuestPaysOnceAndGoesToTheEnd) {
    constexpr int breedWorkers = 5;  // pays 10 fungus
    Puntos.chambers[Chamber::Food].level = 0;
    Puntos.stock.gems = 0;
    for (const auto& quest : Puntos.quests.misiones) quest->status = 0;
    Press("questbt");
    EXPECT_FALSE(Interface::Find("storypanel/quests/0/ClaimBT")->Get<Button>()->pressable);
    EXPECT_FALSE(Sees("storytab/exclam"));
    for (int i = 0; i < 10; ++i) Quests::UpdateQuest(breedWorkers);
    Frame();
    EXPECT_EQ(Reads("storypanel/quests/0/questtext"), Quests::TextOf(breedWorkers));
    EXPECT_EQ(Reads("storypanel/quests/0/progresstext"), "10/10");
    EXPECT_TRUE(Sees("storytab/exclam"));

    Press("storypanel/quests/0/ClaimBT");
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::cantstore));
    Run(1);
    EXPECT_EQ(Story(breedWorkers).status, 1);

    Puntos.chambers[Chamber::Food].level = 1;
    Puntos.stock.fungusammount = 20;
    Hurry("storypanel/quests/0/ClaimBT");
    EXPECT_EQ(Puntos.stock.fungusammount, 30);
    EXPECT_EQ(Saved("QuestsNew/5"), "2-10");
    EXPECT_EQ(Reads("storypanel/quests/0/ClaimBT/text"), std::string(Lang::completed));
    Press("questpanel/close");
    Press("questbt");
    EXPECT_EQ(Reads("storypanel/quests/0/questtext"), Quests::TextOf(0));
}

TEST_F(QuestWindowTest, TwoRewardsClaimedAtOnceMayNotBothFit) {
    for (const auto& quest : Puntos.quests.misiones) quest->status = 0;
    Story(8).status = Story(12).status = 1;  // pay 15 and 30 fungus
    Puntos.chambers[Chamber::Food].level = 1;
    Puntos.stock.fungusammount = 10;
    Press("questbt");
    for (const char* claim : {"storypanel/quests/0/ClaimBT", "storypanel/quests/1/ClaimBT"}) {
        Interface::Find(claim)->Get<Button>()->Press();
    }
    ASSERT_TRUE(Until([] { return Sees("claimquestion"); }, 3));
    EXPECT_EQ(Story(8).status + Story(12).status, 3) << "the second is only claimed if the player agrees";
    Press("claimquestion/confirm");
    Run(1);
    EXPECT_EQ(Puntos.stock.fungusammount, 50);
}

TEST_F(QuestWindowTest, TheLatestToBeClaimedStandsAboveTheOthers) {
    for (const auto& quest : Puntos.quests.misiones) quest->status = 0;
    Story(3).status = Story(1).status = 2;
    const auto reads = [](std::vector<int> quests) {
        for (size_t i = 0; i < quests.size(); ++i) {
            EXPECT_EQ(Reads(("storypanel/quests/" + std::to_string(i) + "/questtext").c_str()),
                      Quests::TextOf(quests[i]));
        }
    };
    for (int quest : {10, 24, 12}) Quests::UpdateQuest(quest);
    Press("questbt");
    reads({12, 24, 10, 0, 2});
    Quests::UpdateQuest(25);
    Frame();
    reads({25, 12, 24});
    const auto rows = [] { return Interface::Find("storypanel/quests")->Get<List>()->Entries().size(); };
    Puntos.settings.showcompletedq = 0;
    Press("questpanel/close");
    Press("questbt");
    EXPECT_EQ(rows(), storyQuests.size() - 2);
    Puntos.settings.showcompletedq = 1;
    Press("questpanel/close");
    Press("questbt");
    EXPECT_EQ(rows(), storyQuests.size());
    reads({25, 12, 24, 10, 0, 2});
}

TEST_F(QuestWindowTest, FourDailiesAndWhatAllOfThemPay) {
    Puntos.chambers[Chamber::Honeydew].level = Puntos.chambers[Chamber::Resin].level = 2;
    Puntos.stock.honeyammount = 40;
    Puntos.stock.resineammount = 5950;
    Puntos.stock.gems = 0;
    Puntos.quests.dailydata = "3_0_2_3_3!3_5_2_1_1!3_6_2_10_10!3_3_1_10_10";
    Puntos.quests.retrievedailiesdata = true;
    Quests::GenerateDailies(false);
    Press("questbt");
    Press("dailytab");
    Run(0.1);
    EXPECT_EQ(Reads("all/allbartx"), "3/4");
    EXPECT_EQ(Reads("day4/quest/questtext"), "Defeat 10 termites");
    Hurry("day4/quest/ClaimBT");
    EXPECT_EQ(Puntos.stock.resineammount, 6000);
    EXPECT_EQ(Reads("all/allbartx"), "4/4");
    Hurry("all/claimallbt");
    EXPECT_EQ(Puntos.stock.honeyammount, 100);
    EXPECT_EQ(Puntos.stock.resineammount, 6000);
    EXPECT_EQ(Puntos.stock.gems, 10);
    EXPECT_TRUE(Saved("Premium/Q").Text().starts_with("5_"));
    EXPECT_TRUE(Sees("all/checkcomplete"));
}

// The game was closed while the chamber was being built.
TEST_F(QuestWindowTest, TheFirstChamberBringsTodaysQuests) {
    Puntos.quests.dailydata = "0_0_0_0_3!0_5_0_0_1!0_6_0_0_10!0_3_0_9_10";
    Puntos.quests.retrievedailiesdata = true;
    Puntos.quests.diariasix.clear();
    Puntos.chambers[Chamber::Food].level = 0;
    Press("questbt");
    Press("dailytab");
    EXPECT_EQ(Reads("dailypanel/why"), "Build the Food processing chamber");
    EXPECT_FALSE(Sees("dailypanel/all"));
    Puntos.chambers[Chamber::Food].level = 1;
    Happened(Deed::ChamberBuilt, Chamber::Food);
    Frame();
    EXPECT_EQ(Reads("day4/quest/progresstext"), "9/10");
    EXPECT_TRUE(Sees("dailypanel/all"));
    EXPECT_FALSE(Sees("dailypanel/why"));
    EXPECT_EQ(Reads("rewgroup/resin"), "0") << "there is no chamber for it";
    EXPECT_EQ(Reads("rewgroup/gems"), "10");
}

TEST_F(QuestWindowTest, OnlyTodaysQuestsCount) {
    Puntos.quests.dailydata = "0_0_0_0_3!0_5_0_0_1!0_6_0_0_10!0_3_0_9_10";
    Puntos.quests.retrievedailiesdata = true;
    Quests::GenerateDailies(false);
    Quests::UpdateDaily(1);
    EXPECT_EQ(Puntos.quests.diarias[1]->amm, 0);
    Quests::UpdateDaily(3, 4);
    EXPECT_EQ(Puntos.quests.diarias[3]->amm, 10);
    EXPECT_EQ(Puntos.quests.diarias[3]->status, 1);
    Puntos.quests.diariascompleted = 4;
    Quests::UpdateDaily(0);
    EXPECT_EQ(Puntos.quests.diarias[0]->amm, 0);
}

}  // namespace
