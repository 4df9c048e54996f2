#include "startup/load_puntos.h"

#include <gtest/gtest.h>

#include "economy/quests.h"
#include "state/creatures.h"
#include "state/quests.h"
#include "state/species.h"
#include "state/story_quests.h"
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
    EXPECT_EQ(Puntos.creatures.mejoras.size(), allSpecies.size());
    EXPECT_EQ(Puntos.quests.misiones.size(), storyQuests.size());
    EXPECT_EQ(Puntos.creatures.mejoras[23]->cr, 25);
    EXPECT_EQ(Puntos.creatures.mejoras[23]->profile->bonushp[10], 60);
}

TEST_F(LoadPuntosTest, QuestsNameTheirGoalInEveryLanguage) {
    for (int language : languages) {
        Lang::lang = language;
        for (int i = 0; i < std::ssize(storyQuests); ++i) {
            const auto& [words, quant, reward, amount, goal] = storyQuests[static_cast<size_t>(i)];
            const int number = goal.feat == Goal::ChamberBuilt ? goal.level : quant;
            const std::string text = Quests::TextOf(i);
            if (number > 1) EXPECT_NE(text.find(std::to_string(number)), std::string::npos) << language << text;
        }
    }
}

TEST_F(LoadPuntosTest, QuestsOfTheWaterChamberSayWhichLevel) {
    LoadPuntos::GenerateQuests();
    EXPECT_EQ(Quests::TextOf(102), "Build the Water storage chamber");
    EXPECT_EQ(Quests::TextOf(115), "Upgrade the Water storage chamber to level 7");
    EXPECT_EQ(Puntos.quests.misiones[115]->rewardammount, 150);
}
