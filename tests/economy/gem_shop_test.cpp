#include "economy/gem_shop.h"

#include "interface/alerts.h"
#include "platform/services/server_time.h"
#include "platform/widgets/list.h"
#include "pvp/matching/find_opponent.h"
#include "server/epoch.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/feasts.h"
#include "texts/shortages.h"

namespace {

class GemShopTest : public SignedInTest {
protected:
    static Button& Find(const char* path) { return *Interface::Find(path)->Get<Button>(); }
    /// The server's clock follows real time, which hardly passes in a test.
    static void NextSecond() {
        ServerTime::Learn(ServerTime::Milliseconds() - from1900To1970 + 1000);
        Run(0.1);
    }
    static void Confirm() {
        Press("confirmpanel/confirm");
        Run(1);
    }
};

TEST_F(GemShopTest, BattleTokensAreSoldInThreeAmounts) {
    Puntos.stock.gems = 1100;
    Puntos.raid.pherobdaily = 3;
    Press("gembt");
    Press("goods/tokens");
    int gems = 1100, tokens = 3;
    for (const auto& [card, price, amount] :
         {std::tuple{"amounts/cards/0", 100, 30}, {"amounts/cards/1", 300, 100}, {"amounts/cards/2", 700, 250}}) {
        EXPECT_EQ(Reads((std::string(card) + "/price/gems").c_str()), std::to_string(price));
        Press(card);
        EXPECT_EQ(Reads("confirmpanel/title"), "Purchase confirmation");
        Confirm();
        EXPECT_EQ(Puntos.stock.gems, gems -= price);
        EXPECT_EQ(Reads("pherobdailyamm"), std::to_string(tokens += amount));
    }
    EXPECT_EQ(Saved("Premium/PheroBattles"), 383);
    Press("amounts/cards/0");
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::notenoughgems));
    EXPECT_FALSE(Sees("confirmpanel"));
}

/// Whatever is bought a second time, or where it can't help, isn't paid unless it brings as much again.
TEST_F(GemShopTest, NothingIsPaidForNothing) {
    const std::map<std::string_view, int64_t (*)()> brought = {
        {"shields", [] { return (FindOpponent::The()->ShieldLeft() + 60) / 3600; }},
        {"tokens", [] { return int64_t{Puntos.raid.pherobdaily}; }},
        {"fungus", [] { return int64_t{Puntos.stock.fungusammount}; }},
        {"vinegaroon", [] { return int64_t{Stage::Find("vine") != nullptr}; }},
        {"aphids", [] { return int64_t{Puntos.map.aphidfarminmap}; }},
        {"strawberry", [] { return int64_t{Puntos.map.strawberry->Active()}; }},
    };
    Puntos.map.weekend = true;
    for (const auto chamber : {Chamber::Queen, Chamber::Parts, Chamber::Honeydew}) Puntos.chambers[chamber].level = 6;
    Puntos.chambers[Chamber::Food].level = 4;
    Puntos.stock.fungusammount = 0;
    Puntos.stock.gems = 10'000;
    Press("gembt");
    for (const Object* card : Interface::Find("gempanel/goods")->Get<List>()->Entries()) {
        const std::string name = card->Name();
        if (!card->Active() || name == "advert" || name == "skins" || name == "namechange") continue;
        SCOPED_TRACE(name);
        ASSERT_TRUE(brought.contains(name));
        const auto owned = brought.at(name);
        int64_t first = 0;
        for (int purchase = 0; purchase < 3; ++purchase) {
            const int gems = Puntos.stock.gems;
            const int64_t before = owned();
            Find(("goods/" + name).c_str()).Press();
            Run(1);
            if (Sees("amounts/cards/0")) Press("amounts/cards/0");
            if (Sees("confirmpanel")) Confirm();
            if (Sees("amounts/close")) Press("amounts/close");
            Run(2);
            for (int news = 0; news < 3 && Sees("window/ok"); ++news) {  // a new creature is announced
                Press("window/ok");
                Run(1);
            }
            const int64_t gain = owned() - before;
            if (purchase == 0) first = gain;
            EXPECT_GT(first, 0);
            EXPECT_EQ(gain, Puntos.stock.gems < gems ? first : 0) << "purchase " << purchase;
        }
    }
}

TEST_F(GemShopTest, NothingIsSoldThatARestartMakesCheaper) {
    for (const auto chamber : {Chamber::Parts, Chamber::Honeydew}) Puntos.chambers[chamber].level = 6;
    Puntos.map.weekend = true;
    Puntos.map.aphidfarminmap = 0;
    Puntos.map.aphidtimelast = ServerSecond() - Puntos.map.aphidtimer - 5;
    Puntos.map.vinegemprice = 200;
    Puntos.events.lastday = ServerDay() - 1;
    Press("gembt");
    for (const char* card : {"goods/aphids", "goods/vinegaroon"}) {
        EXPECT_EQ(Told(card), std::string(Lang::restart2)) << card;
        EXPECT_FALSE(Sees("confirmpanel")) << card;
    }
    Puntos.quests.diariascompleted = 4;
    EXPECT_EQ(Told("goods/aphids"), std::string(Lang::claimfirst)) << "the bonus for all four would be lost";
}

TEST_F(GemShopTest, AStrawberryLiesThereForADay) {
    Puntos.stock.gems = 249;
    Puntos.statistics.gemspent = 0;
    Press("gembt");
    Press("goods/strawberry");
    Confirm();
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::notenoughgems));
    EXPECT_FALSE(Puntos.map.strawberry->Active());

    Puntos.stock.gems = 500;
    Find("confirmpanel/confirm").Press();
    Find("confirmpanel/confirm").Press();
    Run(2);
    EXPECT_EQ(Puntos.stock.gems, 250) << "one strawberry, however often it is pressed";
    EXPECT_EQ(Puntos.statistics.gemspent, 250);
    EXPECT_TRUE(Puntos.map.strawberry->Active());
    EXPECT_FALSE(Find("goods/strawberry").pressable);
    NextSecond();
    EXPECT_TRUE(Reads("goods/strawberry/lasts/time").starts_with("23h 59m")) << Reads("goods/strawberry/lasts/time");
    EXPECT_EQ(Saved("Premium/Fruit/Type"), 1);
    EXPECT_EQ(Saved("Premium/Fruit/Timer"), Puntos.map.fruittimer);

    Puntos.map.fruittimer -= 86'400;
    NextSecond();
    EXPECT_FALSE(Puntos.map.strawberry->Active());
    EXPECT_TRUE(Find("goods/strawberry").pressable);
    EXPECT_TRUE(Sees("goods/strawberry/price"));
}

TEST_F(GemShopTest, ThePackTakesThePlaceOfTheFungusWhenTheMapOpens) {
    for (const auto chamber : {Chamber::Food, Chamber::Leaf, Chamber::Seed}) Puntos.chambers[chamber].level = 0;
    Press("gembt");
    EXPECT_FALSE(Sees("goods/fungus"));
    EXPECT_TRUE(Sees("goods/advert"));
    Press("gempanel/close");
    for (const auto chamber : {Chamber::Food, Chamber::Leaf, Chamber::Seed}) Puntos.chambers[chamber].level = 10;
    Press("gembt");
    EXPECT_TRUE(Sees("goods/fungus"));
    EXPECT_FALSE(Sees("goods/pack"));
}

}  // namespace
