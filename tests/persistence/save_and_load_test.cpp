/*
 * Checks that saving and loading a colony are inverse, and how the loader treats values that are
 * damaged, unknown or out of range. Most tests fill Puntos, save it, change single paths of the
 * stored tree and load again through Reload or directly through LoadColony. Both return error
 * codes, and an empty list means that the colony opened. Throughout, the global locale is one with
 * a decimal comma, so that a number formatted by the system's rules would spoil the stored texts.
 */
#include <locale>

#include <spdlog/spdlog.h>

#include "colony_fixture.h"
#include "persistence/full_save.h"
#include "persistence/map_records.h"
#include "persistence/records.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/shops.h"
#include "state/stocks.h"

namespace {

/// Writes 7.5 as "7,5", as a German system does.
struct German : std::numpunct<char> {
    char do_decimal_point() const override { return ','; }
    char do_thousands_sep() const override { return '.'; }
    // The character's value is the size of a group, here three digits, so 1234 would be written as
    // "1.234".
    std::string do_grouping() const override { return "\3"; }
};

class SaveAndLoad : public ColonyTest {
protected:
    // Set while the fixture is constructed, hence before SetUp. The call returns the former global
    // locale, which TearDown puts back for the other tests, and the new locale owns the facet.
    const std::locale before = std::locale::global(std::locale(std::locale(), new German));
    void TearDown() override {
        std::locale::global(before);
        ColonyTest::TearDown();
    }

    // Gives the sections of the colony values that differ from zero and mostly from each other, so
    // that a lost or swapped field shows up in the stored text.
    static void FillColony() {
        const auto add = [](auto& list, auto record) {
            list.push_back(std::make_shared<decltype(record)>(std::move(record)));
        };
        Puntos.chambers[Chamber::Queen].level = 5;
        Puntos.chambers[Chamber::Water].level = 1;
        Puntos.stock.fungusammount = 1234;
        Puntos.colony.antsoldierpop = 20;
        Puntos.colony.eggssoldierinmap = 5;
        add(Puntos.creatures.creatures, DefInsect{.stars = 3, .type = 2, .pos = 2, .skin = 1});
        add(Puntos.creatures.creatures, DefInsect{.stars = 1, .type = 10});
        add(Puntos.creatures.storedins, DefInsect{.stars = 1, .type = 10});
        add(Puntos.garden.pets,
            Pet{.level = 4, .color = "A0B1C2", .stat1 = 8, .stat2 = 3, .isactive = true, .name = "Жучок"});
        add(Puntos.garden.flowerinv, Flower{.type = 19, .subtype = 19, .duration = 5400, .percent = 7.5});
        add(Puntos.garden.seedinv, Seed{51, 12});
        add(Puntos.garden.myplants,
            Defplant{.type = 2, .level = 3, .dmg = 4, .atkrate = 5, .range = 6, .hp = 7, .pos = 1});
        // Six patches, of which only the first two are unlocked.
        for (int i = 1; i <= 6; ++i) add(Puntos.garden.gardenpatch, GardenPatch{.ix = i, .unlocked = i < 3});
        // Only the second bonus is set, so the empty first place has to survive the round trip
        // too.
        Puntos.garden.fbonus2 =
            std::make_shared<Flower>(Flower{.type = 8, .duration = 60, .percent = 20, .starttime = 123});
        add(Puntos.map.deadresinsects, DeadInsect{.type = 1, .ammount = 12, .pos = {37, -4}, .source = true});
        add(Puntos.map.deadresinsects, DeadInsect{.type = 2, .ammount = 20, .pos = {80, 55}});
        Puntos.creatures.mejoras[6]->lvhp = 3;
        Puntos.creatures.mejoras[6]->lvspeed = 2;
        Puntos.quests.misiones[5]->amm = 25;
        Puntos.map.insectinmap = Stage::Add("spider");
        Puntos.map.insectinmap->SetTag("Spider");
        Puntos.map.insectinmappos = {2.5, 3.5};
        Puntos.map.insectinmaphp = 60;
    }
    // Calls the separate writers too, as the sections have their own. The arguments 6 and 5 are
    // the upgrade and the quest that FillColony changes, so they have to be kept in step with it.
    static void SaveAll() {
        SaveData::InitialWrite();
        SaveData::SaveAll(true);
        Outbox::Save(Writer::Garden);
        Outbox::Save(Writer::Frog);
        SaveData::SaveArmy();
        SaveData::SaveCreatureUpgrades(*Puntos.creatures.mejoras[6]);
        SaveData::SaveQuests(5);
        SaveData::SaveSkins2(true);
    }
    // Works on its own copy and takes out the times, which differ between two saves of the same
    // colony.
    static Data WithoutClock(Data tree) {
        for (const char* key : {"Premium/log", "Time"}) tree.Put(key, {});
        return tree;
    }
};

}  // namespace

