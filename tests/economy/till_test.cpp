#include "economy/till.h"

#include "colony/queen_ant.h"
#include "interface/alerts.h"
#include "interface/colony_menu.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/shortages.h"

namespace {

class TillTest : public SignedInTest {
protected:
    /// What the colony's tree holds right now: what a restart would find if the game were killed.
    Data Kept(const char* path) { return TheWorld().Look("us3", Colony(path)); }
    static ColonyMenu& Menu() { return *ColonyMenu::The(); }
};

struct Sale {
    const char* name;
    void (*prepare)();
    std::function<void()> press;
    const char *stock, *goods;
};

// Whenever the game is killed, both the price and the goods have been saved, or neither.
TEST_F(TillTest, AKilledGameHasSavedThePriceAndTheGoodsOrNeither) {
    const Sale sales[] = {
        {"a soldier", [] { Puntos.chambers[Chamber::Queen].level = 2; }, [] { QueenAnt::The()->BreedSoldiers(); },
         "Resources/Fungus", "BlackAnts/Population/Soldiers"},
        {"a chamber", [] { Menu().ClickRoom(Chamber::Leaf); }, [] { Menu().ClickBuildUpgrade(); }, "Resources/Fungus",
         "Chambers/Leaf/time"},
        {"finished for gems",
         [] {
             Menu().ClickRoom(Chamber::Leaf);
             ASSERT_TRUE(Menu().Upgrading(Chamber::Leaf));
         },
         [] { Menu().FinishwithGems(); }, "Resources/Gems", "Chambers/Leaf/level"},
        {"soldiers for gems",
         [] {
             Alerts::The()->CloseWin();
             Puntos.chambers[Chamber::Queen].level = 2;
             QueenAnt::The()->ClickBornWithGems();
             Frame();
         },
         [] { Press("confirm"); }, "Resources/Gems", "BlackAnts/Population/Soldiers"},
        {"another name",
         [] {
             Press("gembt");
             Press("namechange");
             TypeInto("nickpanel/entry/entrada", "AntC");
             Press("checkbt");
             ASSERT_TRUE(Until([] { return !Reads("nickinfo").empty(); }, 6));
         },
         [] { Press("confirmnickbt"); }, "Resources/Gems", "pInfo/nickname"},
    };
    Puntos.stock.fungusammount = 40;
    Puntos.stock.gems = 900;
    Puntos.chambers[Chamber::Food].level = 1;
    for (const Sale& sale : sales) {
        SCOPED_TRACE(sale.name);
        sale.prepare();
        SaveData::SaveResForced();
        Run(1);
        const Data price = Kept(sale.stock), goods = Kept(sale.goods);
        sale.press();
        for (int frame = 1; frame <= 30; ++frame) {
            Frame();
            EXPECT_EQ(Kept(sale.stock) != price, Kept(sale.goods) != goods) << "frame " << frame;
        }
        EXPECT_NE(Kept(sale.stock), price);
    }
}

TEST_F(TillTest, DealsWaitForTheirTurnAndCostAllOfThePriceOrNothing) {
    Puntos.stock.fungusammount = 8;
    Puntos.stock.leafammount = 3;
    int given = 0;
    const Till::Deal dear{.price = {{&Puntos.stock.fungusammount, 4}, {&Puntos.stock.leafammount, 4}},
                          .give = [&] { ++given; }},
        fair{.price = {{&Puntos.stock.fungusammount, 4}}, .give = [&] { ++given; }};
    EXPECT_FALSE(Wait(Till::Close(dear)));
    EXPECT_EQ(Puntos.stock.fungusammount, 8);
    const Answer<bool> first = Till::Close(fair), second = Till::Close(fair), third = Till::Close(fair);
    EXPECT_TRUE(Wait(first));
    EXPECT_TRUE(Wait(second));
    EXPECT_FALSE(Wait(third)) << "nothing is left to pay with";
    EXPECT_EQ(Puntos.stock.fungusammount, 0);
    EXPECT_EQ(given, 2);
}

TEST_F(TillTest, WhoLeavesHasGotAllThatWasPressedBefore) {
    SlowDown(0.45);  // with half a second, they would keep their order by chance
    std::string given;
    for (const char goods : std::string_view("abcd")) {
        Till::Close({.give = [&, goods] { given += goods; }});
        Run(0.03);
    }
    Press("exitbt");
    EXPECT_TRUE(Until(Stage::Quitting, 10));
    EXPECT_EQ(given, "abcd");
}

TEST_F(TillTest, WhatIsPressedBeforeALineBecomesSlowIsBoughtAllTheSame) {
    Services::FollowGameClock(OutsideClock::Now());
    Services::SetLag(3.5);  // the game takes it for broken at first
    const Answer<bool> first = Till::Close({.give = [] {}});
    Run(2);
    const Answer<bool> second = Till::Close({.give = [] {}});
    EXPECT_FALSE(Wait(first));
    EXPECT_TRUE(Wait(second));
}

TEST_F(TillTest, NobodyOvertakesADealThatOthersStillDecide) {
    const Answer<Ended> decided;
    const Answer<bool> offer = Till::Close({.agree = [=](auto&) { return decided; }, .give = [] {}});
    Run(0.5);
    Services::SetOffline(true);
    EXPECT_FALSE(Wait(Till::Close({.give = [] {}})));
    Services::SetOffline(false);
    const Answer<bool> next = Till::Close({.give = [] {}});
    Run(5);
    EXPECT_FALSE(next.Ready());
    decided.Give({Ended::Done});
    EXPECT_TRUE(Wait(next));
    EXPECT_TRUE(offer.Get());
}

TEST_F(TillTest, APriceInTwoKindsOfTokensIsPaidWholeOrNotAtAll) {
    int given = 0;
    const auto buy = [&] {
        const Till::Deal deal{.price = {{&Puntos.stock.seedtokens, 150}, {&Puntos.stock.flowertokens, 2}},
                              .give = [&] { ++given; }};
        return Wait(Till::Close(deal));
    };
    Puntos.stock.seedtokens = 300;
    Puntos.stock.flowertokens = 1;
    EXPECT_FALSE(buy());
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::notokens));
    EXPECT_EQ(Puntos.stock.seedtokens, 300);
    Puntos.stock.flowertokens = 4;
    EXPECT_TRUE(buy());
    EXPECT_EQ(Puntos.stock.seedtokens, 150);
    EXPECT_EQ(Puntos.stock.flowertokens, 2);
    EXPECT_EQ(given, 1);
}

