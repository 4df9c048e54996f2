/*
 * Checks what a clan's members, its officers and outsiders may write and read, and what the server
 * adds, replaces or removes by itself when a permitted write arrives. The constructor founds one
 * clan with members of four ranks; two tables then pair a player who may write a value with one
 * who may not. The later tests play through stories such as joining, kicking, giving and founding,
 * where steps rely on what earlier ones have stored. Time is the fixture's clock, which Pass moves
 * forwards or backwards.
 */
#include "server/clan_rights.h"

#include "platform/stage/letters.h"
#include "records.h"
#include "server/clan_texts.h"
#include "server/room_forms.h"
#include "state/clan.h"

namespace {

constexpr const char* clan = "Clans/Antlords/";

std::string DayOf(int64_t day) { return std::to_string(day); }
std::string Line(const std::string& nick, const std::string& text) {
    return RoomLine{.nick = nick, .text = text, .colour = "ACECEF"}.Written();
}

// A request is a Larva's record with rank 0 and no colour. The unchanged Larva record is refused
// as a request, though a newcomer joins with it.
ClanMember Asking(const std::string& nick) {
    ClanMember member = Larva(nick);
    member.rank = 0;
    member.col.clear();
    return member;
}

/// Anna is the queen of the Antlords. Dora is a Supermajor, Max a Major, Ben a Larva; Zoe has no clan.
class ClanRightsTest : public RightsTest {
protected:
    // Put writes without asking for rights. The order matters at the end: the public entry is made
    // from the stored clan, so the members and Numm have to be there first. Numm is 4 for Anna and
    // the three who join. Zoe's Workers give her a colony, which founding a clan requires.
    ClanRightsTest() {
        for (const auto& [id, nick] : {std::pair("anna77", "anna"),
                                       {"dora44", "dora"},
                                       {"max666", "max"},
                                       {"ben888", "ben"},
                                       {"zoe999", "zoe"}}) {
            Put("us1", std::string("SocNicks/") + nick, std::string(id) + "_1");
        }
        ClanRecords::Founding founding = FoundingOf("anna77", "Anna", seconds - 86'400);
        Put("cl1", "Clans/Antlords", founding.Written());
        Put("cl1", "names/antlords", "Antlords");
        Join("dora44", "Dora", ClanRank::Supermajor);
        Join("max666", "Max", ClanRank::Major);
        Join("ben888", "Ben", ClanRank::Larva);
        Put("cl1", "Clans/Antlords/Numm", 4);
        Put("cl1", "PubClans/Antlords", ClanRecords::PublicEntry(Look("cl1", "Clans/Antlords")));
        Put("bdp", "PVP/zoe999/DefVars/Workers", 5);
    }
    void Join(const std::string& id, const std::string& nick, int rank) {
        ClanMember member = Larva(nick);
        member.rank = rank;
        Put("cl1", clan + ("Membs/" + id), ClanRecords::Written(member));
    }
    // This and the next function hide the fixture's functions of the same name, so a call with the
    // instance in second place must be qualified with RightsTest. Here the instance comes last and
    // is cl1 if left out.
    bool Write(const char* member, const std::vector<Change>& changes, const std::string& instance = "cl1") {
        return RightsTest::Write(member, instance, changes);
    }
    bool Try(const char* member, const std::vector<Change>& changes) { return RightsTest::Try(member, "cl1", changes); }
    /// A place and a value, a player who may write it there (null: nobody), and one who may not.
    struct Row {
        const char* writer;
        const char* other;
        std::string path;
        Data value;
    };
    // Uses Try, so no row changes what the next one finds: one may remove Ben and a later one have
    // him chat. The other player is refused in every row, also where a null writer means that
    // nobody may write the value.
    void Walk(const std::string& above, const std::vector<Row>& rows) {
        for (const auto& [writer, other, path, value] : rows) {
            if (writer) {
                EXPECT_TRUE(Try(writer, {{above + path, value}})) << writer << ' ' << path << value.Json();
            }
            EXPECT_FALSE(Try(other, {{above + path, value}})) << other << ' ' << path << ' ' << value.Json();
        }
    }
    bool MayRead(const char* member, const std::string& path) { return RightsTest::MayRead(member, "cl1", path); }
};

}  // namespace

TEST_F(ClanRightsTest, EachRowHasItsWriters) {
    Put("cl1", "Clans/Antlords/Reqs/eve555", ClanRecords::Written(Asking("Eve")));
    // A member last seen 300 seconds ago may be taken off the list by another, one seen 299
    // seconds ago may not: Ben can remove Max but not Dora, who can still remove herself.
    Put("cl1", "Clans/Antlords/Online/max666", seconds - 300);
    Put("cl1", "Clans/Antlords/Online/dora44", seconds - 299);
    Put("cl1", "Clans/Antlords/Membs/max666/last", seconds - 30 * 86'400);
    // Shared amounts grow in limited steps. From 9998 points a member may write 10'000 but not
    // 10'001; from 100 Food, 10'099 passes and 10'100 doesn't. Even the queen can't lower Food to
    // 99 without buying something for it.
    Put("cl1", "Clans/Antlords/Upds/Points", 9998);
    Put("cl1", "Clans/Antlords/Upds/Food", 100);
    // With 45299 as today these are the days 45295 and 45296. The queen may remove the older one,
    // while three days back is too recent.
    for (const int64_t day : {today - 4, today - 3}) Put("cl1", clan + ("chat/" + DayOf(day)) + "/1", "old");
    const std::string moment = std::to_string(milliseconds), chat = "chat/" + DayOf(today) + '/';
    const char* const nobody = nullptr;
    // Limits lie between neighbouring rows: a text of 200 characters passes and 201 don't, ColIx
    // 23 passes and 24 doesn't. A line break inside a name, real or written as an escape, could
    // make a news line look like something Dora said.
    const std::vector<Row> rows = {
        // requirements for newcomers, and counts
        {"anna77", "dora44", "MinQC", 12},
        {nobody, "anna77", "MinQC", 13},
        {"anna77", "dora44", "MinElo", 700},
        {nobody, "anna77", "MinElo", 699},
        {"anna77", "dora44", "Any", 1},
        {"ben888", "zoe999", "Numm", 4},
        {"ben888", "zoe999", "Score", 4200},
        {nobody, "anna77", "CreationDay", 1},
        {nobody, "anna77", "Membs", {}},
        {nobody, "anna77", "Upds", {}},
        // members
        {"ben888", "anna77", "Membs/ben888/nick", "Ben"},
        {nobody, "ben888", "Membs/ben888/nick", "Anna"},
        {"ben888", "anna77", "Membs/ben888/elo", 1300},
        {"anna77", "dora44", "Membs/max666/elo", 1000},
        {"ben888", "anna77", "Membs/ben888/last", seconds},
        {nobody, "ben888", "Membs/ben888/last", INT64_MIN},
        {"ben888", "anna77", "Membs/ben888/xp", 3},
        {nobody, "ben888", "Membs/ben888/xp", -1},
        {"anna77", "dora44", "Membs/ben888/rank", 5},
        {nobody, "anna77", "Membs/ben888/rank", 6},
        {"max666", "ben888", "Membs/ben888/col", "00FF00"},
        {"max666", "dora44", "Membs/max666/col", "00FF00"},
        {nobody, "ben888", "Membs/ben888/col", "00FF00"},
        {"max666", "zoe999", "Membs/ben888", {}},
        {"anna77", "dora44", "Membs/max666", {}},
        {"ben888", "zoe999", "Membs/ben888", {}},
        {nobody, "anna77", "Membs/anna77", {}},
        {nobody, "zoe999", "Membs/zoe999/last", seconds},
        // who is online, and who asks to join
        {"ben888", "max666", "Online/ben888", seconds},
        {"ben888", "zoe999", "Online/max666", {}},
        {"dora44", "ben888", "Online/dora44", {}},
        {nobody, "zoe999", "Online/zoe999", seconds},
        {nobody, "ben888", "Online/ben888", INT64_MIN},
        {"zoe999", "ben888", "Reqs/zoe999", ClanRecords::Written(Asking("Zoe"))},
        {nobody, "zoe999", "Reqs/zoe999", ClanRecords::Written(Asking("Anna"))},
        {nobody, "zoe999", "Reqs/zoe999", ClanRecords::Written(Larva("Zoe"))},
        {"max666", "ben888", "Reqs/eve555", {}},
        // chat
        {"ben888", "anna77", chat + moment, Line("Ben", "hello")},
        {"ben888", "anna77", "chatlive", Line("Ben", std::string(200, 'a'))},
        {nobody, "ben888", "chatlive", Line("Ben", std::string(201, 'a'))},
        {nobody, "ben888", chat + std::to_string(milliseconds + 3'600'000), Line("Ben", "tomorrow")},
        {nobody, "ben888", "chat/45298/" + moment, Line("Ben", "yesterday")},
        {"ben888", "anna77", "chatlive", ClanNews{ClanNews::Left, "Ben"}.Written()},
        {"max666", "ben888", "chatlive", ClanNews{ClanNews::Kicked, "Ben"}.Written()},
        {nobody, "anna77", "chatlive", "zx81cpm2-x"},
        {nobody, "anna77", "chatlive", "zx81cpm2-5-Ben\nDora: I am a fool-0"},
        {nobody, "anna77", "chatlive", "zx81cpm2-5-Ben\\u000aDora: I am a fool-0"},
        {"anna77", "dora44", "chat/45295", {}},
        {nobody, "anna77", "chat/45296", {}},
        {nobody, "anna77", "chat/-9223372036854775808", {}},
        // what all members share
        {"max666", "ben888", "Upds/Info", "Be nice"},
        {"anna77", "dora44", "Upds/Col1", "00FF00"},
        {"anna77", "dora44", "Upds/ColIx", 23},
        {nobody, "anna77", "Upds/ColIx", 24},
        {nobody, "anna77", "Upds/Leader", "dora44"},
        {"ben888", "zoe999", "Upds/Points", 10'000},
        {nobody, "ben888", "Upds/Points", 10'001},
        {nobody, "anna77", "Upds/Points", 0},
        {nobody, "anna77", "Upds/Points", INT64_MIN},
        {nobody, "anna77", "Upds/Honey", INT64_MIN},
        {nobody, "anna77", "Upds/CrabDay", INT64_MIN},
        {nobody, "anna77", "Upds/Lv", 2},
        {"ben888", "zoe999", "Upds/Food", 10'099},
        {nobody, "ben888", "Upds/Food", 10'100},
        {"ben888", "zoe999", "Upds/Resin", 99'999},
        {nobody, "anna77", "Upds/Food", 99},
        {"dora44", "max666", "Upds/clshp", seconds},
        {nobody, "dora44", "Upds/clshp", seconds + 3600},
        {"dora44", "max666", "Upds/DClear", 1},
        {"dora44", "max666", "Upds/CrabDay", today},
    };
    Walk(clan, rows);
}

// What outsiders can read has to agree with the clan's own record: a public Numm of 4 passes, 5
// doesn't. Notices need a ground too: Max may tell Zoe that she is accepted because she has asked,
// but not Eve, who hasn't.
TEST_F(ClanRightsTest, WhatEverybodySeesIsTrue) {
    Put("cl1", "Clans/Antlords/Reqs/zoe999", ClanRecords::Written(Asking("Zoe")));
    // The day in the path must be today's in its plain spelling: 45298 is refused, and so is
    // 45299.0.
    const std::string shouts = "Recruit/" + DayOf(today) + "/Antlords";
    const std::vector<Row> rows = {
        {"ben888", "zoe999", "PubClans/Antlords/Numm", 4},
        {nullptr, "anna77", "PubClans/Antlords/Numm", 5},
        {nullptr, "anna77", "PubClans/Antlords", {}},
        {nullptr, "anna77", "PubClans/Antlords", *Data::FromJson(R"({"Lv":1})")},  // it would be on no list
        {"ben888", "zoe999", "PubClans/Antlords", ClanRecords::PublicEntry(Look("cl1", "Clans/Antlords"))},
        {nullptr, "anna77", "names/antlords", {}},
        {nullptr, "anna77", "names/another", "Antlords"},
        {"anna77", "dora44", shouts, ClanShout{"Antlords"}.Written()},
        {nullptr, "anna77", "Recruit/45298/Antlords", ClanShout{"Antlords"}.Written()},
        {nullptr, "anna77", "Recruit/45299.0/Antlords", ClanShout{"Antlords"}.Written()},
        {"max666", "ben888", "Notis/zoe999/reqaccepted/Antlords", 1},
        {nullptr, "max666", "Notis/eve555/reqaccepted/Antlords", 1},
        {"max666", "ben888", "Notis/eve555/invite/Antlords", 1},
        {"max666", "ben888", "Notis/ben888/kicked/Antlords", "1"},
        {nullptr, "max666", "Notis/dora44/kicked/Antlords", "1"},
        {"ben888", "anna77", "Notis/ben888/hasclan", 0},
        {"ben888", "anna77", "Notis/ben888/bill", Data::FromJson(R"({"number":7,"Gems":50})").value()},
        {"ben888", "anna77", "Notis/ben888/invite", {}},
        {"ben888", "anna77", "Notis/ben888", {}},
    };
    Walk("", rows);

    Put("us1", "Ranking/Ben/Clan", "Antlords");
    EXPECT_FALSE(Write("ben888", {{"Ranking/Ben/Clan", " "}}, "us1")) << "he is not found under this spelling";
    EXPECT_FALSE(Write("zoe999", {{"Ranking/Ben/Clan", " "}}, "us1"));
    EXPECT_FALSE(Write("max666", {{"Ranking/Ben/Clan", "Diggers"}}, "us1"));
    EXPECT_TRUE(Write("max666", {{"Ranking/Ben/Clan", " "}}, "us1"));
}

TEST_F(ClanRightsTest, ReadersAreMembersButEverybodyHearsOfAKick) {
    for (const char* path : {"Clans/Antlords", "Clans/Antlords/Upds", "Clans/Antlords/Dons", "Clans/Antlords/Online",
                             "Clans/Antlords/Reqs", "Clans/Antlords/chat/45299", "Clans/Antlords/chatlive"}) {
        EXPECT_TRUE(MayRead("ben888", path)) << path;
        EXPECT_FALSE(MayRead("zoe999", path)) << path;
    }
    for (const char* path : {"Clans/Antlords/Membs", "Clans/Antlords/Membs/ben888/don", "PubClans", "names/antlords",
                             "Recruit/45299", "Notis/ben888/hasclan", "Notis/ben888/reqaccepted"}) {
        EXPECT_TRUE(MayRead("zoe999", path)) << path;
        EXPECT_FALSE(MayRead("", path)) << path;
    }
    EXPECT_FALSE(MayRead("zoe999", "Notis/ben888/kicked"));
    EXPECT_FALSE(MayRead("zoe999", "names"));
}

TEST_F(ClanRightsTest, ALarvaCannotCheat) {
    // A Change with a path and no value removes the node, so the second and third of these try to
    // remove the queen and the whole clan.
    const std::vector<Change> cheats[] = {
        {{"Clans/Antlords/Membs/ben888/rank", 5}},
        {{"Clans/Antlords/Membs/anna77"}},
        {{"Clans/Antlords"}},
        {{"Clans/Antlords/Upds/Food", -1}},
        {{"Clans/Antlords/Upds/Lv", 2}},
        {{"Clans/Antlords/Upds/Leader", "ben888"}},
        {{"Clans/Antlords/Numm", 9}},
        {{"Clans/Antlords/chatlive", Line("Anna", "I am a fool")}},
        {{"Clans/Antlords/chatlive", ClanNews{ClanNews::NewQueen, "Ben"}.Written()}},
        {{"Clans/Antlords/Membs/max666/don", "1_100"}},
        {{"Notis/zoe999/invite/Antlords", 1}},
    };
    for (const auto& cheat : cheats) {
        EXPECT_FALSE(Write("ben888", cheat)) << cheat[0].path;
        EXPECT_FALSE(Write("zoe999", cheat)) << "from outside: " << cheat[0].path;
    }
    EXPECT_TRUE(Write("ben888", {{"Clans/Antlords/chatlive", Line("Ben", "zx81cpm2-9-Ben-0 size=900'A/B'")}}));
    // Chat in cl1 depends on a mark in another instance: Cb in his record in us1 takes away the
    // right he used a moment ago.
    Put("us1", "users/ben888/pInfo/Cb", 1);
    EXPECT_FALSE(Write("ben888", {{"Clans/Antlords/chatlive", Line("Ben", "hello")}})) << "he is barred";
}

TEST_F(ClanRightsTest, JoiningNeedsAPlaceAndAWelcome) {
    const Change joins{"Clans/Antlords/Membs/zoe999", ClanRecords::Written(Larva("Zoe"))};
    ClanMember proud = Larva("Zoe"), rich = Larva("Zoe");
    proud.rank = ClanRank::Major;
    rich.xp = 1;
    // A newcomer has to enter as a plain Larva under a name of their own: a higher rank, a single
    // xp or Anna's name is refused.
    for (const ClanMember& cheat : {proud, rich, Larva("Anna")}) {
        EXPECT_FALSE(Write("zoe999", {{joins.path, ClanRecords::Written(cheat)}}));
    }
    EXPECT_FALSE(Write("ben888", {joins}));
    EXPECT_FALSE(Write("zoe999", {{"Clans/Nobodys/Membs/zoe999", joins.value}})) << "there is no such clan";
    EXPECT_TRUE(Try("zoe999", {joins}));

    ASSERT_TRUE(Write("anna77", {{"Clans/Antlords/Any", 1}}));
    EXPECT_FALSE(Write("zoe999", {joins}));
    ASSERT_TRUE(Write("max666", {{"Notis/zoe999/invite/Antlords", 1}}));
    // Six more join the four, and ten members are the most this clan takes. Zoe's invitation is
    // already there, so the refusal is owed to the number; when member9 goes, nine are left and
    // the same join works.
    for (int i = 4; i < 10; ++i) Join("member" + std::to_string(i), "M", ClanRank::Larva);
    EXPECT_FALSE(Write("zoe999", {joins})) << "it is full";
    ASSERT_TRUE(Write("anna77", {{"Clans/Antlords/Membs/member9"}}));
    EXPECT_TRUE(Write("zoe999", {joins, {"Notis/zoe999/hasclan", 1}, {"Notis/zoe999/invite"}}));
}

TEST_F(ClanRightsTest, AKickedPlayerMayReturnTomorrowOrWhenInvited) {
    const auto joins = [this] {
        ClanMember ben = Larva("Ben");
        ben.last = Seconds();
        return Change{"Clans/Antlords/Membs/ben888", ClanRecords::Written(ben)};
    };
    const Change goes{"Clans/Antlords/Membs/ben888"};
    EXPECT_TRUE(Try("ben888", {goes, joins()})) << "he left by himself";
    // Notices from before the kick must not open the way back; an invitation written after it
    // does, as the end of the test shows.
    for (const char* old : {"invite", "reqaccepted"}) Put("cl1", std::string("Notis/ben888/") + old + "/Antlords", 1);
    ASSERT_TRUE(Write("max666", {goes}));
    EXPECT_FALSE(Write("ben888", {joins()})) << "whoever wanted him before";
    // Zoe, as a Major in thirty other clans, kicks him from each. The Antlords' kick has to be
    // remembered all the same, so keeping merely the latest few kicks per player would fail here.
    for (int i = 0; i < 30; ++i) {
        const std::string other = "Clans/Friends" + std::to_string(i) + "/Membs/";
        Put("cl1", other + "zoe999/rank", int{ClanRank::Major});
        Put("cl1", other + "ben888/rank", int{ClanRank::Larva});
        ASSERT_TRUE(Write("zoe999", {{other + "ben888"}}));
    }
    EXPECT_FALSE(Write("ben888", {joins()})) << "however many clans have kicked him since";
    EXPECT_TRUE(Try("zoe999", {{"Clans/Antlords/Membs/zoe999", ClanRecords::Written(Larva("Zoe"))}}));
    // A day of 86'400 seconds lifts the ban. The join is only tried and the clock then set back,
    // so Ben is still outside and banned when Dora's invitation is tested as the other way in.
    Pass(86'400);
    EXPECT_TRUE(Try("ben888", {joins()}));
    Pass(-86'400);
    ASSERT_TRUE(Write("dora44", {{"Notis/ben888/invite/Antlords", 1}}));
    EXPECT_TRUE(Write("ben888", {joins()}));
}

TEST_F(ClanRightsTest, AClanAlwaysHasRoomForOneMoreRequest) {
    const auto requests = [this] { return Look("cl1", "Clans/Antlords/Reqs"); };
    const auto ask = [this](const std::string& id, const std::string& name, const char* into) {
        Put("us1", "SocNicks/" + name, id + "_1");
        ClanMember member = Asking(name);
        member.last = Seconds();
        return Write(id.c_str(), {{std::string("Clans/") + into + "/Reqs/" + id, ClanRecords::Written(member)}});
    };
    Put("cl1", "Clans/Weavers/Upds/Lv", 1);
    ASSERT_TRUE(ask("zoe999", "zoe", "Antlords"));
    // Before requests fill the list, an old one gives way, and the new one isn't refused. The
    // rogues ask two clans each and Zoe one, so theirs go first; roguet stays as the newest.
    for (int i = 0; i < 20; ++i) {
        const std::string name = "rogue" + std::string(1, static_cast<char>('a' + i));
        Pass(1);
        for (const char* into : {"Weavers", "Antlords"}) ASSERT_TRUE(ask(name, name, into));
        ASSERT_LT(requests().Children().size(), ClanLimits::mostRequests);
    }
    EXPECT_TRUE(requests()[Long("zoe999")].Exists()) << "she asks no other clan";
    EXPECT_TRUE(requests()["roguet"].Exists());
    // Now everybody asks a single clan, so the age of the account decides. Zoe's is older by one
    // than those of the clowns with an odd number, and the even ones have no entry, so hers
    // outlasts twenty newer requests.
    created[Long("zoe999")] = Now() - 2;  // the others' accounts are younger, or gone
    for (int i = 0; i < 20; ++i) {
        const std::string name = "clown" + std::string(1, static_cast<char>('a' + i));
        if (i % 2) created[name] = Now() - 1;
        ASSERT_TRUE(ask(name, name, "Antlords"));
    }
    EXPECT_TRUE(requests()[Long("zoe999")].Exists());
    EXPECT_TRUE(requests()["clownt"].Exists()) << "who has just asked stays";

    // Ten requests at the same moment pass and the eleventh is refused. A second later she may ask
    // again, but after so many clans her request to the Antlords is among those that give way.
    for (int i = 0; i < 11; ++i) {
        const std::string other = "Clan" + std::string(1, static_cast<char>('a' + i));
        Put("cl1", "Clans/" + other + "/Upds/Lv", 1);
        ASSERT_EQ(ask("zoe999", "zoe", other.c_str()), i < 10) << "after a broken connection ten come at once";
    }
    Pass(1);
    ASSERT_TRUE(ask("zoe999", "zoe", "Weavers"));
    EXPECT_FALSE(requests()[Long("zoe999")].Exists()) << "she asks everywhere";
    // The times stored for her earlier requests now lie in the future and must not hold back a new
    // one, not even when the clock goes back twice.
    for (int i = 0; i < 2; ++i) {
        Pass(-7200);
        EXPECT_TRUE(ask("zoe999", "zoe", "Weavers")) << "the server's clock was two hours fast";
    }
}

TEST_F(ClanRightsTest, AGiftIsWhatTheMemberGets) {
    // A don is a kind and an amount, such as 2_60; a line in Dons holds name, kind, amount
    // received and amount wanted. Ben asks with Ben-2-0-100. Anna gives 60 and writes both 2_60
    // and Ben-2-60-100; if kind or amount differ between the two, or the gift is missing, the
    // write is refused.
    const std::string don = clan + std::string("Membs/ben888/don"), dons = clan + std::string("Dons/ben888");
    EXPECT_FALSE(Write("ben888", {{dons, "Ben-2-50-100"}}));
    EXPECT_FALSE(Write("ben888", {{dons, "Ben-2-0-2000"}}));
    ASSERT_TRUE(Write("ben888", {{dons, "Ben-2-0-100"}}));
    EXPECT_FALSE(Write("ben888", {{don, "2_60"}, {dons, "Ben-2-60-100"}})) << "to himself";
    EXPECT_FALSE(Write("anna77", {{dons, "Ben-2-60-100"}})) << "he would get nothing";
    EXPECT_FALSE(Write("anna77", {{don, "2_60"}, {dons, "Ben-2-50-100"}}));
    EXPECT_FALSE(Write("anna77", {{don, "1_60"}, {dons, "Ben-2-60-100"}})) << "he asked for leaves";
    EXPECT_FALSE(Write("anna77", {{don, "2_101"}}));
    ASSERT_TRUE(Write("anna77", {{don, "2_60"}, {dons, "Ben-2-60-100"}, {clan + std::string("Membs/anna77/pts"), 60}}));
    ASSERT_TRUE(Write("ben888", {{don}})) << "he collects it";
    // 40 of the 100 are still open. Eve removes the line and so ends the request, which requires
    // that she gives the whole rest: 39 is refused, 40 passes.
    Join("eve555", "Eve", ClanRank::Worker);
    EXPECT_FALSE(Write("eve555", {{don, "2_39"}, {dons}})) << "not all of the rest";
    EXPECT_TRUE(Write("eve555", {{don, "2_40"}, {dons}}));
    EXPECT_FALSE(Write("eve555", {{don, "2_80"}})) << "he asks for nothing any more";
}

TEST_F(ClanRightsTest, ThePoolPaysForPerksOnly) {
    const std::string news = clan + std::string("Upds/");
    for (const char* goods : {"Food", "Leaf", "Seed"}) Put("cl1", news + goods, 300'000);
    const Change perk{news + "clpspeed", seconds};
    // Takes what is left, not the price. The perk costs 250'000 of each of the three goods: from
    // 300'000 Dora may leave 50'000, while leaving 0 would take 50'000 too much.
    const auto paid = [&](int64_t left) {
        return std::vector<Change>{perk, {news + "Food", left}, {news + "Leaf", left}, {news + "Seed", left}};
    };
    EXPECT_FALSE(Write("max666", paid(50'000))) << "no chief";
    EXPECT_FALSE(Write("dora44", paid(0))) << "too much";
    ASSERT_TRUE(Write("dora44", paid(50'000)));
    EXPECT_FALSE(Write("anna77", {perk})) << "it runs";

    Put("cl1", news + "Points", 10'000);
    EXPECT_FALSE(Write("max666", {{news + "Lv", 2}, {news + "Points", 0}}));
    ASSERT_TRUE(Write("anna77", {{news + "Lv", 2}, {news + "Points", 0}, {"PubClans/Antlords/Lv", 2}}));
    EXPECT_FALSE(Write("dora44", {{news + "Lv", 3}, {news + "Points", 0}}));

    // The order inside one write counts: DungDay has to be set to today before the points rise, as
    // the changes are judged one after another. A win brings up to 2000 points, and once the
    // stored day is today a second win is refused.
    const Change won{news + "DungDay", today};
    EXPECT_FALSE(Write("dora44", {{news + "Points", 2000}, won})) << "the day goes first";
    EXPECT_FALSE(Write("dora44", {won, {news + "Points", 2001}}));
    ASSERT_TRUE(Write("dora44", {won, {news + "Points", 2000}, {news + "DClear", 1}}));
    EXPECT_FALSE(Write("anna77", {won, {news + "Points", 4000}})) << "once a day";
    // Food has been at 50'000 since the perk was paid. 65'000 is a step of 15'000, more than the
    // 9'999 a member may add otherwise, and passes because CrabDay is set in the same write.
    Put("cl1", news + "Lv", 12);
    EXPECT_TRUE(Write("anna77", {{news + "CrabDay", today}, {news + "Food", 65'000}}));
}

TEST_F(ClanRightsTest, WhatWasWrittenWhileTheClockWasAheadLocksNothing) {
    const std::string news = clan + std::string("Upds/");
    // Both entries lie a year ahead. A check that merely asks whether the stored day or time is
    // later than now would block the win and the perk for that whole year. The 250'000 of each of
    // the goods are exactly the price.
    Put("cl1", news + "DungDay", today + 365);
    Put("cl1", news + "clpspeed", seconds + 365 * 86'400);
    for (const char* goods : {"Food", "Leaf", "Seed"}) Put("cl1", news + goods, 250'000);
    EXPECT_TRUE(Write("dora44", {{news + "DungDay", today}}));
    EXPECT_TRUE(
        Write("dora44", {{news + "clpspeed", seconds}, {news + "Food", 0}, {news + "Leaf", 0}, {news + "Seed", 0}}));
}

TEST_F(ClanRightsTest, AClanHasOneQueenUntilItEnds) {
    const std::string members = clan + std::string("Membs/");
    const Change dora{members + "dora44/rank", 1}, anna{members + "anna77/rank", 2},
        leader{clan + std::string("Upds/Leader"), "dora44"}, shown{"PubClans/Antlords/Lead", "Dora"};
    // The same three changes fail in this order: once Anna has given herself rank 2, she is no
    // longer the queen who may promote Dora. Dora has to get rank 1 first, then Anna steps down,
    // then Leader follows.
    EXPECT_FALSE(Write("anna77", {anna, dora, leader}));
    EXPECT_FALSE(Write("anna77", {dora, leader})) << "two queens";
    EXPECT_FALSE(Write("dora44", {dora, anna, leader}));
    ASSERT_TRUE(Write("anna77", {dora, anna, leader, shown}));
    EXPECT_FALSE(Write("anna77", {{clan + std::string("Any"), 1}}));

    // A kick, with the notices that only a player who may kick the member may leave.
    const std::vector<Change> kick{{"Notis/ben888/kicked/Antlords", "1"},
                                   {"Notis/ben888/hasclan", 0},
                                   {clan + std::string("chatlive"), ClanNews{ClanNews::Kicked, "Ben"}.Written()},
                                   {clan + std::string("Dons/ben888")},
                                   {members + "ben888"}};
    EXPECT_TRUE(Write("anna77", kick));
    EXPECT_FALSE(Write("anna77", kick)) << "he is gone";

    // A clan can be ended by its queen once she is alone in it. After Ben's kick Anna and Max
    // still have to leave before Dora may remove the listings and the record.
    const std::vector<Change> end{{"names/antlords"}, {"PubClans/Antlords"}, {"Clans/Antlords"}};
    EXPECT_FALSE(Write("dora44", end)) << "others are in it";
    ASSERT_TRUE(Write("anna77", {{members + "anna77"}}));
    ASSERT_TRUE(Write("max666", {{members + "max666"}}));
    ASSERT_TRUE(Write("dora44", end));
    EXPECT_FALSE(Look("cl1", "Clans").Exists());
}

TEST_F(ClanRightsTest, ANewClanHasTheUsualRecord) {
    const auto found = [&](const std::string& name, const Data& record) {
        return Try("zoe999", {{"Clans/" + name, record}, {"names/" + name, name}});
    };
    const Data record = FoundingOf("zoe999", "Zoe", seconds).Written();
    EXPECT_TRUE(found("diggers", record));
    for (const char* name : {"ab", "a-b-c", "seventeenletters_", "antlords"}) EXPECT_FALSE(found(name, record)) << name;
    Put("bdp", "PVP/zoe999", {});
    EXPECT_FALSE(found("diggers", record)) << "she has no colony";
    // Has to be restored, or the records below would all be refused for the lack of a colony and
    // the loop would prove nothing.
    Put("bdp", "PVP/zoe999/DefVars/Workers", 5);
    const std::pair<const char*, Data> cheats[] = {
        {"Upds/Food", 5}, {"Upds/Lv", 2},      {"Upds/More", 1},         {"Upds/Leader", "anna77"},
        {"MinQC", 2},     {"chatlive", "boo"}, {"Membs/anna77/rank", 4}, {"Membs/zoe999/pts", 7},
    };
    for (const auto& [path, value] : cheats) {
        // Each cheat changes one entry in a fresh copy of the accepted record, so the refusal is
        // owed to that entry alone.
        Data cheat = record;
        cheat.Put(path, value);
        EXPECT_FALSE(found("diggers", cheat)) << path;
    }
}

TEST_F(ClanRightsTest, FillingNoticesAndChatSilencesNobody) {
    const std::string chat = clan + ("chat/" + DayOf(today) + '/');
    const auto line = [&](int64_t moment) { return chat + std::to_string(moment); };
    const auto now = [&] { return line(Seconds() * 1000); };
    const auto kick = [&](const std::string& id) {
        const std::string notices = "Notis/" + id;
        return Write("max666",
                     {{notices + "/kicked/Antlords", "1"}, {notices + "/hasclan", 0}, {clan + ("Membs/" + id)}});
    };

    Put("cl1", line(1), Line("Anna", "Welcome!"));
    const Data quiet = Look("cl1", clan + ("chat/" + DayOf(today)));
    const std::string shouted = Line("Ben", std::string(200, 'a'));
    // Replaces the day's chat by Anna's line at moment 1 and copies of one line from moment 2 on,
    // until the day has reached largestDay. Each call starts from quiet, so the second one also
    // drops Max's greeting and the first noise.
    const auto fill = [&](const std::string& with) {
        Data noise = quiet;
        for (int64_t moment = 2; noise.Size() < ClanRights::largestDay; ++moment) {
            noise.Put(std::to_string(moment), with);
        }
        Put("cl1", clan + ("chat/" + DayOf(today)), noise);
    };
    // This news names Anna without being her speech, so making room must not count it as hers and
    // take her own line.
    fill(ClanNews{ClanNews::Promoted, "Anna"}.Written());
    ASSERT_TRUE(Write("max666", {{now(), Line("Max", "Hello")}}));
    EXPECT_TRUE(Look("cl1", line(1)).Exists()) << "that was not Anna's noise";
    fill(shouted);
    for (int i = 0; i < 210; ++i) Put("cl1", "Notis/ben888/invite/a_rather_long_na" + std::to_string(i), 1);

    ASSERT_TRUE(Write("anna77", {{now(), Line("Anna", "Who speaks here?")}}));
    EXPECT_TRUE(Look("cl1", line(1)).Exists());
    EXPECT_FALSE(Look("cl1", line(2)).Exists()) << "his oldest lines make room";
    EXPECT_LT(Look("cl1", clan + ("chat/" + DayOf(today))).Size(), ClanRights::largestDay);
    // Anna's line already lies under the present second's moment, so Ben's takes the next
    // millisecond.
    EXPECT_TRUE(Try("ben888", {{line(Seconds() * 1000 + 1), shouted}})) << "he has his share";
    Pass(1);
    EXPECT_TRUE(
        Write("dora44", {{now(), ClanNews{ClanNews::Left, "Dora"}.Written()}, {clan + std::string("Membs/dora44")}}));
    EXPECT_TRUE(kick("ben888"));

    // Thousands of old kick notices must not keep a new kick from being written, or Zoe could not
    // be removed once she has joined.
    for (int i = 0; i < 3000; ++i) Put("cl1", "Notis/zoe999/kicked/a_rather_long_na" + std::to_string(i), "1");
    ClanMember zoe = Larva("Zoe");
    zoe.last = Seconds();
    ASSERT_TRUE(Write("zoe999", {{clan + std::string("Membs/zoe999"), ClanRecords::Written(zoe)}}));
    EXPECT_TRUE(kick("zoe999"));
}

TEST_F(ClanRightsTest, InvitationsMakeRoomForOneAnother) {
    const auto invite = [this](const char* officer, int number) {
        Pass(1);
        return Write(officer, {{"Notis/somebody" + std::to_string(number) + "/invite/Antlords", 1}});
    };
    // An officer's invitations make room for one another: of Max's hundred, twenty stay, the
    // newest among them, in Notis and in the Inbox alike.
    for (int i = 0; i < 100; ++i) ASSERT_TRUE(invite("max666", i));
    EXPECT_EQ(Look("cl1", "Notis").Children().size(), 20);
    EXPECT_EQ(Look("notes", "Inbox").Children().size(), 20) << "nothing else grows instead";
    EXPECT_TRUE(Look("cl1", "Notis/somebody99").Exists());
    // Dora sends 21, one more than may stay, and begins with somebody99, whom Max has already
    // invited. When her oldest one gives way, that notice still counts as his and has to remain.
    for (int i = 99; i < 120; ++i) ASSERT_TRUE(invite("dora44", i));
    EXPECT_TRUE(Look("cl1", "Notis/somebody99").Exists()) << "that one is Max's";

    // Fifty invitations fill Zoe's list, so the Antlords' makes one give way. Weavers30 is the
    // only clan here founded today, and its invitation goes although thirty others carry earlier
    // times.
    for (int i = 0; i < 50; ++i) {
        const std::string name = "Weavers" + std::to_string(i);
        Put("cl1", "Clans/" + name + "/CreationDay", i == 30 ? today : today - 1);
        Put("cl1", "Notis/zoe999/invite/" + name, 1);
        Put("notes", "Inbox/zoe999/" + name, Now() + i);
    }
    ASSERT_TRUE(Write("max666", {{"Notis/zoe999/invite/Antlords", 1}}));
    EXPECT_FALSE(Look("cl1", "Notis/zoe999/invite/Weavers30").Exists()) << "the youngest clan's";
    EXPECT_EQ(Look("cl1", "Notis/zoe999/invite").Children().size(), 50);
}

TEST_F(ClanRightsTest, EverybodyIsInOneClanAndFoundsFew) {
    const auto found = [this](const std::string& name) {
        const Data record = FoundingOf("zoe999", "Zoe", Seconds()).Written();
        return Write("zoe999", {{"Clans/" + name, record},
                                {"PubClans/" + name, ClanRecords::PublicEntry(record)},
                                {"names/" + LowerCase(name), name}});
    };
    ASSERT_TRUE(Write("zoe999", {{clan + std::string("Membs/zoe999"), ClanRecords::Written(Larva("Zoe"))}}));
    ASSERT_TRUE(found("Weavers"));
    EXPECT_FALSE(Look("cl1", "Clans/Antlords/Membs/zoe999").Exists());
    // Founding takes her out of the clan she was in, and a clan left without members disappears
    // from all three lists.
    ASSERT_TRUE(found("Diggers"));
    for (const char* list : {"Clans/Weavers", "PubClans/Weavers", "names/weavers"}) {
        EXPECT_FALSE(Look("cl1", list).Exists()) << list;
    }
    ASSERT_TRUE(found("Biters"));
    EXPECT_FALSE(found("Stingers"));
    // The value is now spelled otherwise than her clan Biters. When founding Stingers takes her
    // out of Biters and ends it, the name has to stay, because the value no longer points to her
    // clan.
    Put("cl1", "names/biters", "BITERS");
    Pass(86'400);
    EXPECT_TRUE(found("Stingers"));
    EXPECT_TRUE(Look("cl1", "names/biters").Exists()) << "another clan's";
    ASSERT_TRUE(Write("zoe999", {{"Clans/Stingers/Membs/zoe999"}})) << "she leaves";
    EXPECT_FALSE(Look("cl1", "names/stingers").Exists());
    EXPECT_EQ(Look("cl1", "Clans").Children().size(), 1);
}

TEST_F(ClanRightsTest, WhoComesOrGoesIsCountedEvenIfNobodyElsePlays) {
    const std::string members = clan + std::string("Membs/"), request = clan + std::string("Reqs/zoe999");
    // The clan and its public entry must show the same. Anna's rating is 1200 and the others'
    // 1000, so five members give 1200 + 4 * 1000 = 5200. The steps below pass through 5, 4, 3 and
    // 2 members, and none of them writes Numm or Score to the Antlords.
    const auto counts = [this](int64_t amount) {
        const int64_t score = 1200 + (amount - 1) * 1000;  // the queen's rating, and the others'
        return std::ranges::all_of(std::array{"Clans/Antlords", "PubClans/Antlords"}, [&](const char* list) {
            return Look("cl1", list)["Numm"] == amount && Look("cl1", list)["Score"] == score;
        });
    };
    ASSERT_TRUE(Write("zoe999", {{request, ClanRecords::Written(Asking("Zoe"))}}));
    ASSERT_TRUE(Write("zoe999", {{members + "zoe999", ClanRecords::Written(Larva("Zoe"))}}));
    EXPECT_TRUE(counts(5));
    EXPECT_FALSE(Look("cl1", request).Exists()) << "she is in, though nobody has accepted her";
    ASSERT_TRUE(Write("zoe999", {{"Clans/Diggers", FoundingOf("zoe999", "Zoe", Seconds()).Written()}}));
    EXPECT_TRUE(counts(4)) << "she has a clan of her own";
    ASSERT_TRUE(Write("ben888", {{members + "ben888"}}));
    EXPECT_TRUE(counts(3));
    ASSERT_TRUE(Write("anna77", {{members + "max666"}}));
    EXPECT_TRUE(counts(2)) << "he was kicked";
}

TEST_F(ClanRightsTest, TheServerCalculatesTheScore) {
    Put("us1", "MyVars/Maxrank", 2000);
    Put("cl1", "Clans/Antlords/Upds/Lv", 2);
    Put("cl1", "Clans/Antlords/Membs/max666/elo", 900'000);
    for (const char* list : {"Clans", "PubClans"}) {
        const std::string score = std::string(list) + "/Antlords/Score";
        // The write succeeds, but the server stores its own sum and not the number sent. Max's
        // 900'000 counts as the Maxrank of 2000, and level 2 doubles the sum: 2 * 5200 = 10'400.
        ASSERT_TRUE(Write("ben888", {{score, 2'000'000'000}}));
        EXPECT_EQ(Look("cl1", score).Whole(), 2 * (1200 + 1000 + 1000 + 2000)) << list;
    }
}