TEST_F(SaveAndLoad, AreInverseWhateverTheSystemsLanguage) {
    FillColony();
    SaveAll();
    const Data first = Tree();
    // Two digits of type, then stars, skin and position: type 2 with 3 stars, skin 1 at position 2
    // gives "02312". A dash separates the creatures.
    EXPECT_EQ(first.At("InsectArmy/Army").Text(), "02312-10100");
    // The upgrades count from 1 here, so mejoras[6] is stored under 7. Health 3 comes first and
    // speed 2 last.
    EXPECT_EQ(first.At("InsectArmy/Lab/7").Text(), "3_0_2");
    // Type, amount, x, y and source are joined by "_" and the records by "!", so the minus sign of
    // -4 cannot be taken for a separator.
    EXPECT_EQ(first.At("SourcesInMap/DeadInsects").Text(), "1_12_37_-4_1!2_20_80_55_0");
    EXPECT_EQ(first.At("Garden/FlowerInv").Text(), "19-5400-7.5");
    // The eggs on the map count as soldiers: 20 + 5 = 25.
    EXPECT_EQ(first.At("BlackAnts/Population/Soldiers"), Data(25));

    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.creatures.creatures[0]->skin, 1);
    EXPECT_EQ(Puntos.garden.pets[0]->name, "Жучок");
    EXPECT_EQ(Puntos.garden.flowerinv[0]->percent, 7.5f);
    EXPECT_EQ(Puntos.garden.fbonus2->starttime, 123);
    EXPECT_EQ(Puntos.quests.misiones[5]->amm, 25);
    // The place is stored in whole numbers, and halves go to the even neighbour: 2.5 becomes 2 and
    // 3.5 becomes 4.
    EXPECT_EQ(ReadCreature(first)->pos, (Vec2{2, 4}));

    SaveAll();
    EXPECT_EQ(WithoutClock(Tree()).Json(), WithoutClock(first).Json());
}

TEST_F(SaveAndLoad, LeavingTheGameSavesTheNestsPlants) {
    FillColony();
    SaveAll();
    int& hp = Puntos.garden.myplants[0]->hp;
    // The health drops before each run, from 7 to 6 and then to 5, so a text left by the run
    // before cannot pass for a new save.
    for (const auto leaves : {FullSave::Quit, FullSave::LogOut}) {
        --hp;
        FullSave::Run(leaves);
        EXPECT_EQ(Tree().At("Garden/DefPlantInv").Text(), "2-3-4-5-6-" + std::to_string(hp) + "-1");
    }
}

