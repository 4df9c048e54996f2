/*
 * Checks how a raid ends and what its end changes: the texts on the screen, the stocks, the
 * rating, the statistics and the quests. A test sets the numbers of the raid in Puntos, then calls
 * the battle handler or presses a button, and compares Puntos and the labels with what is
 * expected. Puntos has to be filled before the handler is called, because the results are booked
 * within that call and the panels follow later, while time runs.
 */
#include "interface/colours.h"
#include "platform/stage/clock.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "pvp/battle/pvp_handler.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/leagues.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "state/story_quests.h"
#include "tests/pvp/raid_fixture.h"
#include "units/bonuses.h"

/// A raid in which nobody fights, so that only what the test does counts.
class RaidBattleTest : public RaidTest {
protected:
    // The end of a raid sets the scale to 0. It is shared by all tests, so without this the next
    // one would begin with a stopped clock.
    void TearDown() override { Clock::scale = 1; }
    static void Begin() {
        Raid();
        Empty();
    }
    /// From now on the raid is against another player, who offers this much of each stock.
    static void BeginRated(int offered) {
        // Begin() comes first, and the fields of the raid are overwritten after it. Equal ratings
        // make a win worth 15 points and a defeat cost 15. The -1 stands for a colony without a
        // chamber for insect parts.
        Begin();
        Puntos.raid.botbattle = false;
        Puntos.leagues.elorating = Puntos.raid.currentenemyelorating = 1200;
        Puntos.raid.pvpfungus = Puntos.raid.pvpleaf = Puntos.raid.pvpseed = offered;
        Puntos.raid.pvpinsectpart = -1;
    }
    // Needs an open raid, as the pointer is used unchecked. The handler is looked up on each call,
    // so the helpers below don't hold on to one from an earlier raid.
    static PVPHandler& Battle() { return *PVPHandler::The(); }
    static Label& Text(const char* path) { return Battle().owner.Need<Label>(path); }
    static const std::string& Says(const char* path) { return Text(path).Text(); }
    static bool Shows(const char* path) { return Battle().owner.Need(path).InScene(); }
};

TEST_F(RaidBattleTest, AfterThreeMinutesEverythingStandsStill) {
    Begin();
    EXPECT_EQ(Says("middle/timeleft"), "Time left: 02:59");
    const Colour calm = Text("middle/timeleft").colour;
    // Of 180 seconds 30.3 are left, which are shown as 00:30 in the calm colour. One second later
    // 29.3 are left and the colour changes; the last 29.3 bring the raid to its end.
    Run(149.7);
    EXPECT_EQ(Says("middle/timeleft"), "Time left: 00:30");
    EXPECT_EQ(Text("middle/timeleft").colour, calm);
    Run(1);
    EXPECT_EQ(Text("middle/timeleft").colour, alarmColour);
    Run(29.3);
    EXPECT_EQ(Says("timesuptext"), "Time is up");
    EXPECT_EQ(Clock::scale, 0);
    EXPECT_FALSE(Shows("resultpanel"));
    // The raid is decided, so a victory, a kill and the death of the player's ant must all be
    // without effect. The Defeat at the end shows that this call didn't turn the result.
    Battle().Win();
    Battle().CountKill(RaidScore::Creature);
    Fall("Player");
    EXPECT_EQ(Puntos.statistics.playerdeaths, 0);
    EXPECT_EQ(Battle().Score().Destroyed(), 0) << "too late";
    // The result panel comes although the scale is 0, so its delay doesn't depend on the game's
    // clock.
    Run(3);
    EXPECT_TRUE(Shows("resultpanel"));
    EXPECT_EQ(Says("resultpanel/resulttext"), "Defeat");
}

TEST_F(RaidBattleTest, TheLastUnitLosesTheRaid) {
    Begin();
    Puntos.raid.playerunits = 1;
    // The count alone ends nothing; the handler looks at it in this call. One unit is enough to go
    // on, and zero ends the raid.
    Battle().UpdateNumbers();
    EXPECT_FALSE(Battle().IsOver());
    Puntos.raid.playerunits = 0;
    Battle().UpdateNumbers();
    EXPECT_EQ(Says("timesuptext"), "You lost your army");
}

