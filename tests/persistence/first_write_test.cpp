/*
 * Runs the saving operations one by one against an empty, a guest's or a barely begun colony and
 * checks that what they leave can be loaded. The table of operations is shared by two tests: one
 * wants each operation to leave a loadable tree when it is the first to write, the other wants
 * none of them to write for a guest. LoadColony returns a list of numbers, and an empty list is
 * what the tests expect of a tree it accepts. An operation added to the game belongs in the table
 * too, or neither rule is checked for it.
 */
#include "colony_fixture.h"
#include "persistence/raid_record.h"
#include "persistence/records.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/species.h"
#include "state/story_quests.h"

namespace {

/// Every operation that saves something. Those that save an entry of a table use the table's last one.
const std::pair<const char*, std::function<void()>> operations[] = {
    {"ChamberLevels", [] { Outbox::Save(Writer::ChamberLevels); }},
    {"SaveTimes", [] { SaveData::SaveTimes(2, true); }},
    {"SaveResources", [] { SaveData::SaveResources(); }},
    {"SaveResForced", [] { SaveData::SaveResForced(); }},
    {"Gems", [] { Outbox::Save(Writer::Gems); }},
    {"SaveStats", SaveData::SaveStats},
    {"Supplies", [] { Outbox::Save(Writer::Supplies); }},
    {"Jobs", [] { Outbox::Save(Writer::Jobs); }},
    {"NewPheros", [] { Outbox::Save(Writer::NewPheros); }},
    {"RedAnts", [] { Outbox::Save(Writer::RedAnts); }},
    {"SaveColonyKilled", SaveData::SaveColonyKilled},
    {"SaveRedColonyAfterRespawn", SaveData::SaveRedColonyAfterRespawn},
    {"PheroDailies", [] { Outbox::Save(Writer::PheroDailies); }},
    {"SaveDailyBonus", SaveData::SaveDailyBonus},
    {"Beetries", [] { Outbox::Save(Writer::Beetries); }},
    {"Dailies", [] { Outbox::Save(Writer::Dailies); }},
    {"SaveSkins", [] { SaveData::SaveSkins(false); }},
    {"SaveSkins2",
     [] {
         // The last costume and the last entry are set so that the save reaches the far end of the
         // list; the change stays in `Puntos` for the operations that follow.
         Puntos.skins.skin2selected = SkinState::lastcostume;
         Puntos.skins.skins2unlocked.back() = 1;
         SaveData::SaveSkins2(true);
     }},
    {"SaveQuests", [] { SaveData::SaveQuests(static_cast<int>(storyQuests.size()) - 1); }},
    {"Tutorial", [] { Outbox::Save(Writer::Tutorial); }},
    {"Creature", [] { Outbox::Save(Writer::Creature); }},
    {"SaveInsectKilled", SaveData::SaveInsectKilled},
    {"SaveInsectAfterRespawn", SaveData::SaveInsectAfterRespawn},
    {"SaveVineAfterSpawn",
     [] {
         SaveData::SaveVineAfterSpawn({1, 2});
     }},
    {"SaveVineAfterDead", SaveData::SaveVineAfterDead},
    {"SaveAphidFarm", SaveData::SaveAphidFarm},
    {"SaveAphidsConquered", SaveData::SaveAphidsConquered},
    {"SaveFruitTimer", [] { SaveData::SaveFruitTimer(1); }},
    {"SaveDayNight", [] { SaveData::SaveDayNight(1); }},
    {"SaveArmy",
     [] {
         // The index is the species' id, not its place in allSpecies; `at` throws if the array is
         // too short for it.
         Puntos.creatures.colnew.at(static_cast<size_t>(allSpecies.back().id)) = 1;
         SaveData::SaveArmy();
     }},
    {"StorePlaces", [] { Outbox::Save(Writer::StorePlaces); }},
    {"SaveTaming", [] { SaveData::SaveTaming(1, true, 0); }},
    {"SaveCreatureUpgrades", [] { SaveData::SaveCreatureUpgrades(Upgrades{.cr = allSpecies.back().id}); }},
    {"Garden", [] { Outbox::Save(Writer::Garden); }},
    {"Seeds", [] { Outbox::Save(Writer::Seeds); }},
    {"SaveFCannons", SaveData::SaveFCannons},
    {"EventOthers", [] { Outbox::Save(Writer::EventOthers); }},
    {"SaveEventTimer", [] { SaveData::SaveEventTimer(true); }},
    {"SaveEventDaily", SaveData::SaveEventDaily},
    {"Frog", [] { Outbox::Save(Writer::Frog); }},
    {"FrogDay", [] { Outbox::Save(Writer::FrogDay); }},
    {"SaveTertries", SaveData::SaveTertries},
    {"SaveCrabtries", SaveData::SaveCrabtries},
    {"CrabPts", [] { Outbox::Save(Writer::CrabPts); }},
    {"SaveTerOff", [] { SaveData::SaveTerOff(true); }},
    {"SaveClanInfo", [] { SaveData::SaveClanInfo(true, "Ants", 1, "000000"); }},
    {"SaveDayJoinedClan", SaveData::SaveDayJoinedClan},
    {"ClanAsk", [] { Outbox::Save(Writer::ClanAsk); }},
    {"ClanDons", [] { Outbox::Save(Writer::ClanDons); }},
    {"RaidRecord", RaidRecord::Save},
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
        // The name taken by SignIn is in this tree too, so it is emptied before each operation.
        // Without this and the Forget below, a later row would find what an earlier one had
        // written.
        Services::Put("us7", "users/" + Puntos.account.fbid, {});
        Outbox::Forget();
        Puntos.account.curday = 0;
        save();
        // Tree runs a few frames before it reads, so the operation's writes have arrived. `Puntos`
        // is not started afresh between rows; the name in the message tells which operation
        // failed.
        EXPECT_EQ(LoadColony(Tree()), std::vector<int>()) << name;
    }
}

