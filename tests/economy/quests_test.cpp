#include "economy/quests.h"

#include <gtest/gtest.h>

#include "economy/deeds.h"
#include "persistence/records.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/quests.h"
#include "state/statistics.h"

namespace {

class QuestsTest : public testing::Test {
protected:
    void SetUp() override {
        Puntos.StartAfresh();
        Puntos.account.guest = true;
        LoadPuntos::GenerateQuests();
    }
    static Quest& Row(size_t index) { return *Puntos.quests.misiones[index]; }
};

TEST_F(QuestsTest, CountsUpToTheGoalAndNoFurther) {
    constexpr int breedTwoWorkers = 2;
    for (int hatched = 1; hatched <= 3; ++hatched) {
        Quests::UpdateQuest(breedTwoWorkers);
        EXPECT_EQ(Row(2).amm, std::min(hatched, 2));
        EXPECT_EQ(Row(2).status, hatched >= 2);
    }
    EXPECT_EQ(Puntos.account.firstimer, 1);
}

TEST_F(QuestsTest, TermitesCountFromTheGoalOn) {
    Puntos.statistics.termiteskilled = 9;
    Quests::QuestChecker();
    EXPECT_EQ(Row(72).status, 0);
    Puntos.statistics.termiteskilled = 10;
    Quests::QuestChecker();
    EXPECT_EQ(Row(72).status, 1);
    EXPECT_EQ(Row(75).status, 0);
}

TEST_F(QuestsTest, ExistingChamberLevelsAreCredited) {
    Puntos.chambers[Chamber::Queen].level = 4;
    Puntos.chambers[Chamber::Food].level = 8;
    Puntos.chambers[Chamber::Water].level = 3;
    Quests::QuestChecker();
    Quests::QuestChecker();
    std::vector<size_t> done;
    for (size_t i = 0; i < Puntos.quests.misiones.size(); ++i) {
        if (Row(i).status == 1) done.push_back(i);
    }
    EXPECT_EQ(done, (std::vector<size_t>{0, 4, 6, 9, 16, 23, 30, 32, 47}));
}

TEST_F(QuestsTest, TodaysFourDifferAndComeBackAsTheyWere) {
    constexpr std::pair<int, int> goals[] = {{2, 4}, {5, 7}, {5, 9}, {10, 19}, {1, 1}, {1, 1}, {10, 19}};
    for (int day = 0; day < 100; ++day) {
        Quests::GenerateDailies(true);
        ASSERT_EQ(std::set(Puntos.quests.diariasix.begin(), Puntos.quests.diariasix.end()).size(), 4u);
        for (int drawn : Puntos.quests.diariasix) {
            const auto& [least, most] = goals[drawn];
            EXPECT_GE(Puntos.quests.diarias[drawn]->quant, least) << drawn;
            EXPECT_LE(Puntos.quests.diarias[drawn]->quant, most) << drawn;
        }
    }
    Puntos.quests.diarias[Puntos.quests.diariasix[1]]->amm = 1;
    Puntos.quests.diariascompleted = 2;
    const std::string saved = Puntos.quests.dailydata = DailiesText();
    Puntos.quests.retrievedailiesdata = true;
    Quests::GenerateDailies(false);
    EXPECT_EQ(DailiesText(), saved);
    EXPECT_FALSE(RestoreDailies("0_0_0_0_3!0_5_0_0_0!0_6_0_0_10!0_3_0_9_10")) << "a goal of 0";
    EXPECT_EQ(DailiesText(), saved);
}

TEST_F(QuestsTest, OneDeedCountsForAllWhoWaitForIt) {
    Puntos.quests.tutindexcompleted = 10;
    Puntos.colony.antsoldierpop = 6;
    Happened(Deed::SoldierHatched);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 11) << "one deed is one step";
    Happened(Deed::SoldierHatched);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 12);
    for (size_t quest : {10, 11, 29, 46}) EXPECT_EQ(Row(quest).amm, std::min(Row(quest).quant, 2)) << quest;

    Puntos.quests.tutindexcompleted = 6;
    Happened(Deed::LeavesForFungus);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 7);
}

}  // namespace