TEST_F(RaidBattleTest, WhatWasWonIsAtHomeAtOnce) {
    constexpr int winBattles = 1, winARaid = 17;
    BeginRated(500);
    // The win writes to quests by their index, up to 52 here, so both lists need an entry for
    // each. Every entry is an object of its own, otherwise progress in one would show in all of
    // them.
    for (auto* quests : {&Puntos.quests.misiones, &Puntos.quests.diarias}) {
        quests->clear();
        while (quests->size() < storyQuests.size()) quests->push_back(std::make_shared<Quest>(Quest{.quant = 99}));
    }
    // Holds indexes into diarias: the entry with index 1 is the one that must have counted the win
    // below.
    Puntos.quests.diariasix = {winBattles};
    Puntos.quests.tutorialcompleted = 0;
    Puntos.quests.tutindexcompleted = winARaid;
    // Level 12 has room for 100 + 500 = 600 fungus, while a leaf chamber of level 1 holds 50. One
    // stock is thus taken in full and the other is cut.
    Puntos.chambers[Chamber::Food].level = 12;
    Puntos.chambers[Chamber::Leaf].level = 1;
    Puntos.stock.fungusammount = 100;
    Puntos.stock.pheroammount = 4;
    // No time runs between this call and the checks up to the rank text, so everything must be
    // booked before the panel is seen.
    Battle().Win();
    EXPECT_EQ(Puntos.stock.fungusammount, 600);
    EXPECT_EQ(Puntos.stock.leafammount, 50) << "all that fits in";
    EXPECT_EQ(Puntos.leagues.elorating, 1215);
    EXPECT_EQ(Puntos.stock.pheroammount, 7);
    EXPECT_EQ((std::array{Puntos.statistics.pvpbattles, Puntos.statistics.pvpwins, Puntos.statistics.pvploses,
                          Puntos.statistics.botwins}),
              (std::array{1, 1, 0, 0}));
    // These two rise by 1 and the three in the next line by 3, the same number by which the
    // pheromones grew from 4 to 7.
    for (size_t quest : {42, 50}) EXPECT_EQ(Puntos.quests.misiones[quest]->amm, 1) << quest;
    for (size_t quest : {19, 38, 52}) EXPECT_EQ(Puntos.quests.misiones[quest]->amm, 3) << quest;
    EXPECT_EQ(Puntos.quests.diarias[winBattles]->amm, 1);
    EXPECT_EQ(Puntos.quests.tutindexcompleted, winARaid + 1);
    EXPECT_EQ(Says("resultpanel/fungus/got"), "500/500");
    // 500 won less the 50 that fit in.
    EXPECT_EQ(Says("resultpanel/leaf/extra"), "-450") << "of the 500, as there was no more room";
    EXPECT_EQ(Text("resultpanel/leaf/extra").colour, alarmColour);
    EXPECT_EQ(Says("resultpanel/insectp/got"), "0/0");
    EXPECT_EQ(Says("resultpanel/insectp/extra"), "+0");
    EXPECT_EQ(Says("resultpanel/ranktext"), "+15");
    // The pheromones take their time to appear on the panel; after 7 seconds the third must be
    // there.
    Run(7);
    EXPECT_TRUE(Shows("resultpanel/pheromones/place3/resphero3"));
    Battle().owner.Need<Button>("resultpanel/okbt").Press();
    Run(0.1);
    EXPECT_EQ(Stage::Scene(), "Scene01");
}

TEST_F(RaidBattleTest, GivingUpAgainstAPlayerCostsRating) {
    BeginRated(0);
    // The panel is opened by hand, as the button to confirm is inside it.
    Battle().owner.Need("cancelpanel").SetActive(true);
    Battle().owner.Need<Button>("cancelpanel/confirmcancelbt").Press();
    EXPECT_FALSE(Shows("cancelpanel") || Shows("solapacancel"));
    EXPECT_EQ(Says("timesuptext"), "Cancelled attack");
    // 1200 - 15. Giving up counts as a battle and as a defeat.
    EXPECT_EQ(Puntos.leagues.elorating, 1185);
    EXPECT_EQ((std::array{Puntos.statistics.pvpbattles, Puntos.statistics.pvpwins, Puntos.statistics.pvploses}),
              (std::array{1, 0, 1}));
    EXPECT_EQ(Says("resultpanel/ranktext"), "-15");
    EXPECT_EQ(Text("resultpanel/ranktext").colour, alarmColour);
}

