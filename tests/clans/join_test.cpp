#include "clans/join.h"

#include "clans/founding.h"
#include "interface/colours.h"
#include "platform/services/outside_clock.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/stocks.h"
#include "state/whole_state.h"
#include "tests/clans/clan_fixture.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/names.h"
#include "texts/news.h"

namespace {

class JoinTest : public ClanTest {
protected:
    static ClanInvite Antlords() { return {.name = "Antlords", .lv = 1, .mn = 9}; }
    static bool Ends(const Answer<bool>& answer) {
        Soon([&] { return answer.Ready(); });
        return answer.Get();
    }
};

}  // namespace

TEST_F(JoinTest, TheFirstThingThatSpeaksAgainstItIsTold) {
    const WholeState before;
    const struct {
        const char* why;
        std::function<void(ClanInvite& clan)> spoil;
    } cases[] = {
        {"You are already in a clan", [](auto&) { Puntos.clan.hasclan = true; }},
        {"Requirements not met", [](auto& clan) { clan.minqc = 6; }},
        {"Requirements not met", [](auto& clan) { clan.minelo = 1201; }},
        {"The clan is full", [](auto& clan) { clan.mn = 10; }},
        {"You were kicked from the clan", [](auto&) { Puntos.clan.clanskicked = {"Antlords"}; }},
    };
    for (const auto door : {Joining::List, Joining::Search}) {
        for (const auto& [why, spoil] : cases) {
            ClanInvite clan = Antlords();
            spoil(clan);
            EXPECT_FALSE(Ends(Joining::Through(door, clan)));
            EXPECT_EQ(Told(), why);
            before.PutBack();
        }
    }
    Say("Antlords");
    ClanStart::The()->Gone();
    Told();
    Puntos.clan.clanskicked.clear();
    ClanInvite full = Antlords();
    full.mn = 10;
    Joining::Through(Joining::List, full);
    EXPECT_EQ(Told(), "The clan is full");
    Joining::Through(Joining::Search, full);
    EXPECT_EQ(Told(), "You recently left a clan");
}

TEST_F(JoinTest, ThePlayerIsInAndTheColonyKnowsIt) {
    Found("Antlords");
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/invite/Diggers", 1);
    EXPECT_TRUE(Ends(Joining::Through(Joining::List, Antlords())));
    EXPECT_TRUE(Puntos.clan.hasclan);
    EXPECT_EQ(Puntos.clan.clanrank, ClanRank::Larva);
    EXPECT_EQ(Told(), "You joined Antlords!");
    EXPECT_EQ(Clans("Clans/Antlords/Membs/" + Puntos.account.fbid + "/nick").Text(), "Anna");
    EXPECT_EQ(Clans("Notis/" + Puntos.account.fbid).Json(), R"({"hasclan":1})");
    EXPECT_EQ(Colony("Clan/name").Text(), "Antlords");
    Soon([] { return Clans("PubClans/Antlords/Numm").Whole() == 2; });
    EXPECT_EQ(Clans("PubClans/Antlords/Score").Whole(), 2200);
}

TEST_F(JoinTest, ThePlayerIsToldWhatHasChangedSinceTheListWasRead) {
    const struct {
        const char *why, *path;
        Data value;
    } cases[] = {
        {"Requirements not met", "PubClans/Antlords/Any", 1},
        {"Invalid clan", "PubClans/Antlords", {}},
    };
    for (const auto& [why, path, value] : cases) {
        Found("Antlords");
        Services::Put("cl1", path, value);
        EXPECT_FALSE(Ends(Joining::Through(Joining::List, Antlords())));
        EXPECT_EQ(Told(), why);
        EXPECT_FALSE(Puntos.clan.hasclan);
        EXPECT_EQ(Colony("Clan/has").Whole(), 0);
    }
    Found("Antlords");
    for (int i = 1; i < 10; ++i) {
        Services::Put("cl1", "Clans/Antlords/Membs/member" + std::to_string(i), ClanRecords::Written(Ben(4)));
    }
    ClanStart::The()->Init();
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/reqaccepted/Antlords", 1);
    EXPECT_EQ(Told(), "The clan is full");
    Soon([] { return !Clans("Notis/" + Puntos.account.fbid + "/reqaccepted").Exists(); });
}

TEST_F(JoinTest, AnOfficersYesIsEnough) {
    Found("Antlords");
    Services::Put("cl1", "PubClans/Antlords/Any", 1);
    Services::Put("cl1", "Clans/Antlords/Any", 1);
    ClanInvite closed = Antlords();
    closed.any = 1;
    EXPECT_TRUE(Ends(Joining::Through(Joining::List, closed)));
    EXPECT_EQ(Told(), "Request sent!");
    EXPECT_EQ(Clans("Clans/Antlords/Reqs/" + Puntos.account.fbid + "/nick").Text(), "Anna");

    ClanStart::The()->Init();
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/reqaccepted/Antlords", 1);
    Soon([] { return Puntos.clan.hasclan; });
    EXPECT_TRUE(Clans("Clans/Antlords/Membs/" + Puntos.account.fbid).Exists());
}

// A clan may accept the player just while they are asking another one.
TEST_F(JoinTest, AClanCanAcceptThePlayerDuringAnotherRequest) {
    Found("Antlords");
    Found("Diggers");
    const auto pressed = Joining::Through(Joining::List, {.name = "Diggers", .any = 1});
    const auto accepted = Joining::Through(Joining::Accepted, {.name = "Antlords"});
    EXPECT_TRUE(Ends(pressed));
    EXPECT_TRUE(Ends(accepted));
    EXPECT_EQ(Puntos.clan.clanname, "Antlords");
}

