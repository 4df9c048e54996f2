#include "clans/gifts.h"

#include "economy/till.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/stocks.h"
#include "tests/clans/clan_fixture.h"
#include "texts/lang.h"

namespace {

/// Anna and Ben in one clan, with chambers that hold 1000.
class GiftsTest : public ClanTest {
protected:
    void SetUp() override {
        ClanTest::SetUp();
        Found("Antlords");
        BeIn("Antlords");
        Load();
        for (const auto chamber : {Chamber::Leaf, Chamber::Food, Chamber::Seed}) Puntos.chambers[chamber].level = 6;
        Puntos.stock.leafammount = 300;
        Services::Put("cl1", "Clans/Antlords/Dons/ghost", "Ghost-7-0-100");
    }
    /// A value in the clan's record of Anna or Ben.
    static Data Of(const std::string& id, const std::string& key) { return Clans("Clans/Antlords/Membs/" + id + key); }
    static Data Request(const std::string& id) { return Clans("Clans/Antlords/Dons/" + id); }
    static void BenAsks(const std::string& request = "Ben-2-0-100") {
        Services::Put("cl1", "Clans/Antlords/Dons/ben888", request);
        Soon([] { return ClanMirror::The()->Askers().size() == 1; });
    }
    template <class T>
    static void Wait(const Answer<T>& answer) {
        Soon([&] { return answer.Ready(); });
    }
};

}  // namespace

TEST_F(GiftsTest, ARequestIsForAFifthOfTheChamberAndNoMoreThanFits) {
    const struct {
        int amount, type;
        const char* request;
    } cases[] = {{900, 2, "Anna-2-0-100"}, {100, 3, "Anna-3-0-200"}};
    for (const auto& [amount, type, request] : cases) {
        Puntos.stock.leafammount = Puntos.stock.seedammount = amount;
        Puntos.clan.clask = 0;
        Wait(Gifts::AskDonation(type));
        EXPECT_EQ(Request(Puntos.account.fbid).Text(), request);
    }
    Soon([] { return Colony("Clan/Ask").Whole() == 1; });
    Gifts::AskDonation(1);
    EXPECT_EQ(Told(), "Daily limit reached");
}

TEST_F(GiftsTest, NothingIsAskedForInVain) {
    Puntos.stock.leafammount = 1000;
    Wait(Gifts::AskDonation(2));
    EXPECT_EQ(Told(), "At maximum capacity");
    EXPECT_EQ(Puntos.clan.clask, 0) << "the player may still ask for something else";
    Puntos.chambers[Chamber::Queen].level = 1;
    Gifts::AskDonation(1);
    EXPECT_EQ(Told(), "Upgrade the Queen's chamber to level 2");
    EXPECT_FALSE(Request(Puntos.account.fbid).Exists());
}

TEST_F(GiftsTest, AGiftIsPaidAndCounted) {
    BenAsks();
    Wait(Gifts::DonateMember("ben888", 60));
    EXPECT_EQ(Told(), "You donated 60 resources");
    EXPECT_EQ(Puntos.stock.leafammount, 240);
    EXPECT_EQ(Of("ben888", "/don").Text(), "2_60");
    EXPECT_EQ(Request("ben888").Text(), "Ben-2-60-100");
    EXPECT_EQ(Of(Puntos.account.fbid, "/pts").Whole(), 60);
    EXPECT_EQ(ClanMirror::Find(Puntos.account.fbid)->pts, 60);

    Wait(Gifts::DonateMember("ben888", 9999));
    EXPECT_EQ(Puntos.stock.leafammount, 200);
    EXPECT_EQ(Of("ben888", "/don").Text(), "2_100");
    EXPECT_FALSE(Request("ben888").Exists());
}

TEST_F(GiftsTest, TheSlowerOneGivesWhatIsStillMissing) {
    BenAsks();
    const auto given = Gifts::DonateMember("ben888", 100);
    Services::Put("cl1", "Clans/Antlords/Membs/ben888/don", "2_70");
    Services::Put("cl1", "Clans/Antlords/Dons/ben888", "Ben-2-70-100");
    Wait(given);
    EXPECT_EQ(Puntos.stock.leafammount, 270);
    EXPECT_EQ(Of("ben888", "/don").Text(), "2_100");
    EXPECT_EQ(Of(Puntos.account.fbid, "/pts").Whole(), 30);
    EXPECT_FALSE(Request("ben888").Exists());
}

