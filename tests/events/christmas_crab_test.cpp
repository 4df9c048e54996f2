#include "events/christmas_crab.h"

#include "events/seasonal_events.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/feasts.h"
#include "texts/limits.h"
#include "texts/shortages.h"

namespace {

/// The event's window is open, with the crab's window over it.
class ChristmasCrabTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.events.evento = 2;
        SeasonalEvents::The()->Started();
        ChristmasCrab::The()->Started();
        Puntos.events.xcrabbar = 3;
        Puntos.events.crabtokens = 1;
        Puntos.events.totalxcrabs = Puntos.events.xcrabtries = Puntos.creatures.tamingspecies = 0;
        Puntos.creatures.storedins.clear();
        Puntos.creatures.creatures.clear();
        for (size_t i = 0; i < 12; ++i) Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>());
        Puntos.creatures.storeplaces = 1;
        Press("eventbt");
        Press("eventpanel/coopbt");
    }
    static void Add() {
        Press("cooppanel/crab/addcrabbt");
        Run(1);
    }
};

TEST_F(ChristmasCrabTest, JoinsOnceForThreeWinsAndAToken) {
    Press("cooppanel/crab/addcrabbt");
    Press("cooppanel/crab/addcrabbt");
    Run(1);
    ASSERT_EQ(Puntos.creatures.storedins.size(), 1u);
    EXPECT_EQ(Puntos.creatures.storedins[0]->type, 23);
    EXPECT_EQ(Reads("cooppanel/crab/total"), "1/8");
    EXPECT_EQ(Reads("cooppanel/crab/tokens"), "0");
    EXPECT_EQ(Reads("cooppanel/crab/xcrabbar/text"), "0/3");
    EXPECT_EQ(Saved("Event/Xmas4/Totcrabs"), 1);
    EXPECT_EQ(Saved("Event/Xmas4/Tokens"), 0);
    EXPECT_EQ(Saved("Event/Xmas4/Crabpts"), 0);
}

TEST_F(ChristmasCrabTest, StaysAwayWhileSomethingIsMissing) {
    Services::SetOffline(true);
    Add();
    Run(4);
    Services::SetOffline(false);
    EXPECT_EQ(Puntos.events.crabtokens, 1);

    // A tamed creature takes the last place before the server has answered.
    Press("cooppanel/crab/addcrabbt");
    Puntos.creatures.storedins.push_back(std::make_shared<DefInsect>());
    Run(1);
    EXPECT_EQ(Puntos.creatures.storedins.size(), 1u);
    EXPECT_EQ(Puntos.events.crabtokens, 1);
    EXPECT_EQ(Puntos.events.xcrabbar, 3);

    Puntos.events.crabtokens = 0;
    EXPECT_EQ(Told("cooppanel/crab/addcrabbt"), std::string(Lang::nocrabtokens));
}

TEST_F(ChristmasCrabTest, AnotherTryTodayIsSoldWhileAWinIsWanted) {
    Puntos.events.xcrabtries = 1;
    Puntos.stock.gems = 349;
    Run(1);
    EXPECT_EQ(Told("cooppanel/win/reset"), std::string(Lang::maxrewards));
    Puntos.events.xcrabbar = 2;
    EXPECT_EQ(Told("cooppanel/create"), std::string(Lang::limitreached));
    EXPECT_EQ(Told("cooppanel/win/reset"), std::string(Lang::notenoughgems));
    Puntos.stock.gems = 350;
    Press("cooppanel/win/reset");
    Press("confirmpanel/confirm");
    Run(1);
    EXPECT_EQ(Saved("Resources/Gems"), 0);
    EXPECT_EQ(Saved("Event/Xmas4/Crabtries"), 0);
}

TEST_F(ChristmasCrabTest, ItsBoostersAreReservedUntilTheWindowCloses) {
    Puntos.stock.gems = 160;
    for (const char* booster : {"boosters/b1", "boosters/b2", "boosters/b3"}) Press(booster);
    EXPECT_EQ(Puntos.coop.boostaccgems, 150);
    Press("armybt");
    EXPECT_EQ(Puntos.coop.boostaccgems, 0);
    EXPECT_EQ(Puntos.stock.gems, 160);
    EXPECT_FALSE(Puntos.coop.boostextra || Puntos.coop.boostspeed);
}

}  // namespace
