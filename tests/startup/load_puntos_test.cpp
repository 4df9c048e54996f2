#include "startup/load_puntos.h"

#include <gtest/gtest.h>

#include "economy/quests.h"
#include "state/creatures.h"
#include "state/quests.h"
#include "state/species.h"
#include "texts/lang.h"

namespace {

constexpr int languages[] = {0, 1, 2, 3, 4, 5, 7, 8};

class LoadPuntosTest : public testing::Test {
protected:
    ~LoadPuntosTest() override {
        Lang::lang = 0;
        Puntos.StartAfresh();
    }
};

}  // namespace

TEST_F(LoadPuntosTest, GeneratingTwiceLeavesOneOfEach) {
    for (int time = 0; time < 2; ++time) {
        LoadPuntos::GenerateUpgrades();
        LoadPuntos::GenerateQuests();
    }
    EXPECT_EQ(Puntos.creatures.mejoras.size(), 35u);
    EXPECT_EQ(Puntos.quests.misiones.size(), 130u);
    EXPECT_EQ(Puntos.creatures.mejoras[23]->cr, 25);
    EXPECT_EQ(Puntos.creatures.mejoras[23]->profile->bonushp[10], 60);
}

TEST_F(LoadPuntosTest, QuestsNameTheirGoalInEveryLanguage) {
    for (int language : languages) {
        Lang::lang = language;
        LoadPuntos::GenerateQuests();
        int last = 0, resin = 0, gems = 0;
        for (int index : termiteQuests) {
            const Quest& quest = *Puntos.quests.misiones[index];
            EXPECT_GT(quest.quant, last);
            const std::string text = Quests::TextOf(index);
            EXPECT_NE(text.find(std::to_string(quest.quant)), std::string::npos) << language << text;
            last = quest.quant;
            (quest.rewardid == Quest::gems ? gems : resin) += quest.rewardammount;
        }
        EXPECT_EQ(last, 1'000'000);
        EXPECT_EQ(resin, 20'025);
        EXPECT_EQ(gems, 200);
    }
}

TEST_F(LoadPuntosTest, QuestsOfTheWaterChamberSayWhichLevel) {
    LoadPuntos::GenerateQuests();
    EXPECT_EQ(Quests::TextOf(102), "Build the Water storage chamber");
    EXPECT_EQ(Quests::TextOf(115), "Upgrade the Water storage chamber to level 7");
    EXPECT_EQ(Puntos.quests.misiones[115]->rewardammount, 150);
}
