#include <gtest/gtest.h>

#include "pvp/battle/raid_results.h"
#include "pvp/battle/raid_score.h"
#include "pvp/matching/match_rules.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "state/list_of.h"
#include "state/raid.h"

class RaidRulesTest : public testing::Test {
protected:
    void SetUp() override {
        Puntos.StartAfresh();
        Puntos.chambers[Chamber::Parts].level = 1;
        Puntos.raid.pvpworkers = 20;
        Puntos.raid.pvpsoldiers = 10;
        Puntos.raid.pvpenemytargets = 3;
    }
    static void Offer(int each, int parts) {
        Puntos.raid.pvpfungus = Puntos.raid.pvpleaf = Puntos.raid.pvpseed = each;
        Puntos.raid.pvpinsectpart = parts;
    }
    static std::array<int, 4> Gotten() {
        return {Puntos.raid.gottenfungus, Puntos.raid.gottenleaf, Puntos.raid.gottenseed, Puntos.raid.gotteninsectpart};
    }
    using Loot = std::array<int, 4>;
};

// --- Score ---

TEST_F(RaidRulesTest, WhereAStockIsEmptyTheTurnGoesBackToFungus) {
    Puntos.raid.pvpfungus = Puntos.raid.pvpseed = 10;
    RaidScore score;
    score.Begin();
    while (score.Destroyed() < 80) score.Add(RaidScore::Creature);
    EXPECT_EQ(Gotten()[2], 0);
    EXPECT_GT(Gotten()[0], 0);
}

TEST_F(RaidRulesTest, InsectPartsGoOnlyOnceHalfOfTheColonyHasFallen) {
    Offer(100, 100);
    RaidScore score;
    score.Begin();
    while (score.Destroyed() + 11 < 50) score.Add(RaidScore::Creature);
    EXPECT_EQ(Puntos.raid.gotteninsectpart, 0);
    while (score.Destroyed() < 70) score.Add(RaidScore::Creature);
    EXPECT_GT(Puntos.raid.gotteninsectpart, 0);
}

TEST_F(RaidRulesTest, TheQueenTakesAllWithHer) {
    for (const bool bot : {false, true}) {
        SetUp();
        Puntos.raid.botbattle = bot;
        Offer(10, bot ? 3 : 7);
        RaidScore score;
        score.Begin();
        score.Add(RaidScore::Creature);
        score.TakeAll();
        EXPECT_EQ(Gotten(), (Loot{10, 10, 10, bot ? 3 : 7}));
        EXPECT_EQ(score.Text(), "100.00%");
    }
}

TEST_F(RaidRulesTest, WhatIsDestroyedNeverFallsAgain) {
    for (int workers = 1; workers <= 50; ++workers) {
        Puntos.raid.pvpworkers = workers;
        RaidScore score;
        score.Begin();
        for (int kill = 0; kill < workers; ++kill) {
            score.Add(RaidScore::Worker);
            score.Cut();
            const float before = score.Destroyed();
            score.Cut();
            ASSERT_EQ(score.Destroyed(), before) << workers;
        }
    }
}

// --- Results ---

TEST_F(RaidRulesTest, RatingsFollowTheClearnessOfTheResult) {
    const struct {
        float destroyed;
        int attacker, defender, change, others;
    } cases[] = {{100, 1200, 1200, 15, -15}, {50, 1200, 1200, 8, -8},    {0, 1200, 1200, -15, 15},
                 {40, 1200, 1200, -9, 9},    {100, 1000, 1400, 27, -27}, {0, 1000, 1400, -8, 8},
                 {100, 1400, 1000, 8, -8},   {49.99f, 1200, 1200, -8, 8}};
    for (const auto& each : cases) {
        const RatingChange change = RatingChangeOf(each.destroyed, each.attacker, each.defender, false);
        EXPECT_EQ(std::pair(change.attacker, change.defender), std::pair(each.change, each.others)) << each.destroyed;
    }
    EXPECT_EQ(RatingChangeOf(0, 1200, 1200, true).defender, 0);
}

TEST_F(RaidRulesTest, APoorColonyIsMadeUpFor) {
    Puntos.leagues.elorating = Puntos.raid.currentenemyelorating = 1200;
    Puntos.raid.gottenfungus = 40;
    Puntos.raid.pvpfungus = 60;
    Puntos.raid.gottenleaf = 300;
    Puntos.raid.gottenseed = 0;
    Puntos.raid.pvpinsectpart = -1;
    const RaidResults results = RaidResults::Of(60);
    EXPECT_EQ(results.extra.food, 50);  // 60% of the minimum of 150, less the 40 taken
    EXPECT_EQ(results.extra.leaf, 0);
    EXPECT_EQ(results.extra.seed, 90);
    EXPECT_EQ(results.extra.insect, 0);
    Puntos.raid.gottenfungus = 100;
    Puntos.raid.pvpfungus = 0;
    EXPECT_EQ(RaidResults::Of(60).extra.food, 0) << "who took more keeps it";
    Puntos.leagues.elorating = 6000;  // platinum gives half as much again
    EXPECT_EQ(RaidResults::Of(60).extra.leaf, 150);
}