// A clan takes 30 of the 40 that were offered.
TEST_F(TillTest, AnOfferIsReservedAndOnlyPaidIfOthersTakeIt) {
    int given = 0;
    const auto offer = [&](const Answer<Ended>& decided, bool& asked) {
        const Till::Deal gift{.price = {{&Puntos.stock.fungusammount, 40}},
                              .agree =
                                  [decided, &asked](Till::Deal& deal) {
                                      deal.price[0].amount = 30;
                                      asked = true;
                                      return decided;
                                  },
                              .give = [&] { ++given; }};
        return Till::Close(gift);
    };
    const auto canPay = [](int amount) {
        const Goods price{&Puntos.stock.fungusammount, amount};
        return Stocks::Cover({&price, 1});
    };
    const struct {
        Ended::How how;
        bool leaves;
        int left, given;
    } cases[] = {{Ended::Done, false, 20, 1}, {Ended::Refused, false, 50, 0}, {Ended::Done, true, 20, 0}};
    for (const auto& each : cases) {
        Puntos.stock.fungusammount = 50;
        given = 0;
        bool asked = false;
        const Answer<Ended> decided;
        const Answer<bool> closed = offer(decided, asked);
        ASSERT_TRUE(Until([&] { return asked; }));
        EXPECT_TRUE(canPay(10));
        EXPECT_FALSE(canPay(11));
        SaveData::SaveResForced();
        Run(0.5);
        EXPECT_EQ(Kept("Resources/Fungus").Whole(), 50) << "if the game is killed now, the player keeps it";

        if (each.leaves) Stage::Clear();
        decided.Give({each.how});
        EXPECT_EQ(Puntos.stock.fungusammount, each.left);
        EXPECT_TRUE(canPay(each.left));
        EXPECT_EQ(given, each.given);
    }
}

TEST_F(TillTest, QuittingWaitsUntilAnOfferIsPaid) {
    bool asked = false;
    const auto agree = [&](auto&) {
        asked = true;
        const DataNode place = Outbox::Colony().At("Premium/BD");
        return Database::Agree({place}, [place](auto&) { return std::vector<Put>{{place, 1}}; });
    };
    Puntos.stock.fungusammount = 50;
    Till::Close({.price = {{&Puntos.stock.fungusammount, 40}}, .agree = agree, .give = [] {}});
    ASSERT_TRUE(Until([&] { return asked; }));
    Stage::AskToQuit();
    ASSERT_TRUE(Until(Stage::Quitting, 2));
    EXPECT_EQ(Kept("Resources/Fungus"), Data(10));
}

// Others have taken or given something, and the game was killed before it got the answer.
TEST_F(TillTest, AnOldBillIsSettledOnceAtTheNextStart) {
    const std::string place = "Notis/" + Puntos.account.fbid + "/bill";
    Puntos.chambers[Chamber::Food].level = 4;
    for (const auto& [number, taken, left] : {std::tuple{7, 40, 10}, {8, -40, 90}}) {
        Puntos.stock.fungusammount = 50;
        TheWorld().Put("cl1", place, Till::Bill(number, {{&Puntos.stock.fungusammount, taken}}).value);
        for (const bool gone : {false, true}) {
            Stage::OpenScene("Scene01");
            Run(1);
            EXPECT_EQ(Puntos.stock.fungusammount, left);
            EXPECT_EQ(Kept("Resources/Fungus"), Data(left));
            EXPECT_EQ(!TheWorld().Look("cl1", place).Exists(), gone);
        }
    }
}

}  // namespace
