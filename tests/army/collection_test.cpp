#include <set>

#include "army/army.h"
#include "platform/picture/pictures.h"
#include "platform/stage/letters.h"
#include "platform/widgets/image.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/species.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class CollectionTest : public SignedInTest {
protected:
    static void Own(std::initializer_list<size_t> species, int as = 1) {
        for (const size_t each : species) Puntos.creatures.colnew[each] = as;
    }
    static void OpenCollection() {
        Press("armybt");
        Press("armypanel/collection");
    }
    static void OpenPage(int slot) { Press(("cards/" + std::to_string(slot) + "/creature").c_str()); }
    static int Cards() {
        int seen = 0;
        for (int slot = 0; slot < 9; ++slot) seen += Sees(("cards/" + std::to_string(slot) + "/creature").c_str());
        return seen;
    }
    static std::string Bars() {
        std::string all;
        for (const char* bar : {"hpbar", "dmgbar", "atksbar", "speedbar"}) {
            all += Reads((std::string("stats/") + bar + "num").c_str()) + " ";
        }
        return all;
    }
    /// Opens the question for a quality and confirms it.
    static void Buy(int quality) {
        Press(("upgrade" + std::to_string(quality) + "/lvupbt").c_str());
        Press("creaturepanel/confirmpanel/confirm");
        Run(0.5);
    }
};

TEST_F(CollectionTest, ArrowsLeadThroughAllThatWereEverOwned) {
    Own({1, 13, 23, 24, 100});  // there are no species with the last two ids
    OpenCollection();
    EXPECT_EQ(Cards(), 2);
    EXPECT_EQ(Reads("cards/1/creature/text"), "Christmas spider");
    OpenPage(0);
    EXPECT_EQ(Bars(), "33% 4% 52% 36% ");
    for (const char* next : {"Christmas spider", "Christmas crab", "Tarantula"}) {
        Press("creaturepanel/next");
        EXPECT_EQ(Reads("titletx"), next);
    }
    Press("creaturepanel/previous");
    EXPECT_EQ(Bars(), "97% 100% 26% 39% ");
    EXPECT_EQ(Reads("raritytx"), "Legendary");
    EXPECT_EQ(Reads("evtcrtx"), "Event creature");
    EXPECT_FALSE(Sees("goldv"));
}

// Two species at one place would hide each other.
TEST_F(CollectionTest, AllHaveACardAndAPage) {
    for (const Species& each : allSpecies) Puntos.creatures.colnew[static_cast<size_t>(each.id)] = 1;
    OpenCollection();
    int cards = Cards();
    for (int tab = 2; tab <= 10; ++tab) {
        Press(("tab" + std::to_string(tab)).c_str());
        cards += Cards();
    }
    EXPECT_EQ(cards, std::ssize(allSpecies));
    OpenPage(0);
    std::set<std::string> titles;
    for (size_t i = 0; i < allSpecies.size(); ++i) {
        titles.insert(Reads("titletx"));
        Run(0.1);  // it walks
        Press("creaturepanel/next");
    }
    EXPECT_EQ(titles.size(), allSpecies.size());
    EXPECT_EQ(Reads("titletx"), "Frog") << "the arrows lead round to the page opened first";
}

TEST_F(CollectionTest, AllHaveTheirPictures) {
    for (const Species& species : allSpecies) {
        const std::string word = LowerCase(species.tag);
        std::vector<std::string> names{species.Icon(), word + "/walk1"};
        if (!species.wildhp.Empty()) names.push_back(word + "/carcass8");
        if (species.TurnsGolden()) names.insert(names.end(), {word + "_gold/walk1", word + "_gold/carcass8"});
        for (const std::string& name : names) EXPECT_TRUE(Pictures::Find(name)) << name;
    }
}

TEST_F(CollectionTest, NewcomersAreThereAtTheNextOpening) {
    Own({1});
    OpenCollection();
    EXPECT_EQ(Cards(), 1);
    Press("collectionPanel/close");
    Army::Join({.type = 25});
    Press("armypanel/collection");
    EXPECT_EQ(Cards(), 2);
    Press("tab9");
    EXPECT_EQ(Cards(), 0);
    EXPECT_EQ(Reads("subtitletx"), "Crustaceans");
}

