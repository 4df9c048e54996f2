/*
 * Presses the buttons of the army's window and its storage, then checks the lists in memory, the
 * saved text and the messages. Tests that need creatures fill both lists with Own before they open
 * the window. The species numbers tell the creatures apart, so the order of a list shows who has
 * moved. Places are counted from 1 in the helpers, but from 0 in the paths of the interface.
 */
#include "army/army.h"
#include "army/army_menu.h"
#include "army/creature_storage.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/list_of.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/army.h"
#include "texts/limits.h"
#include "texts/shortages.h"

namespace {

class ArmyWindowTest : public SignedInTest {
protected:
    // Replaces both lists with new creatures that differ only in species; their other values stay
    // at the defaults, which the saved texts below rely on.
    static void Own(std::initializer_list<int> army, std::initializer_list<int> stored) {
        const auto fill = [](ListOf<DefInsect>& list, std::initializer_list<int> species) {
            list.clear();
            for (const int type : species) list.push_back(std::make_shared<DefInsect>(DefInsect{.type = type}));
        };
        fill(Puntos.creatures.creatures, army);
        fill(Puntos.creatures.storedins, stored);
    }
    static void OpenBoth() {
        Press("armybt");
        Press("armypanel/storage");
    }
    // Slot 3 is units/2 in the interface.
    static void PressSlot(int slot) { Press(("units/" + std::to_string(slot - 1) + "/creature").c_str()); }
    static void PressPlace(int place) { Press(("stunits/" + std::to_string(place - 1) + "/creature").c_str()); }
    static std::vector<int> Species(const ListOf<DefInsect>& list) {
        std::vector<int> species;
        for (const auto& creature : list) species.push_back(creature->type);
        return species;
    }
};

TEST_F(ArmyWindowTest, CreaturesCanBeSwappedWhenArmyAndStorageAreFull) {
    Own({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}, {13, 14, 15});
    OpenBoth();
    EXPECT_EQ(Told("armypanel/store"), std::string(Lang::atleastone));
    PressSlot(3);
    EXPECT_EQ(Told("armypanel/store"), std::string(Lang::storagefull));
    // A second press takes the choice back, so that next only the stored creature is chosen.
    PressSlot(3);
    PressPlace(1);
    EXPECT_EQ(Told("armypanel/store"), std::string(Lang::armyfull));
    EXPECT_EQ(Puntos.creatures.creatures.size(), 12u);

    // With one chosen on each side, the swap needs no free place, although each move alone was
    // refused.
    PressSlot(3);
    PressPlace(1);
    Press("armypanel/store");
    Run(0.5);
    EXPECT_EQ(Species(Puntos.creatures.creatures), (std::vector{1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}));
    // Each entry begins with the species in two digits: 14 and 15 have moved up, and 03 comes
    // last.
    EXPECT_EQ(Saved("InsectArmy/Stored").Text(), "1410-1510-0310");
    EXPECT_EQ(ArmyMenu::The()->selected.Count(), 0u);
}

TEST_F(ArmyWindowTest, OnASlowLineThoseAreMovedForWhomItWasPressed) {
    Own({1, 2, 3}, {});
    Press("armybt");
    SlowDown(2);
    // Each creature is unchosen right after the button was pressed, before the slow answer is in.
    // A move that looked at the choice only then would find nobody.
    for (const int slot : {1, 3}) {
        PressSlot(slot);
        Press("armypanel/store");
        PressSlot(slot);
    }
    // Another choice and a closed window must not change who is moved: species 2 stays.
    PressSlot(2);
    Press("armypanel/close");
    Until([] { return Puntos.creatures.storedins.size() > 1; }, 9);
    EXPECT_EQ(Species(Puntos.creatures.storedins), (std::vector{1, 3}));
}

TEST_F(ArmyWindowTest, TwoCanBeChosenAndTheFirstFreePlaceIsTaken) {
    Own({1, 2, 3}, {});
    Press("armybt");
    const auto& chosen = ArmyMenu::The()->selected;
    PressSlot(1);
    PressSlot(2);
    PressSlot(3);
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::canonly2));
    PressSlot(1);
    PressSlot(3);
    // Species 3 takes the place that species 1 left free in the choice, ahead of species 2, which
    // keeps its own.
    EXPECT_EQ(chosen.At(0)->type, 3);
    EXPECT_EQ(chosen.At(1)->type, 2);
    Army::Join({.type = 4});
    EXPECT_EQ(chosen.Count(), 0u) << "a newcomer redraws the army";
    EXPECT_TRUE(Sees("units/3/creature"));
}

