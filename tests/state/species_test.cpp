#include "state/species.h"

#include <set>

#include <gtest/gtest.h>

#include "state/story_quests.h"
#include "texts/creatures.h"

TEST(Species, AManticoreFromTheWildToTheCollection) {
    const Species* manticore = FindSpecies("Manticore");
    ASSERT_TRUE(manticore);
    EXPECT_EQ(manticore, FindSpecies(27));
    EXPECT_EQ(manticore->wildhp[5], 300);
    EXPECT_EQ(Puntos.creatures.*manticore->slavetimer, 60);
    EXPECT_EQ(manticore->dead.key, Lang::deadtbeetle.key);
    EXPECT_EQ(manticore->added.key, Lang::tbeetleadded.key);
    EXPECT_EQ(manticore->hp[2], 1100);
    EXPECT_EQ(manticore->hp[2] * (100 + manticore->lab->bonushp[3]) / 100, 1320);
    EXPECT_EQ(std::pair(manticore->tab, manticore->slot), std::pair(3, 2));
    EXPECT_EQ(manticore->rarity, Rarity::Special);
    EXPECT_EQ(manticore->event, 5);
}

TEST(Species, FillTheirFamilies) {
    std::array<int, 11> families{};
    for (const Species& species : allSpecies) ++families[static_cast<size_t>(species.family)];
    EXPECT_EQ(families, (std::array{3, 4, 3, 3, 3, 3, 6, 3, 4, 2, 1}));
    EXPECT_EQ(std::ranges::count_if(allSpecies, [](const Species& species) { return !species.wildhp.Empty(); }), 32);
}

TEST(Species, HaveACardEach) {
    std::set<std::pair<int, int>> cards;
    for (const Species& species : allSpecies) {
        EXPECT_TRUE(cards.emplace(species.tab, species.slot).second) << species.tag;
        EXPECT_EQ(species.event != 0, species.id > 12) << species.tag;
    }
}

// The army's list also names a queen and a vine; the flytrap's has flyers twice.
TEST(Species, TakeAPlaceOfTheirOwnInEachOrder) {
    std::set<int> army, trap;
    for (const Species& species : allSpecies) {
        const bool wild = !species.wildhp.Empty();
        const FamilyTraits& traits = species.Traits();
        EXPECT_EQ(species.armyorder > 0, wild) << species.tag;
        EXPECT_EQ(species.traporder > 0, traits.eatable) << species.tag;
        EXPECT_EQ(species.trapflyorder > 0, traits.flies) << species.tag;
        EXPECT_EQ(!species.speedwalk.Empty(), traits.flies) << species.tag;
        army.insert(species.armyorder);
        trap.insert({species.traporder, species.trapflyorder});
    }
    EXPECT_EQ(army.size(), 32u + 1);
    EXPECT_EQ(trap.size(), 41u + 1);
}

TEST(Species, AnUnknownOneIsNotFound) {
    for (int id : {-1, 0, 24, 37, 2'000'000'000}) EXPECT_FALSE(FindSpecies(id)) << id;
    for (std::string_view tag : {"", "spider", "DeadSpider", "Camouflage"}) EXPECT_FALSE(FindSpecies(tag)) << tag;
}

TEST(StoryQuests, PayWhatTheyShould) {
    std::array<int, 7> paid{};
    for (const StoryQuest& quest : storyQuests) paid[quest.rewardid] += quest.rewardammount;
    EXPECT_EQ(paid, (std::array{1'415, 360, 1'545, 4'680, 385, 6'975, 31'275}));
}
