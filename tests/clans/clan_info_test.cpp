#include "clans/clan_info.h"

#include "clans/founding.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/stocks.h"
#include "tests/clans/clan_fixture.h"

namespace {

class ClanInfoTest : public ClanTest {
protected:
    static Object& Page() { return Social().Need("clanpanel/yesclanpanel/about"); }
    static void Leave() { Press("clanpanel/yesclanpanel/about/leavebt"); }
    static void Save(const char* qc, const char* elo) {
        Social().Need<TextField>("editpanel/edminqc").SetText(qc);
        Social().Need<TextField>("editpanel/edminelo").SetText(elo);
        Press("editpanel/save");
    }
};

}  // namespace

TEST_F(ClanInfoTest, AnOfficersTextIsKeptAsItWasTyped) {
    Rule(ClanRank::Major);
    auto& text = Page().Need<TextField>("bodytx");
    EXPECT_TRUE(text.pressable);
    const std::pair<const char*, const char*> cases[] = {
        {"Say \"hi\" \\o/\nat <eight>", "Say \"hi\" \\o/\nat <eight>"},
        {"Hello WTF", "hello ***"},
    };
    for (const auto& [typed, kept] : cases) {
        text.SetText(typed);
        text.finished(typed);
        Soon([&, kept = kept] { return Clans("Clans/Antlords/Upds/Info").Text() == kept; });
        Run(0.1);
        EXPECT_EQ(text.Text(), kept);
    }
    text.Edit();
    Services::Put("cl1", "Clans/Antlords/Upds/Info", "From Ben");
    Soon([] { return ClanMirror::The()->Upds()["Info"].Text() == "From Ben"; });
    Run(0.1);
    text.Finish();
    Run(0.5);
    EXPECT_EQ(Clans("Clans/Antlords/Upds/Info").Text(), "From Ben") << "Anna has changed nothing";
    EXPECT_EQ(text.Text(), "From Ben");

    Puntos.clan.clanrank = ClanRank::Worker;
    ClanMirror::The()->Touch();
    Run(0.1);
    EXPECT_FALSE(text.pressable);
}

TEST_F(ClanInfoTest, EverybodySeesWhatTheQueenAsksOfNewcomers) {
    Rule(ClanRank::Queen);
    Press("clanpanel/yesclanpanel/about/cleditbt");
    const std::pair<const char*, const char*> wrong[] = {{"0", "700"}, {"13", "700"}, {"1", "699"}, {"1", "100000"}};
    for (const auto& [qc, elo] : wrong) {
        Save(qc, elo);
        EXPECT_EQ(Told(), "Wrong values");
    }
    Press("editpanel/colours/left");  // from the fourth emblem
    Press("editpanel/colours/colbt1");
    Social().Need<TextField>("pickcolorpanel/hexinput").finished("3366AA");
    Press("pickcolorpanel/ok");
    Save("12", "99999");
    Soon([] { return !Social().Need("editpanel").Active(); });
    const Data shown = Clans("PubClans/Antlords"), clan = Clans("Clans/Antlords");
    EXPECT_EQ(clan["MinQC"].Whole(), 12);
    for (const char* key : {"MinQC", "MinElo", "Any"}) EXPECT_EQ(clan[key], shown[key]) << key;
    EXPECT_EQ(clan["Upds"]["Col1"].Text(), "3366AA");
    EXPECT_EQ(clan["Upds"]["ColIx"].Whole(), 2);
    for (const char* key : {"Col1", "Col2", "ColIx"}) EXPECT_EQ(clan["Upds"][key], shown[key]) << key;
    EXPECT_EQ(Page().Need<Label>("reqelotx").Text(), "99999");
}

TEST_F(ClanInfoTest, TheQueenGoesOnChangingWhatIsBeingSaved) {
    Rule(ClanRank::Queen);
    Press("clanpanel/yesclanpanel/about/cleditbt");
    Save("02", "0800");
    Social().Need<TextField>("editpanel/edminqc").SetText("3");
    Soon([] { return ClanMirror::The()->terms.qc == 2; });
    EXPECT_TRUE(Social().Need("editpanel").Active());
    Save("3", "800");
    Soon([] { return !Social().Need("editpanel").Active(); });
    EXPECT_EQ(Clans("Clans/Antlords/MinQC").Whole(), 3);
}