// The creature in the creatures' chamber will need the last place.
TEST_F(ArmyWindowTest, TheOneBeingTamedHasItsPlaceInTheArmy) {
    Own({1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1}, {2});
    OpenBoth();
    // Eleven in the army and the one being tamed make twelve, so the stored creature is refused.
    // With tamingspecies at 0 the place is free, and the army grows to 12.
    for (const int tamed : {3, 0}) {
        Puntos.creatures.tamingspecies = tamed;
        PressPlace(1);
        Press("armypanel/store");
        Run(0.5);
        EXPECT_EQ(Puntos.creatures.creatures.size(), tamed ? 11u : 12u);
    }
}

TEST_F(ArmyWindowTest, NobodyMovesWhileOffline) {
    Own({1, 2}, {});
    OpenBoth();
    PressSlot(2);
    Services::SetOffline(true);
    Press("armypanel/store");
    Run(4);
    Services::SetOffline(false);
    // The wait shows that a press made offline is not carried out later.
    Run(10);
    EXPECT_EQ(Species(Puntos.creatures.creatures), (std::vector{1, 2}));
    // Species 2 is still chosen, so the button works again without another press on its slot.
    Press("armypanel/store");
    Run(0.5);
    EXPECT_EQ(Species(Puntos.creatures.storedins), (std::vector{2}));
}

TEST_F(ArmyWindowTest, TheOneThatWasMeantIsDiscarded) {
    Own({1, 2, 3, 4}, {5, 6});
    OpenBoth();
    PressSlot(2);
    PressPlace(1);
    Press("armypanel/discard");
    // Species 1 goes into storage, so the second slot now holds species 3. The confirmation must
    // still discard species 2, for which the panel was opened.
    Army::Store(Puntos.creatures.creatures[0]);  // the list shifts
    Press("armypanel/confirmpanel/confirm");
    EXPECT_EQ(Species(Puntos.creatures.creatures), (std::vector{3, 4}));

    PressPlace(1);
    Press("armypanel/discardstore");
    // Species 5 is gone and species 6 has moved up to its place. Confirming must remove nobody
    // else.
    Army::Release(Puntos.creatures.storedins[0]);  // it was removed in another way meanwhile
    Press("armypanel/confirmpanel/confirm");
    EXPECT_EQ(Species(Puntos.creatures.storedins), (std::vector{6, 1}));
    EXPECT_FALSE(Sees("armypanel/confirmpanel"));

    PressPlace(2);
    Press("armypanel/discardstore");
    Press("armypanel/confirmpanel/cancel");
    EXPECT_EQ(Puntos.creatures.storedins.size(), 2u);
    EXPECT_EQ(Saved("InsectArmy/Army").Text(), "03100-04100");
}

TEST_F(ArmyWindowTest, WhoMovesUpUnderAFingerIsNotChosen) {
    Own({1, 2, 3}, {});
    Press("armybt");
    // The spot is looked up once, since the later taps must land on it whoever stands there by
    // then.
    const Vec2 first = Aim("units/0/creature");
    Touches::Press(1, first);
    Run(0.05);
    // Species 1 disappears between press and lift, so the finger is lifted over species 2, for
    // which it was not meant.
    Army::Release(Puntos.creatures.creatures[0]);
    Touches::Lift(1);
    Run(0.5);
    EXPECT_EQ(ArmyMenu::The()->selected.Count(), 0u);
    Army::Release(Puntos.creatures.creatures[0]);
    Tap(first);
    EXPECT_EQ(ArmyMenu::The()->selected.Count(), 0u) << "nobody has seen it there yet";
    // After half a second the same tap counts, so a creature that has moved up is protected only
    // for a moment.
    Run(0.5);
    Tap(first);
    EXPECT_EQ(ArmyMenu::The()->selected.Count(), 1u);
}

