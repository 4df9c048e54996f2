#include "colony_fixture.h"
#include "persistence/records.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/raid.h"

namespace {

/// Every operation that writes on its own, without arguments that matter.
const std::pair<const char*, std::function<void()>> operations[] = {
    {"SaveChambers", SaveData::SaveChambers},
    {"SaveTimes", [] { SaveData::SaveTimes(2, true); }},
    {"SaveResources", [] { SaveData::SaveResources(); }},
    {"SaveResForced", [] { SaveData::SaveResForced(); }},
    {"SaveGems", SaveData::SaveGems},
    {"SaveStats", SaveData::SaveStats},
    {"SaveBlackAntsPop", SaveData::SaveBlackAntsPop},
    {"SaveBlackAnts", SaveData::SaveBlackAnts},
    {"SaveNewPheros", SaveData::SaveNewPheros},
    {"SaveRedAnts", SaveData::SaveRedAnts},
    {"SaveColonyKilled", SaveData::SaveColonyKilled},
    {"SaveRedColonyAfterRespawn", SaveData::SaveRedColonyAfterRespawn},
    {"SavePheroDailies", SaveData::SavePheroDailies},
    {"SaveDailyBonus", SaveData::SaveDailyBonus},
    {"SaveBeetries", SaveData::SaveBeetries},
    {"SaveDailies", SaveData::SaveDailies},
    {"SaveSkins", [] { SaveData::SaveSkins(false); }},
    {"SaveSkins2", [] { SaveData::SaveSkins2(false); }},
    {"SaveQuests", [] { SaveData::SaveQuests(5); }},
    {"SaveTutorial", SaveData::SaveTutorial},
    {"SaveInMapInsect", SaveData::SaveInMapInsect},
    {"SaveInsectKilled", SaveData::SaveInsectKilled},
    {"SaveInsectAfterRespawn", SaveData::SaveInsectAfterRespawn},
    {"SaveInMapSources", SaveData::SaveInMapSources},
    {"SaveDeadResInsectsNew", SaveData::SaveDeadResInsectsNew},
    {"SaveVineAfterSpawn",
     [] {
         SaveData::SaveVineAfterSpawn({1, 2});
     }},
    {"SaveVineAfterDead", SaveData::SaveVineAfterDead},
    {"SaveAphidFarm", SaveData::SaveAphidFarm},
    {"SaveAphidsConquered", SaveData::SaveAphidsConquered},
    {"SaveFruitTimer", [] { SaveData::SaveFruitTimer(1); }},
    {"SaveDayNight", [] { SaveData::SaveDayNight(1); }},
    {"SaveArmy", SaveData::SaveArmy},
    {"SaveStorePlaces", SaveData::SaveStorePlaces},
    {"SaveEnslaving", [] { SaveData::SaveEnslaving(1, true, 0); }},
    {"SaveCreatureUpgrades", [] { SaveData::SaveCreatureUpgrades(Upgrades{.cr = 7}); }},
    {"SaveGarden", SaveData::SaveGarden},
    {"SaveSeeds", SaveData::SaveSeeds},
    {"SaveGardenPatches", SaveData::SaveGardenPatches},
    {"SaveDigs", SaveData::SaveDigs},
    {"SaveFCannons", SaveData::SaveFCannons},
    {"SaveEventOthers", SaveData::SaveEventOthers},
    {"SaveEventTimer", [] { SaveData::SaveEventTimer(true); }},
    {"SaveEventDaily", SaveData::SaveEventDaily},
    {"SaveFrog", SaveData::SaveFrog},
    {"SaveFrogDay", SaveData::SaveFrogDay},
    {"SaveTertries", SaveData::SaveTertries},
    {"SaveCrabtries", SaveData::SaveCrabtries},
    {"SaveCrabPts", SaveData::SaveCrabPts},
    {"SaveTerOff", [] { SaveData::SaveTerOff(true); }},
    {"SaveClanInfo", [] { SaveData::SaveClanInfo(true, "Ants", 1, "000000"); }},
    {"SaveDayJoinedClan", SaveData::SaveDayJoinedClan},
    {"SaveClanAsk", SaveData::SaveClanAsk},
    {"SaveClanDons", SaveData::SaveClanDons},
    {"SavePVPData", SaveData::SavePVPData},
    {"InitialSavePVPData", SaveData::InitialSavePVPData},
    {"SaveShieldFromGemShop", [] { SaveData::SaveShieldFromGemShop(1, 12); }},
    {"SavePendAttacks", SaveData::SavePendAttacks},
    {"SaveAll", [] { SaveData::SaveAll(true); }},
    {"InitialWrite", SaveData::InitialWrite},
};

using FirstWrite = ColonyTest;

}  // namespace

TEST_F(FirstWrite, WhateverIsWrittenFirstNeverLocksTheColony) {
    Puntos.events.evento = 2;
    for (const auto& [name, save] : operations) {
        Services::Put("us7", "users/" + Puntos.account.fbid, {});
        Outbox::Forget();
        Puntos.account.curday = 0;
        save();
        EXPECT_EQ(LoadColony(Tree()), std::vector<int>()) << name;
    }
}

TEST_F(FirstWrite, ASeedIsKeptBeforeThereIsAGarden) {
    Puntos.garden.seedinv.push_back(std::make_shared<Seed>(Seed{5, 1}));
    SaveData::SaveSeeds();
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.garden.seedinv.size(), 1);
}

TEST_F(FirstWrite, AGuestWritesNothing) {
    Puntos.account.guest = true;
    const Data before = Tree();
    for (const auto& [name, save] : operations) {
        save();
        EXPECT_EQ(Tree(), before) << name;
    }
    EXPECT_FALSE(Wait(SaveData::TestNew3()));
    EXPECT_EQ(Online::Shown(), Online::Warning::Guest);
}

TEST_F(FirstWrite, TheFirstChamberSurvivesAKill) {
    SaveData::SaveTimes(2, true);
    SaveData::InitialWrite();
    const int64_t began = Puntos.chambers.foodupgradetimer;
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.chambers.foodchamberlv, 0);
    EXPECT_EQ(Tree().At("Chambers/Food/time"), Data(began));
    EXPECT_EQ(Tree().At("pInfo/FirstTime"), Data(1));
    EXPECT_EQ(Puntos.raid.pherobdaily, 3);
    EXPECT_EQ(Puntos.events.bonusday, 0);

    Puntos.raid.pherobdaily = 1;
    SaveData::InitialWrite();
    EXPECT_EQ(Puntos.raid.pherobdaily, 1) << "a kept colony does not begin again";
}