TEST_F(RaidBattleTest, ATestRaidWinsNothing) {
    BeginRated(500);
    Puntos.raid.testdef = true;
    // There is plenty of room for the fungus, so the zeros below can't come from a full chamber.
    // The raid is also not against a bot, which leaves testdef as the reason.
    Puntos.chambers[Chamber::Food].level = 12;
    Battle().Win();
    EXPECT_EQ(Says("resultpanel/resulttext"), "Victory");
    EXPECT_EQ(Says("resultpanel/fungus/got"), "0/0");
    EXPECT_EQ((std::array{Puntos.stock.fungusammount, Puntos.stock.pheroammount, Puntos.statistics.pvpbattles,
                          Puntos.raid.gottenfungus}),
              (std::array{0, 0, 0, 0}));
    EXPECT_EQ(Puntos.leagues.elorating, 1200);
}

TEST_F(RaidBattleTest, QuorrilsQueenIsWorthOneOrdinaryPheromone) {
    Puntos.leagues.elorating = 10'000;
    Begin();
    // A raid against the bot: it counts as a bot win and not as a battle, and the rating stays as
    // it was.
    Battle().Win();
    EXPECT_EQ(Puntos.stock.pheroammount, 1);
    EXPECT_EQ((std::array{Puntos.statistics.pvpbattles, Puntos.statistics.botwins}), (std::array{0, 1}));
    EXPECT_EQ(Puntos.leagues.elorating, 10'000);
    EXPECT_EQ(Says("resultpanel/ranktext"), "0");
    EXPECT_EQ(Says("resultpanel/insectp/extra"), "") << "nothing comes on top";
    // Long enough for further stars and pheromones to appear, so that their absence means
    // something.
    Run(6);
    EXPECT_TRUE(Shows("middle/stars/place1/staronscreen1"));
    EXPECT_FALSE(Shows("middle/stars/place2/staronscreen2"));
    EXPECT_FALSE(Shows("resultpanel/pheromones/place2/resphero2"));
}

TEST_F(RaidBattleTest, WithoutAChamberForInsectPartsNoNumberIsShown) {
    Begin();
    Puntos.raid.pvpinsectpart = -1;
    Puntos.raid.pvpworkers = 4;
    Puntos.raid.pvpsoldiers = 5;
    Puntos.raid.pvpenemyunits = 12;
    Puntos.raid.playerarmy = 20;
    // Brings the numbers above into the labels. Of 12 enemy units, 4 are workers and 5 are
    // soldiers; one more is taken off, and the 2 that remain are shown as creatures.
    Battle().UpdateNumbers();
    EXPECT_EQ(Says("playerside/gotteninsectp/amount"), "");
    EXPECT_EQ(Says("enemyside/enemyinsectp/amount"), "");
    EXPECT_EQ(Says("enemyside/enemyunitscr/amount"), "2");
    EXPECT_EQ(Says("playerside/playerunits/amount"), "0");
}

TEST_F(RaidBattleTest, AFlowerOfTheGardenHelpsInTheRaid) {
    const auto flower = [](FlowerBonus type) {
        return std::make_shared<Flower>(Flower{.type = static_cast<int>(type)});
    };
    // Opens a new raid with the flowers that are in the garden now, so they have to be set before
    // the call. Unlike Begin() it leaves the raid's own units in place, and the soldiers among
    // them are needed at the end. The button belongs to the raid just opened.
    const auto open = [] {
        Raid();
        return Ref<Button>(Battle().owner.Need<Button>("recbts/fbonusbt"));
    };
    Puntos.garden.fbonus1 = flower(FlowerBonus::Loot);
    // A flower for loot has nothing to set off, so its button can't be pressed.
    EXPECT_FALSE(open()->pressable);

    Puntos.garden.fbonus1 = flower(FlowerBonus::Spitting);
    Ref<Button> button = open();
    button->Press();
    EXPECT_TRUE(One("Player").owner.Need("shooting").Active());
    EXPECT_FALSE(button->pressable);
    // The spitting flower can be used again after about 20 seconds.
    Run(20.5);
    EXPECT_TRUE(button->pressable);

    Puntos.garden.fbonus2 = flower(FlowerBonus::ToughSoldiers);  // takes precedence over the other
    button = open();
    button->Press();
    EXPECT_EQ(Stage::CountTag("Ranker"), 15);
    EXPECT_FALSE(button->pressable);
}