TEST_F(CollectionTest, WhatIsSpecialAboutASpeciesIsSaid) {
    Own({8, 12, 20, 34, 36});
    Own({10}, 2);
    OpenCollection();
    Press("tab10");
    EXPECT_TRUE(Interface::Find("cards/0/creature/icosp")->Get<Image>()->picture);
    OpenPage(0);
    EXPECT_EQ(Reads("spatkstx"), "Abilities: Flyer eater + Croak");
    EXPECT_FALSE(Sees("goldv"));
    Press("creaturepanel/close");
    Press("tab8");
    OpenPage(0);
    EXPECT_FALSE(Sees("spatkstx"));
    EXPECT_TRUE(Sees("goldv/glow"));
    Press("creaturepanel/close");
    Press("tab6");
    EXPECT_EQ(Reads("cards/7/creature/text"), "Emerald") << "its long name is too long for a card";
    OpenPage(6);
    EXPECT_TRUE(Sees("goldv"));
    EXPECT_FALSE(Sees("goldv/glow"));
}

TEST_F(CollectionTest, TheLabImprovesASpecies) {
    Own({1, 4});
    Puntos.creatures.GetCr(1)->lvhp = 1;
    Puntos.creatures.GetCr(4)->lvhp = 2;
    Puntos.stock.insectammount = 1000;
    Puntos.chambers[Chamber::Creatures].level = 3;
    OpenCollection();
    OpenPage(0);
    Press("labtab");
    Buy(1);
    EXPECT_EQ(Reads("toast/text"), "You need to upgrade the Creatures chamber first");
    EXPECT_TRUE(Sees("creaturepanel/confirmpanel"));

    Puntos.chambers[Chamber::Creatures].level = 4;
    auto& confirm = *Interface::Find("creaturepanel/confirmpanel/confirm")->Get<Button>();
    confirm.Press();
    confirm.Press();
    ASSERT_TRUE(Until([] { return !Sees("creaturepanel/confirmpanel"); }, 3));
    EXPECT_EQ(Puntos.stock.insectammount, 0);
    EXPECT_EQ(Reads("upgrade1/lvtx"), "Lv.2");
    EXPECT_EQ(Reads("upgrade1/perctx"), "+15%");
    EXPECT_EQ(Reads("upgrade1/pricetx"), "2500");
    EXPECT_EQ(Saved("InsectArmy/Lab/1").Text(), "2_0_0");

    Press("creaturepanel/next");
    EXPECT_EQ(Reads("upgrade1/perctx"), "+4%") << "bombardier beetles gain less";
}

TEST_F(CollectionTest, HighLevelsCostGemsAndEndAtTen) {
    Own({1});
    Puntos.creatures.GetCr(1)->lvspeed = 9;
    Puntos.stock.insectammount = 9500;
    Puntos.stock.gems = 349;
    Puntos.chambers[Chamber::Creatures].level = 12;
    OpenCollection();
    OpenPage(0);
    Press("labtab");
    Buy(3);
    EXPECT_EQ(Reads("toast/text"), "Not enough resources");
    Puntos.stock.gems = 350;
    Press("creaturepanel/confirmpanel/confirm");
    ASSERT_TRUE(Until([] { return !Sees("creaturepanel/confirmpanel"); }, 3));
    EXPECT_EQ(Puntos.stock.gems, 0);
    EXPECT_EQ(Puntos.statistics.gemspent, 350);
    EXPECT_EQ(Reads("upgrade3/perctx"), "+60%");
    EXPECT_EQ(Reads("upgrade3/pricetx"), "");
    EXPECT_FALSE(Interface::PressPath("upgrade3/lvupbt").obstacle.empty());
}

// The server answers slowly, and the player turns to the next page meanwhile.
TEST_F(CollectionTest, TheLabSellsWhatItsQuestionShows) {
    Own({1, 2});
    Puntos.stock.insectammount = 500;
    OpenCollection();
    OpenPage(0);
    Press("labtab");
    Press("upgrade2/lvupbt");
    for (const char* button : {"confirmpanel/confirm", "confirmpanel/cancel", "next"}) {
        Interface::Find(std::string("creaturepanel/") + button)->Get<Button>()->Press();
    }
    Run(1);
    EXPECT_EQ(Puntos.creatures.GetCr(1)->lvatksp, 1);
    EXPECT_EQ(Puntos.creatures.GetCr(2)->lvatksp, 0);
    EXPECT_EQ(Reads("upgrade2/lvtx"), "");
}

}  // namespace
