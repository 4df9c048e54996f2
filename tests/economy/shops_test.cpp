#include "state/shops.h"

#include <tuple>

#include "economy/gem_shop.h"
#include "economy/pheromones.h"
#include "homemap/move_player.h"
#include "homemap/player_disguise.h"
#include "interface/alerts.h"
#include "platform/widgets/image.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/leagues.h"
#include "state/quests.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/limits.h"
#include "texts/news.h"
#include "texts/shops.h"
#include "texts/shortages.h"
#include "units/fighter.h"

namespace {

class ShopsTest : public SignedInTest {
protected:
    static void Open(const char* tab) {
        if (!Sees("shoppanel")) Press("shopbt");
        Press(tab);
    }
    static Button& Find(const char* path) { return *Interface::Find(path)->Get<Button>(); }
};

TEST_F(ShopsTest, OnePressOneLevel) {
    Puntos.chambers[Chamber::Honeydew].level = 6;
    Puntos.stock.honeyammount = 525;
    Open("honeytab");
    EXPECT_EQ(Reads("honeypanel/cards/0/price"), "75");
    EXPECT_EQ(Reads("honeypanel/cards/0/bonus"), "");
    EXPECT_EQ(Reads("honeypanel/cards/8/bonus"), "10") << "ten soldiers come even without the bonus";
    for (const auto& [left, level, bonus, next] :
         {std::tuple{450, "Lv.1", "x2", "450"}, std::tuple{0, "Lv.2", "x3", "1200"}}) {
        Press("honeypanel/cards/0");
        Button& buy = Find("honeypanel/confirmpanel/buy");
        buy.Press();
        buy.Press();  // in a hurry
        ASSERT_TRUE(Until([] { return !Sees("honeypanel/confirmpanel"); }, 5));
        EXPECT_EQ(Puntos.stock.honeyammount, left);
        EXPECT_EQ(Reads("honeypanel/cards/0/level"), level);
        EXPECT_EQ(Reads("honeypanel/cards/0/bonus"), bonus);
        EXPECT_EQ(Reads("honeypanel/cards/0/price"), next);
    }
    EXPECT_EQ(Saved("Bonus/hon"), 2);
    EXPECT_EQ(Saved("Resources/Honeydew"), 0);
}

TEST_F(ShopsTest, WhatWasPressedIsWhatIsBought) {
    Puntos.chambers[Chamber::Honeydew].level = 6;
    Puntos.stock.honeyammount = 100;
    Open("honeytab");
    Press("honeypanel/cards/0");
    Find("honeypanel/confirmpanel/buy").Press();
    Find("honeypanel/confirmpanel/close").Press();
    Find("honeypanel/cards/1").Press();
    Run(1);
    EXPECT_EQ(Puntos.shops.hshonlv, 1);
    EXPECT_EQ(Puntos.shops.hswspeedlv, 0);
    EXPECT_TRUE(Sees("honeypanel/confirmpanel")) << "the other one is still being read about";
    Find("honeypanel/confirmpanel/buy").Press();
    Run(1);
    EXPECT_EQ(Puntos.shops.hswspeedlv, 1);
    EXPECT_EQ(Puntos.stock.honeyammount, 0);
}

TEST_F(ShopsTest, NobodyPaysMoreThanTheButtonSaid) {
    Puntos.chambers[Chamber::Honeydew].level = 6;
    Puntos.stock.honeyammount = 900;
    Open("honeytab");
    Press("honeypanel/cards/0");
    Button& buy = Find("honeypanel/confirmpanel/buy");
    buy.Press();
    Find("honeypanel/confirmpanel/close").Press();
    Find("honeypanel/cards/0").Press();  // before the answer comes
    buy.Press();
    Run(1);
    EXPECT_EQ(Puntos.stock.honeyammount, 825);
    EXPECT_EQ(Reads("honeypanel/confirmpanel/buy/price"), "450") << "it is still open, with the new price";
}

TEST_F(ShopsTest, TheFlytrapIsBoughtBeforeItIsTrained) {
    Puntos.shops.rsvhplv = 0;
    Open("resintab");
    const Image& plant = *Interface::Find("resinpanel/flytrap")->Get<Image>();
    EXPECT_FALSE(Find("resinpanel/cards/6").pressable);
    EXPECT_FALSE(plant.picture);
    Puntos.chambers[Chamber::Resin].level = 6;
    Puntos.stock.resineammount = 2500;
    Press("resinpanel/cards/5");
    Press("resinpanel/confirmpanel/buy");
    Run(1);
    EXPECT_EQ(Puntos.shops.rsvhplv, 1);
    EXPECT_TRUE(Find("resinpanel/cards/6").pressable);
    EXPECT_TRUE(plant.picture);
}

TEST_F(ShopsTest, TheEssenceNeedsAChamberForTheFindsAndAnAntToPutItOn) {
    Puntos.stock.gems = 150;
    Puntos.statistics.gemspent = 0;
    Puntos.chambers[Chamber::Honeydew].level = Puntos.chambers[Chamber::Resin].level = 0;
    Open("resintab");
    Press("resinpanel/cards/essence");
    EXPECT_EQ(Told("resinpanel/confirmpanel/gems"), std::string(Lang::cantstore));
    EXPECT_FALSE(Sees("confirm"));
    Puntos.chambers[Chamber::Honeydew].level = 1;
    Press("resinpanel/confirmpanel/gems");
    Fighter& ant = *MovePlayer::The()->owner.Get<Fighter>();
    ant.dead = true;
    Press("confirm");
    Run(1);
    EXPECT_EQ(Puntos.stock.gems, 150);
    ant.dead = false;
    Press("confirm");
    Run(1);
    EXPECT_EQ(Puntos.stock.gems, 0);
    EXPECT_EQ(Puntos.statistics.gemspent, 150);
    EXPECT_TRUE(PlayerDisguise::On());
    EXPECT_FALSE(Sees("shoppanel"));
    EXPECT_FALSE(Sees("confirm"));
}

TEST_F(ShopsTest, TheEssenceDoesNotShutTheShopForWhoLooksAtOtherGoods) {
    Puntos.chambers[Chamber::Resin].level = 6;
    Puntos.stock.resineammount = 300;
    Open("resintab");
    Press("resinpanel/cards/essence");
    Find("resinpanel/confirmpanel/buy").Press();
    Find("resinpanel/confirmpanel/close").Press();
    Open("honeytab");
    Press("honeypanel/cards/0");
    Run(1);
    EXPECT_TRUE(PlayerDisguise::On());
    EXPECT_TRUE(Sees("honeypanel/confirmpanel"));
}

TEST_F(ShopsTest, NoEssenceForAnEmptyHive) {
    Puntos.stock.gems = 150;
    Puntos.chambers[Chamber::Resin].level = 6;
    Puntos.stock.resineammount = 300;
    Puntos.shops.beetries = 9;
    Open("resintab");
    Press("resinpanel/cards/essence");
    EXPECT_EQ(Reads("resinpanel/confirmpanel/name"), "Daily rewards: 5/5");
    for (const char* way : {"resinpanel/confirmpanel/buy", "resinpanel/confirmpanel/gems"}) {
        Press(way);
        Run(1);
        EXPECT_EQ(Reads("toast/text"), std::string(Lang::maxrewards)) << way;
        Run(5);
    }
    EXPECT_EQ(Puntos.stock.gems, 150);
    EXPECT_EQ(Puntos.stock.resineammount, 300);
}

TEST_F(ShopsTest, GuestsMayLook) {
    Puntos.account.guest = true;
    Puntos.stock.gems = Puntos.stock.pheroammount = 0;
    const std::pair<const char*, std::vector<const char*>> presses[] = {
        {"pherotab", {"pheropanel/normal/attract", "pheropanel/rank/convert"}},
        {"honeytab", {"honeypanel/cards/0", "honeypanel/confirmpanel/buy"}},
        {"resintab", {"resinpanel/cards/essence", "resinpanel/confirmpanel/gems"}},
    };
    for (const auto& [tab, buttons] : presses) {
        Open(tab);
        for (const char* button : buttons) Press(button);
        Run(0.2);
        EXPECT_EQ(Reads("toast/text"), std::string(Lang::guestmode)) << tab;
        Run(5);
        if (Sees("confirmpanel/close")) Press("confirmpanel/close");
    }
}

// --- Pheromones ---

TEST_F(ShopsTest, PheromonesAreConvertedAndAttractACreature) {
    Puntos.leagues.elorating = 6000;
    Puntos.stock.pheroammount = 61;
    Puntos.stock.pherogoldammount = 1;
    Open("pherotab");
    Press("pheropanel/rank/convert");
    Puntos.stock.pheroammount = 62;  // won meanwhile
    Press("convpanel/convbt");
    Run(1);
    EXPECT_EQ(Puntos.stock.pheroplatammount, 7);
    EXPECT_EQ(Puntos.stock.pheroammount, 1);
    EXPECT_EQ(Puntos.stock.pherogoldammount, 0);

    Puntos.stock.pheroammount = 20;
    Press("pheropanel/rank/convert");
    Puntos.stock.pheroammount = 17;  // spent meanwhile
    EXPECT_EQ(Told("convpanel/convbt"), std::string(Lang::notenoughphero));
    EXPECT_EQ(Puntos.stock.pheroplatammount, 7);

    Puntos.map.insectinmap = MovePlayer::The()->owner;  // any object will do
    Press("pheropanel/plat/attract");
    Run(1);
    EXPECT_EQ(Puntos.stock.pheroplatammount, 7) << "there is a creature already";
    Puntos.map.insectinmap = nullptr;
    Press("shoppanel/close");
    Puntos.map.beemode = true;
    Open("pherotab");
    EXPECT_FALSE(Find("pheropanel/plat/attract").pressable) << "not from inside the hive";
    Press("shoppanel/close");
    Puntos.map.beemode = false;
    Open("pherotab");
    Press("pheropanel/plat/attract");
    Run(1);
    EXPECT_EQ(Puntos.stock.pheroplatammount, 4);
    EXPECT_TRUE(Puntos.map.insectinmap);
    EXPECT_EQ(Puntos.quests.misiones[24]->status, 1);
    EXPECT_EQ(Saved("NewPhero/Plat"), 4);
}

TEST_F(ShopsTest, NothingToConvertOpensNoPanel) {
    const std::tuple<int, int, int, std::string> cases[] = {
        // rating, normal, gold, says
        {3000, 0, 9, std::string(Lang::notenoughphero)},
        {6000, 0, 0, std::string(Lang::notenoughphero)},
        {2999, 9, 9, std::string(Lang::notenoughrank)},
    };
    Open("pherotab");
    for (const auto& [rating, normal, gold, says] : cases) {
        Puntos.leagues.elorating = rating;
        Puntos.stock.pheroammount = normal;
        Puntos.stock.pherogoldammount = gold;
        Press("pheropanel/rank/convert");
        EXPECT_EQ(Reads("toast/text"), says) << rating;
        EXPECT_FALSE(Sees("convpanel/convbt")) << rating;
        Run(5);
    }
}

TEST_F(ShopsTest, AHornetFollowsAHoneycombFiveTimesADay) {
    MovePlayer& ant = *MovePlayer::The();
    for (const auto& [before, comes] : {std::pair{4, true}, std::pair{5, false}}) {
        Puntos.map.insectinmap = nullptr;
        Puntos.shops.beetries = before;
        Puntos.stock.pheroplatammount = 3;
        Object& comb = *Stage::FindAlsoInactive("CombItem");
        comb.SetActive(true);
        ant.PickUpObject(comb);
        ASSERT_TRUE(ant.CarryingComb());
        Open("pherotab");
        Press("pheropanel/plat/attract");
        Run(1);
        EXPECT_EQ(Puntos.map.insectinmap->TagHas("Hornet"), comes) << Puntos.map.insectinmap->Tag();
        EXPECT_EQ(ant.CarryingComb(), !comes);
        EXPECT_EQ(Puntos.shops.beetries, 5);
        Alerts::The()->CloseWin();
    }
}

TEST(Pheromones, AreWorthMoreInHigherLeagues) {
    const std::tuple<int*, int, int, int, int> cases[] = {
        // into, normal, gold, platinum, worth
        {&Puntos.stock.pherogoldammount, 4, 0, 0, 1},    {&Puntos.stock.pherogoldammount, 2, 0, 0, 0},
        {&Puntos.stock.pheroplatammount, 0, 1, 0, 0},    {&Puntos.stock.pheroplatammount, 0, 3, 0, 2},
        {&Puntos.stock.pheroplatammount, 25, 0, 0, 2},   {&Puntos.stock.pherodiaammount, 14, 0, 0, 1},
        {&Puntos.stock.pherodiaammount, 14, 14, 14, 16},
    };
    for (const auto& [into, normal, gold, platinum, worth] : cases) {
        Puntos.stock.pheroammount = normal;
        Puntos.stock.pherogoldammount = gold;
        Puntos.stock.pheroplatammount = platinum;
        EXPECT_EQ(ConversionInto(into)->Worth(), worth) << normal << " " << gold << " " << platinum;
    }
    EXPECT_EQ(ConversionInto(&Puntos.stock.pheroammount), nullptr);
    Puntos.StartAfresh();
}

// --- Gems ---

TEST_F(ShopsTest, AVinegaroonComesAtWeekendsForTwiceAsMuchEachTime) {
    Puntos.stock.gems = 150;
    Puntos.chambers[Chamber::Parts].level = 5;
    Puntos.map.vinegemprice = 50;
    if (Object* there = Stage::Find("vine")) there->SetActive(false);
    Press("gembt");
    for (const auto& [weekend, chamber, says] : {std::tuple{false, 6, "Only available on weekends"},
                                                 std::tuple{true, 5, "Upgrade the Body parts chamber to level 6"}}) {
        Puntos.map.weekend = weekend;
        Puntos.chambers[Chamber::Parts].level = chamber;
        Press("goods/vinegaroon");
        EXPECT_EQ(Reads("toast/text"), says);
        Run(5);
    }
    Puntos.chambers[Chamber::Parts].level = 6;
    Press("goods/vinegaroon");
    Press("confirm");
    Run(1);
    EXPECT_EQ(Puntos.stock.gems, 100);
    EXPECT_EQ(Reads("goods/vinegaroon/price/gems"), "100");
    EXPECT_EQ(Saved("VineInMap/GPrice"), 100);
    EXPECT_TRUE(Stage::Find("vine"));
}

TEST_F(ShopsTest, OffersSayWhatTheySellAndWhatIsLost) {
    Puntos.stock.gems = 1000;
    Puntos.chambers[Chamber::Food].level = 1;
    Puntos.stock.fungusammount = Puntos.chambers.fungusmaxammount[1] - 100;
    const std::tuple<GemShop::Type, int, std::string, std::string> offers[] = {
        {GemShop::Shield, 12, "Purchase 12hs. shield for 100 gems?", ""},
        {GemShop::Fungus, 100, "Purchase 100 Fungus for 100 gems?", ""},
        {GemShop::Fungus, 300, "Purchase 300 Fungus for 100 gems?", "Warning: Excess resources will be lost"},
        {GemShop::Costume, 0, "Purchase ant skin for 100 gems?", ""},
        {GemShop::Vinegaroon, 1, "Attract a vinegaroon for 100 gems?", ""},
        {GemShop::ResourcePack, 3000, "Purchase 3000 Resources, 15 Battle Tokens for 100 gems?",
         "Warning: Excess resources will be lost"},
        {GemShop::PetColour, 1, "Purchase 1 Reroll pet aphid color for 100 gems?", "It's random"},
    };
    for (const auto& [type, amount, text, warning] : offers) {
        GemShop::ConfirmationWindow({.type = type, .ammount = amount, .price = 100, .give = [] {}});
        Frame();
        const Object& question = GemShop::The()->owner;
        EXPECT_EQ(question.Need<Label>("text").Text(), text);
        EXPECT_EQ(question.Need<Label>("warning").Text(), warning) << text;
    }
}

}  // namespace