TEST_F(RaidRulesTest, EachKindOfRaidHasItsPrizes) {
    Puntos.leagues.elorating = Puntos.raid.currentenemyelorating = 1200;
    const auto prizes = [](float destroyed) { return RaidResults::Of(destroyed).gottenphero; };
    EXPECT_EQ((std::array{prizes(49.99f), prizes(50), prizes(75), prizes(100)}), (std::array{0, 1, 2, 3}));
    EXPECT_EQ(RaidResults::Of(100).p1final, 15);
    Puntos.raid.testdef = true;
    EXPECT_EQ(prizes(80), 2);
    EXPECT_EQ(RaidResults::Of(100).p1final, 0);
    Puntos.raid.testdef = false;
    Puntos.raid.botbattle = true;
    EXPECT_EQ(prizes(99.99f), 0);
    EXPECT_EQ(prizes(100), 1);
    EXPECT_FALSE(RaidResults::Of(99.9f).victory);
}

TEST_F(RaidRulesTest, TheResultsReadWhatTheDisplayRead) {
    EXPECT_EQ(RaidResults::Of(49.999f).destroyed, 49.99f);
    for (const float shown : {0.53f, 1.05f, 50.95f, 100.0f}) EXPECT_EQ(RaidResults::Of(shown).destroyed, shown);
}

TEST_F(RaidRulesTest, AFullStoreTakesNoMore) {
    EXPECT_EQ(StockWith(950, 100, 1000), 1000);
    EXPECT_EQ(StockWith(1200, 50, 1000), 1000);
    EXPECT_EQ(StockWith(500, -20, 1000), 500);
}

// --- Opponents ---

namespace {

constexpr int64_t now = 3'900'000'000;

Data Record(int pvps, int64_t seen, int64_t shieldEndsIn = 0, int64_t raidedSince = 0) {
    Data record;
    record.Put("pvps", pvps);
    record.Put("elo", 1000);
    record.Put("log", now - seen);
    if (shieldEndsIn) {
        record.Put("sh", now + shieldEndsIn - 12 * 3600);
        record.Put("shpr", 0);
    }
    if (raidedSince) record.Put("uat", now - raidedSince);
    return record;
}

}  // namespace

TEST_F(RaidRulesTest, TheNearestOpponentThatCanBeRaidedIsFound) {
    constexpr int long_ = 10'000;
    Puntos.account.fbid = "me";
    Puntos.clan.hasclan = true;
    Puntos.clan.clmembers.push_back(std::make_shared<ClanMember>(ClanMember{.id = "mate"}));
    ListOf<Opponent> found;
    for (const auto& [id, record] : std::map<std::string, Data>{{"A", Record(200, 719)},
                                                                {"B", Record(200, long_, 0, 189)},
                                                                {"C", Record(200, long_, 100)},
                                                                {"D", Record(210, long_, 1)},
                                                                {"E", Record(191, 432'001, 5000)},
                                                                {"broken", {}},
                                                                {"mate", Record(200, long_)},
                                                                {"me", Record(200, long_)}}) {
        const auto opponent = MatchRules::Read(id, record);
        if (!opponent || MatchRules::IsFriend(id) || !MatchRules::CanBeRaided(*opponent, now)) continue;
        found.push_back(std::make_shared<Opponent>(*opponent));
    }
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(MatchRules::Nearest(found, 200)->id, "E");
    std::erase_if(found, [](const auto& each) { return each->id == "E"; });
    EXPECT_EQ(MatchRules::Nearest(found, 200)->id, "D");
    EXPECT_FALSE(MatchRules::Nearest({}, 200));
}

TEST_F(RaidRulesTest, ABoughtShieldProtectsForAllItsHours) {
    constexpr int64_t hour = 3600;
    const Opponent away{.shield = now - 143 * hour, .shieldprem = 144, .login = now - 143 * hour};
    EXPECT_FALSE(MatchRules::CanBeRaided(away, now));
    EXPECT_TRUE(MatchRules::CanBeRaided(away, now + hour));
}

TEST_F(RaidRulesTest, OpponentsHaveASimilarRating) {
    const int cases[][3] = {{899, 799, 999},    {1000, 950, 1050},  {1300, 1250, 1350}, {1301, 1201, 1401},
                            {2000, 1900, 2100}, {2001, 1501, 2501}, {2400, 1800, 3000}};
    for (const auto& [rating, from, to] : cases) {
        const auto ratings = MatchRules::RatingsFor(rating);
        EXPECT_EQ(std::pair(ratings.from, ratings.to), std::pair(from, to)) << rating;
    }
}

TEST_F(RaidRulesTest, ShieldsOfHighLeaguesAreShort) {
    EXPECT_EQ(MatchRules::ShieldLeft(now, 0, 3500, now), 4 * 3600);
    EXPECT_EQ(MatchRules::ShieldLeft(now, 72, 3500, now), 72 * 3600);
    EXPECT_EQ(MatchRules::Read("x", Record(1, 1))->shieldprem, 12);
}