TEST_F(SaveAndLoad, UnknownKindsAreLeftOutOfTheGarden) {
    FillColony();
    SaveAll();
    // Kind 25 is dropped, while kind 5 is known and its amount of 0 is raised to 1.
    Put("Garden/SeedInv", "5-0!25-3!54-120");
    Put("Garden/FlowerInv", "10-2-5!51-3600-5!0-1-5");
    // Kind 5 is dropped. In the other plant the level falls from 99 to 40, the damage rises from 0
    // to 1, the attack rate falls from 16 to 15 and the position from 7 to 4.
    Put("Garden/DefPlantInv", "5-1-1-1-1-1-0!4-99-0-16-3-3-7");
    // Pets are kept and corrected: 0, 25, 0 and 13 become 1, 19, 1 and 12, and "red", which is no
    // hexadecimal colour, becomes 202020.
    Put("Garden/Pets", "0-25-0-13-red-1!7-3-3-10-00FFFF-1-Ant");
    Put("Garden/Patches", "1-10-1-9-0!2-30-1-5-0!3-0-0-0-0!4-0-0-0-0!5-0-0-0-0!6-0-0-0-0");
    Put("Garden/ActiveBonus", "60-100-5-1!15-100-5-1");
    ASSERT_EQ(Reload(), std::vector<int>());
    Outbox::Save(Writer::Garden);
    const Data garden = Tree()["Garden"];
    EXPECT_EQ(garden["SeedInv"].Text(), "5-1!54-120");
    EXPECT_EQ(garden["FlowerInv"].Text(), "10-2-5");
    EXPECT_EQ(garden["DefPlantInv"].Text(), "4-40-1-15-3-3-4");
    EXPECT_EQ(garden["Pets"].Text(), "1-19-1-12-202020-1!7-3-3-10-00FFFF-0-Ant");
    EXPECT_EQ(Puntos.garden.activepet, Puntos.garden.pets[0]) << "only the first of two active ones stays active";
    // The place of the unknown bonus is kept as 0. Without it the second bonus would move into the
    // first place.
    EXPECT_EQ(garden["ActiveBonus"].Text(), "0!15-100-5-1");
    EXPECT_EQ(Puntos.garden.gardenpatch[1]->status, 0) << "an unknown plant could never be harvested";
}

TEST_F(SaveAndLoad, ADamagedColonyStaysClosedAndUnchanged) {
    FillColony();
    SaveAll();
    const Data whole = Tree();
    Put("Stats/PlayerDeaths", {});
    // With yesterday as the stored day, a successful load would begin a new day and write it. The
    // tree must therefore stay the same for as long as the load fails.
    Put("Premium/CurrentDay", today - 1);
    const Data damaged = Tree();

    EXPECT_EQ(Reload(), std::vector{15});
    EXPECT_EQ(LoadColony(damaged), std::vector{15}) << "retry in the same process";
    EXPECT_EQ(Tree().Json(), damaged.Json()) << "and the new day has not begun";

    Put("Stats/PlayerDeaths", 0);
    EXPECT_EQ(LoadColony(Tree()), std::vector<int>());
    // The two failed loads must leave nothing behind, or the creatures and patches would now be
    // there several times.
    EXPECT_EQ(Puntos.creatures.creatures.size(), 2);
    EXPECT_EQ(Puntos.garden.gardenpatch.size(), 6);
    EXPECT_EQ(Puntos.events.bonusday, 1);
}

TEST_F(SaveAndLoad, EachSectionHasItsErrorCode) {
    FillColony();
    Puntos.events.evento = 1;
    SaveAll();
    SaveData::SaveSkins(true);
    Outbox::Save(Writer::Tutorial);
    SaveData::SaveAphidFarm();
    const Data whole = Tree();
    const struct {
        const char* path;
        Data value;
        // The codes expected when only this path is changed. An empty value removes the path.
        std::vector<int> codes;
    } cases[] = {{"Chambers/Food/level", {}, {1}},
                 {"Event/Hal4/Tot", {}, {2}},
                 {"Resources/Gems", {}, {2}},
                 {"SourcesInMap/Leaves/leaf0/ammount", 1, {3}},
                 {"InsectArmy/Army", "0231", {4}},
                 {"BlackAnts/Population/Soldiers", {}, {5}},
                 {"RedAnts/RedQueen", {}, {6}},
                 {"AphidFarm/Active", "x", {7}},
                 {"Garden/Watchedad", {}, {8}},
                 {"Frog/Day", {}, {31}},
                 {"InsectArmy/Defenders/Soldiers/defendingQueen", "x", {9}},
                 {"Premium/Skin2New/999", 1, {11}},
                 {"QuestsNew/999", "1-1", {12}},
                 {"Tutorial/Index", {}, {13}},
                 {"ColNew/999", 1, {15}}};
    for (const auto& row : cases) {
        // Each row starts from the whole tree, so the damage of one row cannot add its code to the
        // next.
        Data tree = whole;
        tree.Put(row.path, row.value);
        EXPECT_EQ(LoadColony(tree), row.codes) << row.path;
    }
    Data tree = whole;
    // Without the new skins the loader turns to the old layout. An unknown skin there gives 30,
    // not the 11 of the new layout.
    tree.Put("Premium/Skin2New", {});
    tree.Put("Premium/Skin2/200", 1);
    EXPECT_EQ(LoadColony(tree), std::vector{30});
}

