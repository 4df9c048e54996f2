#include "texts/garden_names.h"

#include <gtest/gtest.h>

#include "state/garden.h"
#include "texts/garden.h"
#include "texts/lang.h"

TEST(GardenNames, PetsTellWhatTheirLevelGives) {
    const Pet pet{.level = 4};
    EXPECT_EQ(Lang::GetPetName(pet, 8), "Increase resources obtained from Co-op mode (+20/100)");
    EXPECT_EQ(Lang::GetPetName(pet, 10), "Reduces price of planting seeds (-4/-20)");
    EXPECT_EQ(Lang::GetPetName(pet, 6), "Obtain more resources from the bee nest. (+4/40)");
    EXPECT_EQ(Lang::GetPetName(pet, 1), "Increases worker ants movement speed. (4%)");
    EXPECT_EQ(Lang::GetPetName(pet, 0), "");
    EXPECT_EQ(Lang::GetPetName(pet, 13), "");
}

TEST(GardenNames, SeedsAreDescribedInWholeSentences) {
    EXPECT_EQ(Lang::GetSeedName({1}, true), "Increases soldier ants movement speed.");
    EXPECT_EQ(Lang::GetSeedName({2}, true), "Increases creatures movement speed.");
    EXPECT_EQ(Lang::GetSeedName({52}, false), "Hairy bittercress (Cardamine hirsuta)");
    EXPECT_EQ(Lang::GetSeedName({52}, true), "Defensive flower that shoots seeds for use in Battles.");
    EXPECT_EQ(Lang::GetSeedName({25}, false), "");
    EXPECT_EQ(Lang::GetFlowerName({51}, false), "");
}

TEST(GardenNames, FlowersTellHowMuchAndHowLong) {
    const auto described = [](int type, int duration, float percent) {
        return Lang::GetFlowerName({.type = type, .duration = duration, .percent = percent}, true);
    };
    EXPECT_EQ(described(19, 5400, 7.5f), "Increases player ant movement speed. 7.5% during 1.5 hours.");
    EXPECT_EQ(described(14, 7200, 24), "Increases worker ants movement speed 24% during 2 hours.");
    EXPECT_EQ(described(17, 3600, 9), "Increases duration of the bee essence 30s during 1 hours.");
    EXPECT_EQ(described(3, 7200, 24), "Instantly capture creatures during 2 hours.");
    EXPECT_EQ(described(5, 12, 0), "Flower used to feed your pet aphids. 1 time use");
}

TEST(GardenNames, FlowersReadAsTurkishInTurkish) {
    Lang::lang = 5;
    EXPECT_EQ(Lang::GetFlowerName({.type = 14, .duration = 7200, .percent = 24}, true),
              "İşçi karıncaların hızını artırır (2 saat boyunca %24).");
    EXPECT_EQ(Lang::GetFlowerName({.type = 3, .duration = 7200}, true), "Yaratıkları anında yakalar (2 saat boyunca).");
    Lang::lang = 0;
}

TEST(GardenNames, DefensivePlantsShareTheirSeedsNames) {
    EXPECT_EQ(Lang::GetFCannonName(0), Lang::seed51name);
    EXPECT_EQ(Lang::GetFCannonName(-7), Lang::seed51name);
    EXPECT_EQ(Lang::GetFCannonName(400), Lang::seed54name);
}
