#include "army/fusion.h"

#include "army/army.h"
#include "army/army_menu.h"
#include "garden/flower_bonuses.h"
#include "interface/game_window.h"
#include "platform/stage/random.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/list_of.h"
#include "state/quests.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/army.h"
#include "texts/limits.h"

namespace {

class FusionTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.chambers[Chamber::Creatures].level = 3;
        Puntos.chambers[Chamber::Parts].level = 3;
        Puntos.stock.insectammount = 30;
    }
    static void Own(std::initializer_list<DefInsect> army) {
        Puntos.creatures.creatures.clear();
        for (const DefInsect& each : army) Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>(each));
        ArmyMenu::ShowArmy();
    }
    /// With the creatures in these two places.
    static void OpenFor(int first, int second) {
        if (!Sees("armypanel")) Press("armybt");
        for (const int slot : {first, second}) Press(("units/" + std::to_string(slot - 1) + "/creature").c_str());
        Press("armypanel/fuse1");
    }
    /// Raises the chance with a flower. With 100 percent, fusing always works.
    static void HelpBy(float percent) {
        const int64_t now = Puntos.account.nettime / 1000;
        Puntos.garden.fbonus1 =
            std::make_shared<Flower>(Flower{.type = 11, .duration = 9999, .percent = percent, .starttime = now});
        FlowerBonuses::The()->Started();
    }
    static bool Fused() { return Puntos.statistics.fuseattempts > 0; }
    static constexpr DefInsect scorpion{.stars = 2, .type = 5};
};

TEST_F(FusionTest, EveryBonusRaisesTheChance) {
    Own({{.stars = 2, .type = 5, .pos = 3}, scorpion});
    Puntos.chambers[Chamber::Creatures].level = 2;
    Puntos.shops.hsfuselv = 4;
    Puntos.clan.hasclan = Puntos.clan.clp5 = true;
    Puntos.clan.clfuse = std::max<int64_t>(Puntos.account.nettime / 1000, 1);  // bought just now
    Puntos.clan.perkindex = 1;
    Puntos.stock.gems = 300;
    HelpBy(7.5f);
    const auto kept = Puntos.creatures.creatures[1];
    OpenFor(2, 1);
    Puntos.chambers[Chamber::Creatures].level = 3;  // an upgrade is complete while the panel is open
    Run(0.1);
    EXPECT_EQ(Reads("fusenumber"), "62.5%");
    Press("bt25");
    EXPECT_EQ(Reads("fusenumber"), "87.5%");
    Press("fuse2");
    Press("confirmpanel/confirm");
    ASSERT_TRUE(Until(Fused, 3));

    EXPECT_EQ(Puntos.creatures.creatures, ListOf<DefInsect>{kept}) << "the one chosen first stays";
    EXPECT_EQ(kept->stars, 2 + Puntos.statistics.fusesuccess);
    EXPECT_EQ(kept->pos, 3) << "the nest keeps its guard";
    EXPECT_EQ(Puntos.statistics.fusesuccess + Puntos.statistics.fusefails, 1);
    EXPECT_EQ(Puntos.statistics.gemspent, 300);
    EXPECT_EQ(Puntos.quests.misiones[33]->amm, 1);
    EXPECT_EQ(Puntos.quests.misiones[40]->amm, 1);
    Run(0.5);
    EXPECT_EQ(Saved("InsectArmy/Army").Text(), "05" + std::to_string(kept->stars) + "03");
    EXPECT_EQ(Saved("Stats/GemFuse25"), Data(1));
    EXPECT_EQ(Saved("Stats/FuseAttempts"), Data(1));
    EXPECT_EQ(Saved("Resources/Gems"), Data(0));
    EXPECT_EQ(Puntos.stock.insectammount, 0);
}

TEST_F(FusionTest, ARollOfTheChanceItselfStillWins) {
    std::set<int> rolls;
    for (uint64_t seed = 1; seed < 1500; ++seed) {
        Random::Seed(seed);
        const int roll = Random::Whole(0, 101);
        rolls.insert(roll);
        for (const float chance : {0.f, 87.5f, 100.f}) {
            Random::Seed(seed);
            ASSERT_EQ(FusionWorks(chance), static_cast<float>(roll) <= chance) << roll << " of " << chance;
        }
    }
    EXPECT_EQ(rolls.size(), 101u);
}

TEST_F(FusionTest, OnlyTwoOfAKind) {
    const DefInsect golden{.type = 1, .skin = 1}, four{.stars = 4, .type = 6};
    Own({{.type = 1}, golden, {.type = 2}, {.stars = 2, .type = 1}, four, four});
    const struct {
        int first, second;
        Text told;
    } cases[] = {
        {1, 2, Lang::notsametype}, {1, 3, Lang::notsametype}, {1, 4, Lang::notsamestars}, {5, 6, Lang::alreadymax}};
    for (const auto& each : cases) {
        Until([] { return !Sees("toast"); });
        OpenFor(each.first, each.second);
        Run(0.3);
        EXPECT_EQ(Reads("toast/text"), std::string(each.told));
        EXPECT_FALSE(Sees("fusePanel"));
        Press("armybt");
        Run(0.3);
    }
}

