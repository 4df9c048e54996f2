/*
 * Checks who may read or write which place in the server's database. The constructor fills several
 * instances with a small world of two players, Anna (anna77) and Ben (ben888), and some names held
 * by zoe999. One table tries single reads and writes against it; the later tests look at size
 * limits, at what a permitted write leaves behind, and at how many names and rows one player can
 * hold. The device is fixture state, to be set before an attempt, because the calls don't take it
 * as an argument.
 */
#include <gmock/gmock.h>

#include "rights_fixture.h"

namespace {

class AccessTest : public RightsTest {
protected:
    // The usi instance says which shard holds a colony, 7 for Anna, so hers is in us7 and her
    // entry in us1 is a leftover. In SocNicks the holder is followed by a day, with 45299 as
    // today: zoe999_44999 is 300 days old and can be claimed by another player, zoe999_45000 with
    // 299 days can't, nor can an entry without a day. Anna has DefVars and Ben has none, which
    // decides who has a colony to raid.
    AccessTest() {
        Put("usi", R"({"users":{"anna77":7,"ben888":3}})");
        Put("us7", R"({"users":{"anna77":{"pInfo":{"ID":"phone","Cb":9},"Gems":1}}})");
        Put("us1", R"({"MyVars":{"Maint":0,"Maxrank":9000},"users":{"anna77":{"pInfo":{"ID":"old"}}},
            "SocNicks":{"anna":"anna77_45000","ben":"ben888_45200","gone":"zoe999_44999","kept":"zoe999_45000",
            "old":"zoe999","__":"anna77_45000"},"searcher":{"Anna":"anna77","Ben":"ben888"}})");
        Put("cl1",
            R"({"Clans":{"Diggers":{"Membs":{"anna77":{"rank":4}}},"Weavers":{"Membs":{"ben888":{"rank":1}}}}})");
        Put("bdm", R"({"Match":{}})");
        Put("bdp", R"({"PVP":{"anna77":{"DefVars":{"Workers":5}},"ben888":{"sh":0}}})");
    }
};

}  // namespace