TEST_F(ClanInfoTest, WhatTheFormerQueenAskedStaysUntilTheNewOneChangesIt) {
    Rule(ClanRank::Queen);
    for (const char* list : {"Clans", "PubClans"}) Services::Put("cl1", list + std::string("/Antlords/Any"), 1);
    Soon([] { return ClanMirror::The()->terms.byRequest; });
    Press("clanpanel/yesclanpanel/about/cleditbt");
    Save("2", "800");
    Soon([] { return Clans("PubClans/Antlords/MinQC").Whole() == 2; });
    EXPECT_EQ(Clans("Clans/Antlords/Any").Whole(), 1);
}

TEST_F(ClanInfoTest, AMemberLeavesAndSaysSo) {
    Rule(ClanRank::Larva);
    Puntos.clan.clanskicked.clear();  // the previous test's clan was removed while its map was open
    Services::Put("cl1", "Clans/Antlords/Dons/" + Puntos.account.fbid, "Anna-2-0-100");
    Leave();
    Press("confirmpanel/confirm");
    EXPECT_EQ(Told(), "You left the clan");
    EXPECT_FALSE(Puntos.clan.hasclan);
    EXPECT_TRUE(Puntos.clan.clanskicked.empty());
    EXPECT_EQ(Clans("Clans/Antlords/chatlive").Text(), "zx81cpm2-6-Anna-0");
    EXPECT_FALSE(Clans("Clans/Antlords/Membs/" + Puntos.account.fbid).Exists());
    EXPECT_FALSE(Clans("Clans/Antlords/Dons").Exists());
    EXPECT_EQ(Colony("Clan/has").Whole(), 0);
}

TEST_F(ClanInfoTest, AGiftThatWaitsIsNotLeftBehind) {
    Rule(ClanRank::Larva);
    Puntos.chambers[Chamber::Leaf].level = 5;
    Puntos.stock.leafammount = 0;
    Services::Put("cl1", "Clans/Antlords/Membs/" + Puntos.account.fbid + "/don", "2_60");
    Leave();
    Press("confirmpanel/confirm");
    Soon([] { return !Puntos.clan.hasclan; });
    EXPECT_EQ(Puntos.stock.leafammount, 60);
}

TEST_F(ClanInfoTest, WhoLeavesIsWarnedThatAGiftDoesNotFit) {
    Rule(ClanRank::Larva);
    Puntos.chambers[Chamber::Leaf].level = 6;  // holds 1000
    Puntos.stock.leafammount = 980;
    Leave();
    EXPECT_EQ(Social().Need<Label>("confirmpanel/warning").Text(), "");
    Services::Put("cl1", "Clans/Antlords/Membs/" + Puntos.account.fbid + "/don", "2_60");
    Soon([] {
        return Social().Need<Label>("confirmpanel/warning").Text() ==
               "+60. Warning: Excess resources will be lost";
    });
    Press("confirmpanel/confirm");
    Soon([] { return !Puntos.clan.hasclan; });
    EXPECT_EQ(Puntos.stock.leafammount, 1000);
}

TEST_F(ClanInfoTest, AQueenEndsHerClanWhenSheIsAlone) {
    Rule(ClanRank::Queen);
    Leave();
    EXPECT_EQ(Told(), "You can't disband a clan with members in it");
    Services::Put("cl1", "Clans/Antlords/Membs/ben888", {});
    Soon([] { return Puntos.clan.clmembers.size() == 1; });
    Leave();
    Social().Need<TextField>("confirmpanel/confentrada").SetText("Yes");
    Press("confirmpanel/confirm");
    EXPECT_EQ(Told(), "You left the clan");
    EXPECT_FALSE(Clans("Clans").Exists());
    EXPECT_FALSE(Clans("PubClans").Exists());
    const auto again = Founding::Check("antlords");
    Soon([&] { return again.Ready(); });
    EXPECT_TRUE(again.Get().good);
}
