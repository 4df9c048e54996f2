#include "state/species.h"

#include <set>

#include <gtest/gtest.h>

#include "texts/creatures.h"

TEST(Species, AManticoreFromTheWildToTheCollection) {
    const Species* manticore = FindSpecies("Manticore");
    ASSERT_TRUE(manticore);
    EXPECT_EQ(manticore, FindSpecies(27));
    EXPECT_EQ(manticore->wildhp[5], 300);
    EXPECT_EQ(Puntos.creatures.*manticore->tamingtimer, 60);
    EXPECT_EQ(manticore->dead.key, Lang::deadtbeetle.key);
    EXPECT_EQ(manticore->added.key, Lang::tbeetleadded.key);
    EXPECT_EQ(manticore->hp[2], 1100);
    EXPECT_EQ(manticore->hp[2] * (100 + manticore->lab->bonushp[3]) / 100, 1320);
    EXPECT_EQ(std::pair(manticore->tab, manticore->slot), std::pair(3, 2));
    EXPECT_EQ(manticore->rarity, Rarity::Special);
    EXPECT_EQ(manticore->event, 5);
}

// Finding them by id needs a table that is sorted by id.
TEST(Species, AreFoundByIdAndTag) {
    for (const Species& species : allSpecies) {
        EXPECT_EQ(FindSpecies(species.id), &species) << species.tag;
        EXPECT_EQ(FindSpecies(species.tag), &species) << species.tag;
    }
}

TEST(Species, HaveACardEach) {
    std::set<std::pair<int, int>> cards;
    for (const Species& species : allSpecies) {
        EXPECT_TRUE(cards.emplace(species.tab, species.slot).second) << species.tag;
    }
}

// The army also attacks the red queen and the vinegaroon, which have numbers of their own between those of the species.
// For the flytrap, flying creatures have two numbers. In raids, ants have numbers among the player's creatures.
TEST(Species, TakeAPlaceOfTheirOwnInEachOrder) {
    std::set<int> army{2, 22}, trap, ours{2, 3, 37}, defenders;
    const auto takes = [](std::set<int>& order, int place) { return place == 0 || order.insert(place).second; };
    for (const Species& species : allSpecies) {
        const bool wild = !species.wildhp.Empty();
        const FamilyTraits& traits = species.Traits();
        EXPECT_EQ(species.armyorder > 0, wild) << species.tag;
        EXPECT_EQ(species.traporder > 0, wild) << species.tag;
        EXPECT_EQ(species.trapflyorder > 0, traits.flies) << species.tag;
        EXPECT_EQ(!species.speedwalk.Empty(), traits.flies) << species.tag;
        EXPECT_TRUE(takes(army, species.armyorder)) << species.tag;
        EXPECT_TRUE(takes(trap, species.traporder) && takes(trap, species.trapflyorder)) << species.tag;
        EXPECT_TRUE(species.playerorder > 0 && takes(ours, species.playerorder)) << species.tag;
        EXPECT_TRUE(species.enemyorder > 0 && takes(defenders, species.enemyorder)) << species.tag;
    }
}

TEST(Species, AnUnknownOneIsNotFound) {
    for (int id : {-1, 0, 24, allSpecies.back().id + 1, 2'000'000'000}) EXPECT_FALSE(FindSpecies(id)) << id;
    for (std::string_view tag : {"", "spider", "DeadSpider", "Camouflage"}) EXPECT_FALSE(FindSpecies(tag)) << tag;
}