// The player is accepted by one clan and founds another, in either order.
TEST_F(JoinTest, NobodyGetsIntoTwoClansAtOnce) {
    for (const bool yesFirst : {true, false}) {
        SetUp();
        Puntos.stock.gems = 60;
        Puntos.chambers[Chamber::Honeydew].level = 5;
        Puntos.stock.honeyammount = 300;
        Found("Antlords");
        Answer<bool> accepted;
        if (yesFirst) accepted = Joining::Through(Joining::Accepted, {.name = "Antlords"});
        const auto founded = Founding::Found("Diggers", {});
        if (!yesFirst) accepted = Joining::Through(Joining::Accepted, {.name = "Antlords"});
        Soon([&] { return accepted.Ready() && founded.Ready(); });
        EXPECT_EQ(accepted.Get(), yesFirst);
        EXPECT_NE(founded.Get().good, yesFirst);
        EXPECT_EQ(Puntos.stock.gems, yesFirst ? 60 : 10);
        EXPECT_EQ(Clans("Clans/Diggers").Exists(), !yesFirst);
        EXPECT_EQ(Clans("Clans/Antlords/Membs/" + Puntos.account.fbid).Exists(), yesFirst);
        EXPECT_EQ(Colony("Clan/name").Text(), yesFirst ? "Antlords" : "Diggers");
    }
}

TEST_F(JoinTest, WhatAFounderLacksIsRed) {
    Puntos.stock.gems = 49;
    Puntos.chambers[Chamber::Honeydew].level = 5;
    Puntos.stock.honeyammount = 250;
    Social().Need<GameWindow>("").Open();
    Social().Need<Tabs>("").Show("clan");
    const auto isRed = [](const char* term) {
        Run(0.1);
        return Social().Need("clanpanel/noclanpanel/founds").Need<Label>(term).colour == alarmColour;
    };
    EXPECT_TRUE(isRed("gems"));
    EXPECT_FALSE(isRed("honeydew"));
    EXPECT_FALSE(isRed("chamber"));
    Puntos.stock.gems = 50;
    EXPECT_FALSE(isRed("gems"));
}

TEST_F(JoinTest, LeavingTheMapWhileFoundingDoesNotBlockJoining) {
    Founding::Found("Diggers", {});
    EXPECT_TRUE(Joining::underWay);
    Stage::OpenScene("Scene01");
    Soon([] { return !Joining::underWay; });
}

TEST_F(JoinTest, AFounderPaysForANameThatNobodyHas) {
    Puntos.stock.gems = 60;
    Puntos.chambers[Chamber::Honeydew].level = 5;
    Puntos.stock.honeyammount = 300;
    const auto found = [](const std::string& name) {
        const auto answer = Founding::Found(name, {});
        Soon([&] { return answer.Ready(); });
        return answer.Get();
    };
    Found("antLORDS");
    const Names::Verdict taken = found("Antlords");
    EXPECT_FALSE(taken.good);
    EXPECT_EQ(taken.text, Lang::nickinuse);
    EXPECT_EQ(std::pair(Puntos.stock.gems, Puntos.stock.honeyammount), std::pair(60, 300));
    EXPECT_EQ(Colony("Clan/has").Whole(), 0);

    EXPECT_TRUE(found("Diggers").good);
    EXPECT_EQ(std::pair(Puntos.stock.gems, Puntos.stock.honeyammount), std::pair(10, 50));
    EXPECT_EQ(Clans("names/diggers").Text(), "Diggers");
    Soon([] { return ClanMirror::The()->Loaded(); });
    EXPECT_EQ(Puntos.clan.clanrank, ClanRank::Queen);
    EXPECT_EQ(Clans("Clans/Diggers/Upds/Info").Text(), "Welcome to Diggers!");
}

TEST_F(JoinTest, TheFourthClanOfADayIsRefusedWithAReason) {
    Puntos.stock.gems = 60;
    Puntos.chambers[Chamber::Honeydew].level = 5;
    Puntos.stock.honeyammount = 300;
    Services::Put("notes", "Founded/" + Puntos.account.fbid + '/' + std::to_string(ServerTime::Seconds() / 86'400), 3);
    const auto fourth = Founding::Found("Diggers", {});
    Soon([&] { return fourth.Ready(); });
    EXPECT_EQ(fourth.Get().text, Lang::limitreached);
    EXPECT_EQ(Puntos.stock.gems, 60);
}

TEST_F(JoinTest, AnOutageWhileFoundingIsNotTakenForTheDaysLimit) {
    Puntos.stock.gems = 60;
    Puntos.chambers[Chamber::Honeydew].level = 5;
    Puntos.stock.honeyammount = 300;
    Services::FollowGameClock(OutsideClock::Now());  // so that slow answers come in time, however fast the test runs
    Services::SetLag(2);
    const auto founded = Founding::Found("Diggers", {});
    Pass(3);
    Services::SetOffline(true);
    Run(70);
    Services::SetOffline(false);
    Services::SetLag(0);
    Soon([&] { return founded.Ready(); });
    EXPECT_EQ(founded.Get().text, Lang::netstatus);
}
