/*
 * Checks that a colony stored in an earlier tree layout still loads. Each test writes a fresh
 * colony, edits single paths of the stored tree into the earlier shape and calls Reload, whose
 * empty list of codes means success. The results are then read from Puntos and, for the
 * conversion, from the tree as well.
 */
#include "colony_fixture.h"
#include "state/creatures.h"
#include "state/quests.h"
#include "state/skins.h"
#include "state/stocks.h"

namespace {
using OldLayouts = ColonyTest;
}

TEST_F(OldLayouts, LackWhatCameLaterAndKeepTheRest) {
    SaveData::InitialWrite();
    Puntos.stock.gems = 700;
    Puntos.quests.tutorialcompleted = true;
    SaveData::SaveAll(true);
    Outbox::Save(Writer::Tutorial);
    Tree();
    for (const char* later : {"Resources/Water", "Stats/Day7Rew", "BlackAnts/Behavs/WaterWater", "Bonus/ip",
                              "BonusR/platk", "Chambers/Water", "Tutorial/Index"}) {
        // An empty value removes the path, so the load meets a tree that never had it.
        Put(later, {});
    }
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.stock.gems, 700);
}

TEST_F(OldLayouts, AreConvertedAndRemovedAtTheNextLoad) {
    SaveData::InitialWrite();
    Tree();
    Put("Quests/7/Completed", 2);
    Put("Quests/8/Completed", 2);
    Put("Quests/8/Quant", 4);
    Put("Col/Normal", "1001");
    Put("Col/Special", "01");
    Put("Premium/Skin2/Sel", 16);
    Put("Premium/Skin2/16", 1);
    Put("InsectArmy/Defenders/Spiders/a/stars", 2);
    Put("BattleLog/Attacks/a", 1);

    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.quests.misiones[7]->status, 1);
    EXPECT_EQ(Puntos.skins.skin2selected, 16);
    ASSERT_EQ(Puntos.creatures.creatures.size(), 1);
    EXPECT_EQ(Puntos.creatures.creatures[0]->stars, 2);
    const Data converted = Tree();
    EXPECT_EQ(converted.At("QuestsNew/8"), Data("2-4"));
    // The position in the old string becomes the key: the fourth character of "1001" gives 4, and
    // the second of "01" gives 14, because the special ones follow after 12.
    EXPECT_EQ(converted.At("ColNew/4"), Data(1));
    EXPECT_EQ(converted.At("ColNew/14"), Data(1));
    EXPECT_EQ(converted.At("Premium/Skin2New/16"), Data(1));

    // The army is stored in its new form before the second load. The count of 1 below shows that
    // the spider is not taken from both layouts.
    SaveData::SaveArmy();
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.creatures.creatures.size(), 1);
    EXPECT_EQ(Puntos.quests.misiones[8]->amm, 4);
    const Data tree = Tree();
    for (const char* old : {"Quests", "Col", "Premium/Skin2", "BattleLog"}) EXPECT_FALSE(tree.At(old).Exists()) << old;
}

TEST_F(OldLayouts, CreaturesBeyondTheTwelfthGoToTheStorage) {
    SaveData::InitialWrite();
    Tree();
    // The names 'a' to 'm' make 13 creatures, one more than the nest takes.
    for (char name = 'a'; name <= 'm'; ++name)
        Put("InsectArmy/Defenders/Spiders/" + std::string(1, name) + "/stars", 1);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.creatures.creatures.size(), 12u);
    EXPECT_EQ(Puntos.creatures.storedins.size(), 1u);
}