TEST_F(GiftsTest, AMemberWhoHasLeftGetsNothingAndNothingIsPaid) {
    BenAsks();
    const auto given = Gifts::DonateMember("ben888", 100);
    Services::Put("cl1", "Clans/Antlords/Dons/ben888", {});
    Services::Put("cl1", "Clans/Antlords/Membs/ben888", {});
    Wait(given);
    EXPECT_FALSE(given.Get());
    EXPECT_EQ(Puntos.stock.leafammount, 300);
    EXPECT_FALSE(Of("ben888", "").Exists());
}

TEST_F(GiftsTest, TwoGiftsInOneBreathAreBothGiven) {
    BenAsks();
    Services::Put("cl1", "Clans/Antlords/Dons/" + Puntos.account.fbid, "Anna-3-0-50");
    const auto first = Gifts::DonateMember("ben888", 10), second = Gifts::DonateMember("ben888", 20);
    Wait(first);
    Wait(second);
    EXPECT_EQ(Puntos.stock.leafammount, 270);
    EXPECT_EQ(Request("ben888").Text(), "Ben-2-30-100");
}

TEST_F(GiftsTest, WhatWasGivenWhileThePlayerWasAwayArrives) {
    const struct {
        Data waits;
        int before, after;
        const char* told;
    } cases[] = {
        {"2_150", 300, 450, "You received 150 resources"},
        {"2_250", 300, 500, "You received 200 resources"},  // a fifth of the chamber
        {120, 300, 420, "You received 120 resources"},      // of the goods that Anna asks for
    };
    Services::Put("cl1", "Clans/Antlords/Dons/" + Puntos.account.fbid, "Anna-2-0-200");
    Soon([] { return ClanMirror::The()->Askers().size() == 1; });
    for (const auto& [waits, before, after, told] : cases) {
        Puntos.stock.leafammount = before;
        Services::Put("cl1", "Clans/Antlords/Membs/" + Puntos.account.fbid + "/don", waits);
        EXPECT_EQ(Told(), told);
        EXPECT_EQ(Puntos.stock.leafammount, after);
        EXPECT_FALSE(Of(Puntos.account.fbid, "/don").Exists());
    }
}

TEST_F(GiftsTest, AGiftWaitsUntilThereIsRoomForAllOfIt) {
    const std::string place = "Clans/Antlords/Membs/" + Puntos.account.fbid + "/don";
    Puntos.stock.leafammount = 900;
    Services::Put("cl1", place, "2_150");
    Run(8);
    EXPECT_EQ(Puntos.stock.leafammount, 900);
    Puntos.stock.leafammount = 850;
    EXPECT_EQ(Told(), "You received 150 resources");
    EXPECT_EQ(Puntos.stock.leafammount, 1000);
}

TEST_F(GiftsTest, WhoAsksAgainMayTakeAPartOfTheGiftThatWaits) {
    const std::string place = "Clans/Antlords/Membs/" + Puntos.account.fbid + "/don";
    const Object& question = *Stage::FindAlsoInactive("claimquestion");
    Puntos.stock.leafammount = 950;
    Services::Put("cl1", place, "2_150");
    Wait(Gifts::AskDonation(2));
    EXPECT_EQ(Told(), "At maximum capacity") << "there would be no room for more leaves";
    for (const char* button : {"cancel", "confirm"}) {
        const Handler asked = Gifts::AskDonation(3);
        Soon([&] { return question.Active(); });
        EXPECT_EQ(question.Need<Label>("name").Text(), "+150");
        EXPECT_EQ(Clans(place).Text(), "2_150");
        question.Need<Button>(button).Press();
        Wait(asked);
        EXPECT_EQ(Puntos.clan.clask, button == std::string("confirm"));
    }
    EXPECT_EQ(Told(), "You received 50 resources");
    EXPECT_FALSE(Clans(place).Exists());
    EXPECT_EQ(Request(Puntos.account.fbid).Text(), "Anna-3-0-200");
}
