#include "colony/queen_ant.h"
#include "interface/colony_menu.h"
#include "interface/load_text.h"
#include "interface/menus.h"
#include "interface/resource_display.h"
#include "interface/touch_menu.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"
#include "texts/chambers.h"
#include "texts/common.h"
#include "texts/interface.h"
#include "texts/map.h"

namespace {

class DisplayTest : public HomeMapTest {
protected:
    static void Refresh() {
        Menus::UpdateResources();
        Stage::RunFrame(1.0 / 60);
    }
    static std::string Said(const char* name) { return Stage::FindAlsoInactive(name)->Get<Label>()->Text(); }
};

TEST_F(DisplayTest, ShowsStocksAndWhichChamberIsFull) {
    Open({{2, 1}, {1, 2}});
    Puntos.stock.fungusammount = 49;
    Puntos.stock.leafammount = -3;
    Refresh();
    EXPECT_EQ(Said("foodtext"), "49/50");
    EXPECT_EQ(Said("exclamfood"), "");
    EXPECT_EQ(Said("leaftext"), "0/100");
    EXPECT_FALSE(Stage::Find("seedtext"));  // there is no chamber for them

    Puntos.stock.fungusammount = 50;
    Refresh();
    EXPECT_EQ(Said("exclamfood"), "!");
    EXPECT_EQ(Said("goingontext"), "Food processing chamber: \nAt maximum capacity");
}

TEST_F(DisplayTest, TheStatusLineShowsTheLastOfSeveralThings) {
    Open({{2, 1}, {3, 1}});
    Puntos.stock.fungusammount = 50;
    Puntos.colony.antworkerpop = Puntos.colony.idleants = 1;
    Refresh();
    EXPECT_EQ(Said("goingontext"), "No source for leaves selected");

    Puntos.map.sourceleaf = SourceAt("leaf1").owner;
    Puntos.map.sourcseed = true;
    Refresh();
    EXPECT_EQ(Said("goingontext"), "There are idle workers.");
    EXPECT_EQ(Said("idlexclamtext"), "!");

    Puntos.colony.idleants = 0;
    ASSERT_TRUE(QueenAnt::The()->readytoreceivefood);
    Refresh();
    EXPECT_EQ(Said("goingontext"), "The queen is hungry.");
    EXPECT_EQ(Said("idlexclamtext"), "");

    Puntos.map.sourcseed = false;
    Refresh();
    EXPECT_EQ(Said("goingontext"), "No source for seeds selected");
}

TEST_F(DisplayTest, TheStatusLineFadesAndComesBackAfterAWindow) {
    Open({{2, 1}});
    Puntos.colony.antworkerpop = 1;
    Refresh();
    const auto seen = [] { return Stage::FindAlsoInactive("goingontext")->Get<Label>()->alpha; };
    Run(1);
    ASSERT_EQ(Said("goingontext"), "No source for leaves selected");
    EXPECT_EQ(seen(), 1);
    Run(15);
    EXPECT_EQ(seen(), 0);
    Menus::The()->ClickOptions();
    Run(0.5);
    Menus::The()->ClickOptions();
    Run(0.5);
    EXPECT_EQ(seen(), 1);
}

TEST_F(DisplayTest, WhatWasClaimedFliesToItsNumberAndLeavesNothingBehind) {
    Open({{2, 1}, {1, 1}});
    Refresh();
    const Object& display = ResourceDisplay::The()->owner;
    const auto flying = [&] {
        return std::ranges::count_if(display.Children(), [](const Object* part) { return part->Name() == "won"; });
    };
    Puntos.stock.gems += 5;
    Puntos.stock.leafammount += 20;
    Puntos.stock.seedammount += 20;  // which has no number without its chamber
    ResourceDisplay::FlyClaimed();
    Refresh();
    EXPECT_EQ(flying(), 2);
    ResourceDisplay::FlyClaimed();  // nothing new
    EXPECT_EQ(flying(), 2);
    Run(1.5);
    EXPECT_EQ(flying(), 0);
    EXPECT_EQ(display.Need("stocks/gems").LocalScale(), Vec2(1, 1));
}

TEST_F(DisplayTest, PricesTheMissingSoldiers) {
    Open();
    Puntos.colony.soldiersbreeding = 2;
    Puntos.colony.antsoldierpop = 47;
    Refresh();
    EXPECT_EQ(Said("breedgemcost"), "3");
    EXPECT_EQ(Said("breedingx"), "Breeding 2 Soldiers");
    Puntos.colony.antsoldierpop = 48;
    Refresh();
    EXPECT_EQ(Said("breedgemcost"), "-");
}

TEST_F(DisplayTest, AnotherLanguageIsSpokenAtOnce) {
    Open({{2, 1}});
    constexpr int german = 7;
    Lang::lang = german;
    LoadText::ChangeText();
    EXPECT_EQ(Stage::FindAlsoInactive("colonybt")->Need<Label>("caption").Text(), Lang::colony[german]);
    EXPECT_EQ(Stage::FindAlsoInactive("anthillpanel")->Need<Label>("title").Text(),
              Join({Lang::funguschamber, " ", Lang::level, 1}));
    Lang::lang = 0;
}

// Translations are longer than the words for which a window was made.
TEST_F(DisplayTest, EveryTextFitsItsPlaceInEveryLanguage) {
    const auto expectFit = [](const char* window) {
        for (Object* object : Stage::FindAlsoInactive(window)->Everything()) {
            const auto* label = object->Get<Label>();
            if (!label || label->size.x == 0 || label->size.y == 0) continue;
            const Vec2 written = label->OwnSize();
            EXPECT_LE(written.x, label->size.x + 1) << Lang::lang << " " << object->Path() << ": " << label->Text();
            EXPECT_LE(written.y, label->size.y + 1) << Lang::lang << " " << object->Path() << ": " << label->Text();
        }
    };
    Open();
    for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = 11;
    for (int language : {0, 1, 2, 3, 4, 5, 7, 8}) {
        Lang::lang = language;
        LoadText::ChangeText();
        TouchMenu::The()->Show(Lang::soldierarmy, "icon/army", TouchMenu::Disband, "40");
        expectFit("scripter");
        for (int chamber = 0; chamber < static_cast<int>(std::size(chambers)); ++chamber) {
            ColonyMenu::The()->ClickRoom(chamber);
            expectFit("anthillpanel");
        }
    }
    Lang::lang = 0;
}

}  // namespace