TEST_F(FirstWrite, ASeedIsKeptBeforeThereIsAGarden) {
    // No garden has been saved, so the seed's entry is all the tree has of one, and loading must
    // accept that and keep the seed.
    Puntos.garden.seedinv.push_back(std::make_shared<Seed>(Seed{5, 1}));
    Outbox::Save(Writer::Seeds);
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.garden.seedinv.size(), 1);
}

TEST_F(FirstWrite, AGuestWritesNothing) {
    Puntos.account.guest = true;
    // The tree already holds what signing in wrote, so guests are compared with this copy and not
    // with an empty tree.
    const Data before = Tree();
    for (const auto& [name, save] : operations) {
        save();
        EXPECT_EQ(Tree(), before) << name;
    }
    // A guest gets false even with a working connection, and the warning shown is the guest's own,
    // not the one for being offline.
    EXPECT_FALSE(Wait(Online::Check()));
    EXPECT_EQ(Online::Shown(), Online::Warning::Guest);
}

TEST_F(FirstWrite, TheFirstChamberSurvivesAKill) {
    // The building time is saved before the colony's first full write, so InitialWrite meets a
    // tree that already has a chamber entry and must not lose its start.
    SaveData::SaveTimes(2, true);
    SaveData::InitialWrite();
    const int64_t began = Puntos.chambers[Chamber::Food].start;
    // Reload stands for a game that was killed and started again. The chamber is still being
    // built, so its level has to stay 0 while its start remains in the tree.
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 0);
    EXPECT_EQ(Tree().At("Chambers/Food/time"), Data(began));
    EXPECT_EQ(Tree().At("pInfo/FirstTime"), Data(1));
    EXPECT_EQ(Puntos.raid.pherobdaily, 3);
    EXPECT_EQ(Puntos.events.bonusday, 0);

    // A second InitialWrite on a colony that exists must not hand out the 3 of a new one again, or
    // each start of the game would refill what had been used.
    Puntos.raid.pherobdaily = 1;
    SaveData::InitialWrite();
    EXPECT_EQ(Puntos.raid.pherobdaily, 1) << "a kept colony does not begin again";
}