TEST_F(FusionTest, NothingIsLostWhileOfflineNorFusedLater) {
    Own({{.type = 1}, {.type = 1}});
    Puntos.stock.insectammount = 15;
    OpenFor(1, 2);
    Services::SetOffline(true);
    Press("fuse2");
    ASSERT_TRUE(Until([] { return Interface::PressPath("fusePanel/fuse2").obstacle.empty(); }, 3.5));
    Press("fuse2");
    Press("fusePanel/close");
    Services::SetOffline(false);
    Run(60);
    EXPECT_EQ(Puntos.creatures.creatures.size(), 2u);
    EXPECT_EQ(Puntos.stock.insectammount, 15);
}

TEST_F(FusionTest, WhoCallsAFusionOffCanBeginAnotherAtOnce) {
    Own({{.type = 1}, {.type = 1}, {.type = 2}, {.type = 2}});
    SlowDown(2);
    OpenFor(1, 2);
    Press("fuse2");
    Press("fusePanel/close");
    OpenFor(3, 4);
    Press("fuse2");
    EXPECT_TRUE(Until(Fused, 9));
    Run(5);
    EXPECT_EQ(Puntos.creatures.creatures.size(), 3u);
    EXPECT_EQ(Puntos.creatures.creatures[1]->type, 1) << "both are still there";
    EXPECT_EQ(Puntos.stock.insectammount, 15) << "only one was paid";
}

TEST_F(FusionTest, TheTwoThatWereMeantAreFused) {
    Own({{.type = 2}, {.type = 1}, {.type = 1}, {.type = 3}});
    HelpBy(100);
    OpenFor(2, 3);
    Army::Store(Puntos.creatures.creatures[0]);  // the list shifts
    const auto kept = Puntos.creatures.creatures[0], other = Puntos.creatures.creatures[2];
    Press("fuse2");
    ASSERT_TRUE(Until(Fused, 3));
    EXPECT_EQ(Puntos.creatures.creatures, (ListOf<DefInsect>{kept, other}));
    EXPECT_EQ(kept->stars, 2);
}

TEST_F(FusionTest, OneThatHasLeftIsNotFused) {
    Own({{.type = 1}, {.type = 1}});
    OpenFor(1, 2);
    Army::Store(Puntos.creatures.creatures[1]);
    Press("fuse2");
    ASSERT_TRUE(Until([] { return !Sees("fusePanel"); }, 3));
    EXPECT_EQ(Puntos.statistics.fuseattempts, 0);
    EXPECT_EQ(Puntos.stock.insectammount, 30);
}

TEST_F(FusionTest, GemsForTheChance) {
    Own({{.type = 1}, {.type = 1}});
    Puntos.stock.gems = 299;
    OpenFor(1, 2);
    Press("bt25");
    EXPECT_EQ(Reads("fusenumber"), "85%") << "too few gems";

    Puntos.stock.gems = 500;
    Press("bt50");
    EXPECT_EQ(Reads("fusenumber"), "100%");
    Puntos.stock.gems = 499;  // spent meanwhile
    Press("fuse2");
    EXPECT_FALSE(Sees("confirmpanel"));
    EXPECT_EQ(Reads("fusenumber"), "85%") << "the panel is free again";

    Puntos.stock.gems = 500;
    Press("bt50");
    Press("fuse2");
    Press("confirmpanel/cancel");
    Run(0.3);
    EXPECT_FALSE(Sees("fusePanel"));
    EXPECT_EQ(Puntos.stock.gems, 500);
    OpenFor(1, 2);
    EXPECT_EQ(Reads("fusenumber"), "85%");
}

TEST_F(FusionTest, TheShowEndsWithItsWindowAndTheGuideGoesOn) {
    Puntos.quests.tutorialcompleted = 0;
    for (const bool closed : {false, true}) {
        Own({{.type = 1}, {.type = 1}});
        Puntos.quests.tutindexcompleted = 22;
        Puntos.statistics.fuseattempts = 0;
        HelpBy(100);
        OpenFor(1, 2);
        Press("fuse2");
        ASSERT_TRUE(Until(Fused, 3));
        EXPECT_EQ(Saved("Tutorial/Index"), 23) << "saved before the show ends";
        if (closed) {
            GameWindow::CloseAll();
            Press("armybt");
            Run(8);
            EXPECT_TRUE(Sees("armypanel")) << "nothing closes what was opened since";
        } else {
            Run(3.5);
            EXPECT_EQ(Reads("resulttext"), std::string(Lang::success));
            ASSERT_TRUE(Until([] { return !Sees("fusePanel"); }, 4));
        }
        EXPECT_FALSE(Sees("shadowpanel"));
    }
}

}  // namespace