TEST_F(SaveAndLoad, AnyBrokenValueIsACodeOrASkippedRecordButNeverACrash) {
    FillColony();
    Puntos.events.evento = 2;
    SaveAll();
    const Data whole = Tree();
    std::vector<std::string> leaves;
    const std::function<void(const Data&, const std::string&)> walk = [&](const Data& node, const std::string& path) {
        for (const auto& [key, child] : node.Children()) {
            // Inner nodes are collected as well as the ends of the branches, so whole sections are
            // also removed or replaced by a plain value.
            leaves.push_back(path + key);
            walk(child, path + key + "/");
        }
    };
    walk(whole, "");
    spdlog::set_level(spdlog::level::off);  // thousands of complaints
    // The empty value removes the node. The large numbers do not fit into 32 bits, 1e300 not even
    // into 64, and the last text is a mebibyte long.
    const Data broken[] = {{}, "x", "", "1-", "!!-_-!", -1, 99'999'999'999, 1e300, true, std::string(1 << 20, 'a')};
    for (const std::string& leaf : leaves) {
        for (const Data& value : broken) {
            Data tree = whole;
            tree.Put(leaf, value);
            // The returned codes do not matter here. The readers of the map records are called
            // too, since they take their values straight from the tree.
            ASSERT_NO_THROW({
                LoadColony(tree);
                ReadSources(tree);
                ReadBodies(tree);
                ReadCreature(tree);
                ReadVine(tree);
                ReadStrawberry(tree);
                ReadEventItem(tree);
                ReadUpgradeStart(tree, 2);
                ReadClan(tree);
            }) << leaf;
        }
    }
    spdlog::set_level(spdlog::level::info);
}

// Values outside their range are no damage: they are moved to the nearest limit and the load
// reports no code. Level 14 of the queen becomes 12 and -3 becomes 0.
TEST_F(SaveAndLoad, NumbersThatIndexTablesAreClamped) {
    SaveAll();
    Put("Chambers/Queen/level", 14);
    Put("Chambers/Honey/level", -3);
    Put("Bonus/fuse", 9);
    // A number inside quotation marks is still read as 95 before it is limited to 80.
    Put("BlackAnts/Population/Soldiers", "\"95\"");
    Put("InsectArmy/Stnum", 99);
    Put("InsectArmy/Lab/1", "99_0_-2");
    ASSERT_EQ(Reload(), std::vector<int>());
    EXPECT_EQ(Puntos.chambers[Chamber::Queen].level, 12);
    EXPECT_EQ(Puntos.chambers[Chamber::Honeydew].level, 0);
    EXPECT_EQ(Puntos.shops.hsfuselv, 5);
    EXPECT_EQ(Puntos.colony.antsoldierpop, 80);
    EXPECT_EQ(Puntos.creatures.storeplaces, 78);
    EXPECT_EQ(Puntos.creatures.GetCr(1)->lvhp, 10);
    EXPECT_EQ(Puntos.creatures.GetCr(1)->lvspeed, 0);
}

TEST_F(SaveAndLoad, CreaturesBeyondTheTwelfthGoToTheStorage) {
    SaveAll();
    // Types 1 to 14 in order. The first twelve stay, and 13 and 14 are put behind the stored type
    // 15, which makes three in the storage with 14 at the end.
    Put("InsectArmy/Army", "01100-02100-03100-04100-05100-06100-07100-08100-09100-10100-11100-12100-13100-14100");
    // A stored creature has no position, so its text ends with the skin: type 15, one star, skin
    // 0.
    Put("InsectArmy/Stored", "1510");
    ASSERT_EQ(Reload(), std::vector<int>());
    ASSERT_EQ(Puntos.creatures.creatures.size(), 12u);
    EXPECT_EQ(Puntos.creatures.creatures.back()->type, 12);
    ASSERT_EQ(Puntos.creatures.storedins.size(), 3u);
    EXPECT_EQ(Puntos.creatures.storedins.back()->type, 14);
}
