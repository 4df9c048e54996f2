#include "clans/clan_start.h"

#include "state/account.h"
#include "state/clan.h"
#include "tests/clans/clan_fixture.h"
#include "texts/lang.h"

class ClanStartTest : public ClanTest {};

TEST_F(ClanStartTest, APlayerKickedWhileAwayIsTold) {
    Found("Antlords");
    Say("Antlords");
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/kicked/Antlords", "1");
    ClanStart::The()->Init();
    EXPECT_EQ(Told(), "You were kicked from the clan");
    EXPECT_FALSE(Puntos.clan.hasclan);
    EXPECT_TRUE(Puntos.clan.loadedclaninfo) << "otherwise no opponent for a raid could be searched";
    EXPECT_EQ(Puntos.clan.clanskicked, std::vector<std::string>{"Antlords"});
    Soon([] { return !Clans("Notis/" + Puntos.account.fbid + "/kicked").Exists(); });
    EXPECT_FALSE(ClanStart::The()->RecentlyLeft());
}

TEST_F(ClanStartTest, AClanThatKnowsNothingOfThePlayerIsForgotten) {
    Found("Antlords");
    Say("Antlords");
    ClanStart::The()->Init();
    EXPECT_EQ(Told(), "Invalid clan");
    EXPECT_FALSE(Puntos.clan.hasclan);
    EXPECT_TRUE(Puntos.clan.clanskicked.empty());
}

TEST_F(ClanStartTest, ThePlayerSeesWhoIsInTheClanAndWhoComes) {
    Found("Antlords");
    BeIn("Antlords");
    Services::Put("cl1", "Notis/" + Puntos.account.fbid + "/kicked/Diggers", "1");  // an old notice
    Services::Put("cl1", "Clans/Antlords/Membs/ghost1", *Data::FromJson(R"({"last":7})"));
    Load();
    EXPECT_EQ(Puntos.clan.clmembers.size(), 2u) << "unreadable members are left out";
    EXPECT_TRUE(ClanMirror::Find("ben888"));
    EXPECT_FALSE(Clans("Notis/" + Puntos.account.fbid + "/kicked").Exists());
    Soon([] { return Clans("Clans/Antlords/Online/" + Puntos.account.fbid).Exists(); });

    ClanMember cleo = Ben(ClanRank::Larva);
    cleo.nick = "Cleo";
    Services::Put("cl1", "Clans/Antlords/Membs/cleo55", ClanRecords::Written(cleo));
    Soon([] { return Puntos.clan.clmembers.size() == 3; });
    Services::Put("cl1", "Clans/Antlords/Membs/ghost1", {});
    Soon([] { return Clans("PubClans/Antlords/Numm").Whole() == 3; });
    EXPECT_EQ(Clans("PubClans/Antlords/Score").Whole(), 3200);
}

TEST_F(ClanStartTest, WhoIsSilentForFiveMinutesIsGone) {
    Found("Antlords");
    BeIn("Antlords");
    Load();
    Soon([] { return ClanMirror::The()->IsOnline("ben888"); });
    Services::Put("cl1", "Clans/Antlords/Online/ben888", ServerTime::Seconds() - 301);
    Run(70);
    EXPECT_FALSE(ClanMirror::The()->IsOnline("ben888"));
    EXPECT_FALSE(Clans("Clans/Antlords/Online/ben888").Exists());
}

TEST_F(ClanStartTest, TheClanHearsFromWhoIsInARaid) {
    Found("Antlords");
    BeIn("Antlords");
    Load();
    Soon([] { return Clans("PubClans/Antlords/Score").Whole() == 2200; });
    const std::string online = "Clans/Antlords/Online/" + Puntos.account.fbid;
    Services::Put("cl1", online, {});
    Puntos.leagues.elorating = 1150;
    SaveData::MarkOnline();
    Soon([&] { return Clans(online).Exists() && Clans("PubClans/Antlords/Score").Whole() == 2150; });
}

TEST_F(ClanStartTest, ANewQueenReplacesTheFormerOne) {
    Found("Antlords");
    BeIn("Antlords");
    Load();
    Soon([] { return ClanMirror::The()->IsOnline("ben888"); });  // the last listeners are there by now
    Services::Put("cl1", "Clans/Antlords/Upds/Leader", Puntos.account.fbid);
    Soon([] { return ClanMirror::Find(Puntos.account.fbid)->rank == ClanRank::Queen; });
    EXPECT_EQ(ClanMirror::Find("ben888")->rank, ClanRank::Major);
}

TEST_F(ClanStartTest, WithoutARecordThePlayerIsNoLongerInTheClan) {
    Found("Antlords");
    for (const bool byOwnWill : {false, true}) {
        BeIn("Antlords");
        Puntos.clan.clanskicked.clear();
        Load();
        Soon([] { return Clans("Clans/Antlords/Online/" + Puntos.account.fbid).Exists(); });
        if (byOwnWill) ClanStart::The()->Leave(Ended{});
        Services::Put("cl1", "Clans/Antlords/Membs/" + Puntos.account.fbid, {});
        EXPECT_EQ(Told(), byOwnWill ? "You left the clan" : "You were kicked from the clan");
        EXPECT_FALSE(Puntos.clan.hasclan);
        EXPECT_EQ(Puntos.clan.clanskicked.empty(), byOwnWill);
        EXPECT_TRUE(Puntos.clan.clmembers.empty());
        Soon([] { return !Clans("Clans/Antlords/Online/" + Puntos.account.fbid).Exists(); });
        EXPECT_TRUE(ClanStart::The()->RecentlyLeft());
    }
}
