#include "state/chambers.h"

#include "colony/queen_ant.h"
#include "interface/colony_menu.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"

namespace {

constexpr int queen = 0, leaves = 1, fungus = 2, parts = 5, creatures = 6, water = 9;

class ChambersTest : public HomeMapTest {
protected:
    static Object& Window() { return *Stage::FindAlsoInactive("anthillpanel"); }
    static void Press(const char* button) { Window().Need<Button>(button).Press(); }
    static std::string Said(const char* label) { return Window().Need<Label>(label).Text(); }
    static void ExpectMessage(const std::string& text) {
        ASSERT_TRUE(Stage::Find("window"));
        EXPECT_EQ(Stage::Find("window")->Need<Label>("text").Text(), text);
    }
    static void ExpectToast(const std::string& text) {
        ASSERT_TRUE(Stage::Find("toast"));
        EXPECT_EQ(Stage::Find("toast")->Need<Label>("text").Text(), text);
    }
};

TEST_F(ChambersTest, TheFirstChamberIsFreeAndBuiltOnce) {
    Puntos.quests.tutorialcompleted = Puntos.quests.tutindexcompleted = 0;
    Open();
    ColonyMenu& menu = *ColonyMenu::The();
    EXPECT_FALSE(QueenAnt::The()->readytoreceivefood);
    Press("nextlevel/build");
    Run(2);
    Press("nextlevel/build");  // impatient
    Run(7.9);
    EXPECT_TRUE(menu.Upgrading(fungus));
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 0);
    Run(0.2);
    EXPECT_FALSE(menu.Upgrading(fungus));
    EXPECT_EQ(Puntos.chambers[Chamber::Food].level, 1);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, 1);
    EXPECT_EQ(Puntos.quests.misiones[0]->status, 1);
    EXPECT_TRUE(QueenAnt::The()->readytoreceivefood);
    EXPECT_TRUE(Stage::Find("funguschamber"));
    EXPECT_FALSE(Stage::Find("fungusbarrier"));
    ExpectMessage("Upgrade complete!");
}

TEST_F(ChambersTest, AllOfThePriceIsTakenOrNothing) {
    struct Case {
        int chamber, level;
        int* first;
        int* second;
        int price, secondPrice;
    };
    constexpr Case cases[] = {
        {fungus, 1, &Puntos.stock.leafammount, nullptr, 10, 0},
        {queen, 1, &Puntos.stock.seedammount, nullptr, 15, 0},
        {queen, 5, &Puntos.stock.seedammount, &Puntos.stock.resineammount, 750, 7500},
        {parts, 0, &Puntos.stock.leafammount, &Puntos.stock.seedammount, 50, 50},
        {water, 11, &Puntos.stock.resineammount, &Puntos.stock.honeyammount, 99000, 9900},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(chambers[row.chamber].node);
        SetUp();
        Open({{fungus, 1}, {row.chamber, row.level}});
        ColonyMenu& menu = *ColonyMenu::The();
        menu.ClickRoom(row.chamber);
        *row.first = row.price;
        if (row.second) *row.second = row.secondPrice;
        int& last = *(row.second ? row.second : row.first);
        --last;
        Press("nextlevel/build");
        EXPECT_FALSE(menu.Upgrading(row.chamber));
        EXPECT_EQ(*row.first, row.second ? row.price : row.price - 1);
        ExpectToast("Not enough resources");

        ++last;
        Press("nextlevel/build");
        EXPECT_TRUE(menu.Upgrading(row.chamber));
        EXPECT_EQ(*row.first, 0);
        EXPECT_EQ(last, 0);
    }
}

TEST_F(ChambersTest, TheWindowReturnsToWhatWasFinished) {
    Open({{fungus, 1}});
    Puntos.stock.leafammount = 10;
    Press("nextlevel/build");
    ColonyMenu::The()->ClickRoom(leaves);
    EXPECT_EQ(Said("title"), "Leaf storage chamber");
    Run(10.1);
    EXPECT_EQ(Said("title"), "Food processing chamber Lv.2");
    EXPECT_EQ(Puntos.quests.misiones[4]->status, 1);

    for (int* stock : {&Puntos.stock.fungusammount, &Puntos.stock.leafammount, &Puntos.stock.seedammount,
                       &Puntos.stock.insectammount, &Puntos.stock.resineammount}) {
        *stock = 99999;
    }
    ColonyMenu::The()->ClickRoom(Chamber::Honeydew);
    EXPECT_FALSE(Puntos.map.aphidfarminmap);
    Press("nextlevel/build");
    Run(10.1);
    EXPECT_TRUE(Puntos.map.aphidfarminmap) << "the first honeydew chamber brings aphids";
}

TEST_F(ChambersTest, NothingIsAboveTheTopLevel) {
    Open({{leaves, 12}});
    Puntos.stock.fungusammount = 99999;
    ColonyMenu::The()->ClickRoom(leaves);
    EXPECT_EQ(Said("nextlevel/nextlv"), "Max ");
    EXPECT_FALSE(Window().Need("nextlevel/price/req1").Active());
    Press("nextlevel/build");
    ExpectToast("Chamber is at max level");
    EXPECT_EQ(Puntos.stock.fungusammount, 99999);
}

TEST_F(ChambersTest, TellsWhatTheNextLevelBrings) {
    struct Case {
        int chamber, level;
        const char* first;
        const char* second;
    };
    constexpr Case cases[] = {
        {queen, 3, "Soldiers Lv. 3", ""},  {fungus, 0, "Max 50", "Max 5"},
        {parts, 5, "Max 1000", "New"},     {creatures, 0, "Fusion\n75%", "Lv.1"},
        {creatures, 1, "Fusion\n80%", ""}, {creatures, 3, "Fusion\n90%", "Lv.2"},
        {creatures, 4, "Lv.3", ""},        {water, 8, "Max 3000", ""},
        {water, 9, "Max 4000", "New"},
    };
    Open();
    for (const Case& row : cases) {
        SCOPED_TRACE(std::string(chambers[row.chamber].node) + " " + std::to_string(row.level));
        Puntos.chambers[row.chamber].level = row.level;
        ColonyMenu::The()->ClickRoom(leaves);
        ColonyMenu::The()->ClickRoom(row.chamber);
        EXPECT_EQ(Said("nextlevel/unlock1/text"), row.first);
        EXPECT_EQ(Window().Need("nextlevel/unlock2").Active(), *row.second != 0);
        if (*row.second) {
            EXPECT_EQ(Said("nextlevel/unlock2/text"), row.second);
        }
    }
}

}  // namespace