// Many neighbouring rows differ in one thing, so that a refusal can be traced to one rule. A new
// name dated 45300, one day ahead, passes and 45301 doesn't; a Rating of 9001 fails against the
// Maxrank of 9000.
TEST_F(AccessTest, LetsEverybodyDoTheirOwnAndNothingElse) {
    // A null pointer stands for reading, since the text "null" is already a write that removes the
    // node.
    const char* const read = nullptr;
    const struct {
        const char *member, *device, *instance, *path;
        const char* json;  // the value to write ("null" removes), or `read`
        bool permitted;
    } cases[] = {
        // The probe refuses everybody, even a player called "test".
        {"anna77", "phone", "us7", "users/test/pInfo/testc", "1", false},
        {"test", "phone", "us7", "users/test/pInfo/testc", "1", false},
        // Configuration.
        {"", "", "us1", "MyVars/Maint", read, true},
        {"anna77", "phone", "us1", "MyVars/Maint", "1", false},
        {"anna77", "phone", "us1", "", read, false},
        {"anna77", "phone", "us1", "", "null", false},
        {"anna77", "phone", "us1", "Elsewhere", "1", false},
        {"anna77", "phone", "elsewhere", "users/anna77", "1", false},
        // A colony belongs to its player, and to the device that plays it.
        {"anna77", "phone", "us7", "users/anna77/Gems", "2", true},
        {"anna77", "phone", "us7", "users/anna77", "null", true},
        {"anna77", "tablet", "us7", "users/anna77/Gems", "2", false},
        {"anna77", "tablet", "us7", "users/anna77", R"({"pInfo":{"ID":"tablet"}})", false},
        {"anna77", "tablet", "us7", "users/anna77/pInfo/ID", R"("tablet")", true},
        {"anna77", "phone", "us1", "users/anna77", "null", true},
        {"anna77", "phone", "us1", "users/anna77/Gems", "2", false},  // her colony is in us7
        {"anna77", "phone", "us1", "users/anna77/pInfo/ID", R"("phone")", false},
        {"zoe999", "phone", "us1", "users/zoe999/Time", "1", true},
        {"zoe999", "phone", "us3", "users/zoe999/Time", "1", false},
        {"anna77", "phone", "us7", "users/anna77/pInfo/Cb", "0", false},
        {"anna77", "tablet", "us7", "users/anna77", read, true},
        {"ben888", "phone", "us7", "users/anna77", read, false},
        {"ben888", "phone", "us7", "users/anna77/Gems", "0", false},
        {"ben888", "phone", "us7", "users", read, false},
        {"", "phone", "us7", "users/anna77", read, false},
        {"", "phone", "us7", "users/", "1", false},
        // Which shard a colony is on.
        {"anna77", "phone", "usi", "users/anna77", "12", false},  // while her colony is still in us7
        {"anna77", "phone", "usi", "users/anna77", "7", true},
        {"ben888", "phone", "usi", "users/ben888", "12", true},
        {"ben888", "phone", "usi", "users/ben888", "13", false},
        {"ben888", "phone", "usi", "users/ben888", "0", false},
        {"ben888", "phone", "usi", "users/ben888", R"({"a":1})", false},
        {"ben888", "phone", "usi", "users/ben888", "null", true},
        // The registry of names.
        {"anna77", "phone", "us1", "SocNicks/new", R"("anna77_45299")", true},
        {"anna77", "phone", "us1", "SocNicks/new", R"("anna77_45300")", true},
        {"anna77", "phone", "us1", "SocNicks/new", R"("anna77_45301")", false},
        {"anna77", "phone", "us1", "SocNicks/new", R"("ben888_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/new", R"("anna77_45299x")", false},
        {"anna77", "phone", "us1", "SocNicks/New", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/ben", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/gone", R"("anna77_45299")", true},
        {"anna77", "phone", "us1", "SocNicks/kept", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/old", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/anna", "null", true},
        {"anna77", "tablet", "us1", "SocNicks/anna", "null", false},
        {"anna77", "phone", "us1", "SocNicks/gone", "null", false},
        {"anna77", "phone", "us1", "SocNicks", read, false},
        {"", "phone", "us1", "SocNicks/new", R"("_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/жук_!", R"("anna77_45299")", true},
        {"anna77", "phone", "us1", "SocNicks/ñandú", R"("anna77_45299")", true},
        {"anna77", "phone", "us1", "SocNicks/\u202e", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/new\u202e", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/a!__", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/new name", R"("anna77_45299")", false},
        {"anna77", "phone", "us1", "SocNicks/__", R"("anna77_45299")", true},  // hers from before the rule
        // Entries under a name belong to the player who holds it.
        {"anna77", "phone", "us1", "Ranking/Anna", R"({"Rating":1000})", true},
        {"anna77", "tablet", "us1", "Ranking/Anna/Rating", "900", false},
        {"anna77", "phone", "us1", "Ranking/Ben", "null", false},
        {"anna77", "phone", "us1", "Ranking/Nobody", "1", false},
        {"", "phone", "us1", "Ranking/Nobody", "1", false},
        {"ben888", "phone", "us1", "Ranking", read, true},
        {"", "phone", "us1", "Ranking", read, false},
        {"anna77", "phone", "us1", "Ranking/Anna/Clan", R"("Diggers")", true},
        {"anna77", "phone", "us1", "Ranking/Anna/Clan", R"(" ")", true},
        {"anna77", "phone", "us1", "Ranking/Anna/Clan", R"("Weavers")", false},
        {"anna77", "phone", "us1", "Ranking/Anna", R"({"Rating":9000,"Wins":3,"Clan":"<b>Diggers</b>"})", false},
        {"anna77", "phone", "us1", "Ranking/Anna/Rating", "-20", true},  // it is raised afterwards
        {"anna77", "phone", "us1", "Ranking/Anna/Rating", "9001", false},
        {"anna77", "phone", "us1", "Ranking/Anna/Note", R"("hello")", false},
        {"anna77", "phone", "us1", "Ranking/Anna/Wins", R"({"a":1})", false},
        {"anna77", "phone", "us1", "Ranking/ANNA/Rating", "900", false},  // she is found as "Anna"
        {"anna77", "phone", "us1", "searcher/ANNA", R"("anna77")", true},
        {"anna77", "phone", "us1", "searcher/Anna", R"("ben888")", false},
        {"anna77", "phone", "us1", "globalnicknames/Anna", "1", false},
        {"anna77", "phone", "us1", "globalnicknames/Anna", "null", true},
        {"ben888", "phone", "us1", "Ranking", "null", false},
        // Raids: everybody may read, but only write their own record.
        {"anna77", "phone", "bdp", "PVP/ben888", read, true},
        {"anna77", "phone", "bdp", "PVP", read, true},
        {"anna77", "phone", "bdp", "PVP/ben888/sh", "1", false},
        {"anna77", "phone", "bdp", "PVP/anna77", "1", true},
        {"anna77", "phone", "bdp", "PVP/anna77/Nickname", R"("Anna")", true},
        {"anna77", "phone", "bdp", "PVP/anna77/Nickname", R"("Ben")", false},
        {"anna77", "phone", "bdp", "PVP/anna77/Clan", R"("Diggers")", true},
        {"anna77", "phone", "bdp", "PVP/anna77/Clan", R"(" ")", true},
        {"anna77", "phone", "bdp", "PVP/anna77", R"({"Clan":"Weavers"})", false},
        {"anna77", "tablet", "bdm", "Match/anna77/log", "1", false},
        {"anna77", "phone", "bdm", "Match/anna77/log", "-9223372036854775808", false},
        {"anna77", "phone", "bdm", "Match/anna77", R"({"log":"soon"})", false},
        // Only who has a colony to raid is found and listed.
        {"anna77", "phone", "bdm", "Match/anna77/elo", "1000", true},
        {"ben888", "phone", "bdm", "Match/ben888/elo", "1000", false},
        {"ben888", "phone", "bdm", "Match/ben888/sh", "1000", true},
        {"ben888", "phone", "us1", "Ranking/Ben/Rating", "1000", false},
        {"ben888", "phone", "us1", "Ranking/Ben/Clan", R"(" ")", false},
    };
    for (const auto& tried : cases) {
        // Has to come first: Try and MayRead judge by the fixture's current device, which would
        // otherwise still be that of the row before.
        device = tried.device;
        // Try leaves the world as it was: one row removes Anna's whole colony with success, and a
        // later one still relies on finding it in us7.
        const bool permitted = tried.json
                                   ? Try(tried.member, tried.instance, {{tried.path, *Data::FromJson(tried.json)}})
                                   : MayRead(tried.member, tried.instance, tried.path);
        EXPECT_EQ(permitted, tried.permitted) << tried.member << " on " << tried.device << ": " << tried.instance << " "
                                              << tried.path << " " << (tried.json ? tried.json : "is read");
    }
}

// Reading a list and hearing of its changes are separate rights. MayRead agrees to all six rows,
// while the predicate that ReadersOf returns, asked about the same player, agrees to the Recruit
// list alone.
TEST_F(AccessTest, OfAllListsOnlyTheCallsForMembersAreListenedTo) {
    constexpr struct {
        const char *instance, *list;
        bool heard;
    } lists[] = {{"us1", "Ranking", false},     {"bdp", "PVP", false},      {"bdclist", "Rooms", false},
                 {"bdxc", "List/Rooms", false}, {"cl1", "PubClans", false}, {"cl1", "Recruit/45299", true}};
    for (const auto& [instance, list, heard] : lists) {
        EXPECT_TRUE(MayRead("anna77", instance, list)) << list;
        EXPECT_EQ(Access::ReadersOf(instance, list, true)(AttemptOf("anna77", instance)), heard) << list;
    }
}

// An eighth of 1'048'576 is 131'072, counted over the whole colony and not per entry. 120'000 and
// 5'000 characters fit together, 120'000 and 100'000 don't, but 100'000 fits as the new Army,
// because it replaces the 120'000.
TEST_F(AccessTest, AColonyMayHaveAnEighthOfAMegabyte) {
    const auto may = [this](const std::string& key, const Data& value) {
        return Try("anna77", "us7", {{"users/anna77/" + key, value}});
    };
    Put("us7", "users/anna77/Army", std::string(120'000, 'x'));
    EXPECT_TRUE(may("Garden", std::string(5'000, 'x')));
    EXPECT_FALSE(may("Garden", std::string(100'000, 'x')));
    EXPECT_TRUE(may("Army", std::string(100'000, 'x')));

    // Put goes past the rights, so the colony now holds 320'000 characters. Even a small number is
    // refused then, but removing Garden has to work, or the colony could not get back below the
    // limit.
    Put("us7", "users/anna77/Garden", std::string(200'000, 'x'));
    EXPECT_FALSE(may("Honey", 12));
    EXPECT_TRUE(may("Garden", {}));
}

// A permitted write needn't be stored as sent. The player can't change pInfo/Cb: sent as 0 it
// stays 9, it survives the removal of the colony above it, and where none is stored, as for Ben in
// us3, the one he sends is dropped.
TEST_F(AccessTest, WhatPlayersMayNotWriteOutlivesTheNodesAbove) {
    // Uses Write and not Try, because the steps build on one another, and returns what is stored
    // afterwards.
    const auto left = [this](const char* member, const char* instance, const std::string& path, const char* json) {
        EXPECT_TRUE(Write(member, instance, path, *Data::FromJson(json)));
        return Look(instance, path).Json();
    };
    EXPECT_EQ(left("anna77", "us7", "users/anna77/Gems", "3"), "3");
    EXPECT_EQ(left("anna77", "us7", "users/anna77/pInfo", R"({"ID":"phone","Cb":0})"), R"({"Cb":9,"ID":"phone"})");
    EXPECT_EQ(left("anna77", "us7", "users/anna77", "null"), R"({"pInfo":{"Cb":9}})");
    // Works only after the removal just before, since she can't choose another shard while her
    // colony is in us7. The Cb left there doesn't count as a colony.
    EXPECT_EQ(left("anna77", "usi", "users/anna77", "3"), "3") << "she begins anew";
    EXPECT_EQ(left("ben888", "us3", "users/ben888", R"({"pInfo":{"Cb":0}})"), "null");
}

TEST_F(AccessTest, ALeaderboardTakesNoLongTexts) {
    EXPECT_FALSE(Write("anna77", "us1", "Ranking/Anna/Clan", std::string(10'000, 'x')));
    EXPECT_FALSE(Write("anna77", "bdm", "Match/anna77/log", std::string(10'000, 'x')));
}

// A player may claim a new name before giving up the old one. A third claim drops the one that
// isn't the nickname in her colony: with Anna stored there, "second" goes and "anna" stays.
TEST_F(AccessTest, APlayerHasOneNameAndTwoWhileItChanges) {
    Put("us7", "users/anna77/pInfo/nickname", "Anna");
    Put("us1", "SocNicks/__", {});
    const auto names = [this](const std::string& claimed) {
        EXPECT_TRUE(Write("anna77", "us1", "SocNicks/" + claimed, "anna77_45299"));
        return AttemptOf("anna77", "us1").namesIn("SocNicks");
    };
    using testing::ElementsAre;
    EXPECT_THAT(names("anna"), ElementsAre("anna"));
    EXPECT_THAT(names("second"), ElementsAre("anna", "second"));
    EXPECT_THAT(names("third"), ElementsAre("anna", "third"));
    // No registered name matches the nickname any more, so the test leaves open which names stay
    // and checks just their number.
    Put("us7", "users/anna77/pInfo/nickname", "lost");
    EXPECT_THAT(names("fourth"), testing::SizeIs(2));
}

TEST_F(AccessTest, APlayerIsFoundUnderAHundredNames) {
    Put("us1", "SocNicks/annabella", "anna77_45299");
    int taken = 1;  // she has one
    for (int spelling = 0; spelling < 200; ++spelling) {
        std::string name = "annabella";
        for (size_t letter = 0; letter < 8; ++letter) {
            // The bits of the counter choose the capitals: 5 is binary 101 and gives AnNabella.
            // Eight letters allow 256 patterns, so the 200 spellings all differ.
            if (spelling >> letter & 1) name[letter] = static_cast<char>(std::toupper(name[letter]));
        }
        taken += Write("anna77", "us1", "searcher/" + name, "anna77");
    }
    // Her entry Anna and 99 of the new spellings make 100; the other 101 writes are refused.
    EXPECT_EQ(taken, 100);
}

// Her row moves with the spelling she is found under. The searcher entry has to be written first,
// since a row under another spelling is refused, and each new row replaces the former one: the
// ratings run from 1001 to 1004, and AnnA with 1004 is left beside Ben's untouched row.
TEST_F(AccessTest, OnePlayerIsOneRowOnTheBoard) {
    Put("us1", "Ranking/Ben", *Data::FromJson(R"({"Rating":800})"));
    int spellings = 1;
    for (const char* name : {"ANNA", "aNNa", "anna", "AnnA"}) {
        ASSERT_TRUE(Write("anna77", "us1", std::string("searcher/") + name, "anna77"));
        ASSERT_TRUE(Write("anna77", "us1", std::string("Ranking/") + name + "/Rating", 1000 + spellings++));
    }
    EXPECT_EQ(Look("us1", "Ranking").Json(), R"({"AnnA":{"Rating":1004},"Ben":{"Rating":800}})");
}