TEST_F(ArmyWindowTest, AGoldenFlowerTurnsOnePlainCreatureGolden) {
    Own({10, 5, 11}, {10});
    Puntos.creatures.creatures[1]->stars = 2;
    // The duration counts uses here: the number falls to 1 after the first creature, and the
    // second one uses the flower up.
    Puntos.garden.flowerinv = {std::make_shared<Flower>(Flower{.type = 10, .oneuse = true, .duration = 2})};
    OpenBoth();
    EXPECT_EQ(Told("fbonusbt"), std::string(Lang::atleastone));
    for (const int refused : {2, 3}) {
        PressSlot(refused);
        EXPECT_EQ(Told("fbonusbt"), std::string(Lang::cantgolden));
        PressSlot(refused);
    }
    PressSlot(1);
    // One from the army and one from storage make two, which is one too many for the flower. The
    // next press on slot 1 leaves only the stored one.
    PressPlace(1);
    EXPECT_EQ(Told("fbonusbt"), std::string(Lang::selectone));
    PressSlot(1);
    EXPECT_EQ(Told("fbonusbt"), std::string(Lang::convertedgolden));
    EXPECT_EQ(Reads("fbonusbt/num"), "1");
    // By the pattern of the swap test a plain creature of species 10 would read 1010; the last
    // digit has changed to 1.
    EXPECT_EQ(Saved("InsectArmy/Stored").Text(), "1011");
    EXPECT_EQ(Saved("ColNew/10"), Data(2));
    EXPECT_TRUE(Saved("Garden/FlowerInv").Text().starts_with("10-1-"));

    PressSlot(1);
    Press("fbonusbt");
    EXPECT_TRUE(Puntos.garden.flowerinv.empty());
    EXPECT_FALSE(Interface::PressPath("fbonusbt").obstacle.empty()) << "there is none left";
}

TEST_F(ArmyWindowTest, PlacesAreBoughtOneByOne) {
    Puntos.stock.gems = 400;
    OpenBoth();
    for (const int places : {4, 5}) {
        const std::string lock = "stunits/" + std::to_string(places - 1) + "/lock";
        // Only the next place is for sale: while the fourth is being bought, the lock of the fifth
        // can't be pressed.
        EXPECT_FALSE(Interface::PressPath("stunits/" + std::to_string(places) + "/lock").obstacle.empty());
        Press(lock.c_str());
        auto& confirm = *Interface::Find("unlockpanel/confirm")->Get<Button>();
        // Two presses in a row must buy one place and pay once. The 400 gems are used up by
        // exactly two purchases, so a double payment would show in the totals below.
        confirm.Press();
        confirm.Press();
        ASSERT_TRUE(Until([] { return !Sees("unlockpanel"); }, 3));
        EXPECT_EQ(Puntos.creatures.storeplaces, places);
    }
    EXPECT_EQ(Told("stunits/5/lock"), std::string(Lang::nogems));
    EXPECT_FALSE(Sees("unlockpanel"));
    EXPECT_EQ(Saved("InsectArmy/Stnum"), Data(5));
    EXPECT_EQ(Saved("Resources/Gems"), Data(0));
    EXPECT_EQ(Puntos.statistics.gemspent, 400);
}

// Some texts are named differently from their fields: cooprewards fills cooptercompleted, and
// dungcleared fills fancleared. The three different values would reveal a mix-up.
TEST_F(ArmyWindowTest, StatisticsReadInThreeWays) {
    Puntos.statistics.redqueenskilled = 2;
    Puntos.statistics.cooprewards = 3;
    Puntos.statistics.dungcleared = 4;
    Press("armybt");
    Press("stats");
    EXPECT_EQ(Reads("redqueenskilled"), "Red queens killed: 2");
    EXPECT_EQ(Reads("cooptercompleted"), "Termite nest completed: 3");
    EXPECT_EQ(Reads("fancleared"), "Fire ant nest Cleared: 4");
    EXPECT_EQ(Reads("datestart"), "Start date: " + SaveData::DateStart());
}

TEST_F(ArmyWindowTest, NobodyIsLostForWantOfRoom) {
    Own({1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1}, {2, 2, 2});
    Puntos.stock.gems = 200;
    Army::Join({.type = 3});
    OpenBoth();
    // The newcomer finds twelve in the army and three in storage, and is shown in a fourth place
    // that hasn't been bought.
    EXPECT_TRUE(Sees("stunits/3/creature"));
    PressSlot(1);
    EXPECT_EQ(Told("armypanel/store"), std::string(Lang::storagefull));
    // The newcomer sits in the fourth place, so the purchase is made at the lock of the fifth. It
    // still raises storeplaces only from 3 to 4.
    Press("stunits/4/lock");  // the next place can still be bought
    Press("unlockpanel/confirm");
    ASSERT_TRUE(Until([] { return Puntos.creatures.storeplaces == 4; }, 3));
}

}  // namespace
