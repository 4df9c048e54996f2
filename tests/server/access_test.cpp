#include "server/access.h"

#include <gmock/gmock.h>

namespace {

// 2024-01-10, day 45299 since 1900.
constexpr int64_t now = int64_t(45299) * 86'400'000 - 2'208'988'801'000 + 3'600'000;

std::map<std::string, Data, std::less<>> TestWorld() {
    std::map<std::string, Data, std::less<>> world;
    world["usi"] = *Data::FromJson(R"({"users":{"anna77":7,"ben888":3}})");
    world["us7"] = *Data::FromJson(R"({"users":{"anna77":{"pInfo":{"ID":"phone","Cb":9},"Gems":1}}})");
    world["us1"] = *Data::FromJson(R"({"MyVars":{"Maint":0},"users":{"anna77":{"pInfo":{"ID":"old"}}},
        "SocNicks":{"anna":"anna77_45000","ben":"ben888_45200","gone":"zoe999_44999","kept":"zoe999_45000",
        "old":"zoe999","__":"anna77_45000"},"searcher":{"Anna":"anna77"}})");
    world["bdp"] = *Data::FromJson(R"({"PVP":{"ben888":{"sh":0}}})");
    return world;
}

struct Case {
    const char* member;
    const char* device;
    const char* instance;
    const char* path;
    const char* json;  // written there; null removes; none: read
    bool permitted;
};

class AccessTest : public testing::Test {
protected:
    Attempt AttemptOf(const Case& tried) {
        Attempt attempt;
        attempt.world = [this](std::string_view name) -> const Data& { return world[std::string(name)]; };
        attempt.instance = tried.instance;
        attempt.member = tried.member;
        attempt.device = tried.device;
        attempt.now = now;
        attempt.namesIn = [this, id = std::string(tried.member)](std::string_view registry) {
            std::vector<std::string> names;
            for (const auto& [name, entry] : world["us1"][registry].Children()) {
                if (entry.Text().starts_with(id)) names.push_back(name);
            }
            return names;
        };
        return attempt;
    }
    std::map<std::string, Data, std::less<>> world = TestWorld();
};

}  // namespace

TEST_F(AccessTest, LetsEverybodyDoTheirOwnAndNothingElse) {
    const char* const read = nullptr;
    const Case cases[] = {
        // The probe refuses everybody, whoever "test" is.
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
        {"anna77", "phone", "us7", "users/anna77/pInfo/Cb", "0", false},
        {"anna77", "tablet", "us7", "users/anna77", read, true},
        {"ben888", "phone", "us7", "users/anna77", read, false},
        {"ben888", "phone", "us7", "users/anna77/Gems", "0", false},
        {"ben888", "phone", "us7", "users", read, false},
        {"", "phone", "us7", "users/anna77", read, false},
        {"", "phone", "us7", "users/", "1", false},
        // Which shard a colony is on.
        {"anna77", "phone", "usi", "users/anna77", "12", true},
        {"anna77", "phone", "usi", "users/anna77", "13", false},
        {"anna77", "phone", "usi", "users/anna77", "0", false},
        {"anna77", "phone", "usi", "users/anna77", R"({"a":1})", false},
        {"anna77", "phone", "usi", "users/anna77", "null", true},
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
        {"anna77", "phone", "us1", "SocNicks/__", R"("anna77_45299")", true},  // theirs from before there was a rule
        // What hangs on a name belongs to who holds it.
        {"anna77", "phone", "us1", "Ranking/Anna", R"({"Rating":1000})", true},
        {"anna77", "tablet", "us1", "Ranking/Anna/Rating", "900", false},
        {"anna77", "phone", "us1", "Ranking/Ben", "null", false},
        {"anna77", "phone", "us1", "Ranking/Nobody", "1", false},
        {"", "phone", "us1", "Ranking/Nobody", "1", false},
        {"ben888", "phone", "us1", "Ranking", read, true},
        {"", "phone", "us1", "Ranking", read, false},
        {"anna77", "phone", "us1", "Ranking/Anna/Clan", R"("Diggers")", true},
        {"anna77", "phone", "us1", "Ranking/Anna/Note", R"("hello")", false},
        {"anna77", "phone", "us1", "Ranking/Anna/Wins", R"({"a":1})", false},
        {"anna77", "phone", "us1", "Ranking/ANNA/Rating", "900", false},  // the other spelling is the player's
        {"anna77", "phone", "us1", "searcher/ANNA", R"("anna77")", true},
        {"anna77", "phone", "us1", "searcher/Anna", R"("ben888")", false},
        {"anna77", "phone", "us1", "globalnicknames/Anna", "1", false},
        {"anna77", "phone", "us1", "globalnicknames/Anna", "null", true},
        {"ben888", "phone", "us1", "Ranking", "null", false},
        // Raids: all may look, each writes its own.
        {"anna77", "phone", "bdp", "PVP/ben888", read, true},
        {"anna77", "phone", "bdp", "PVP", read, true},
        {"anna77", "phone", "bdp", "PVP/ben888/sh", "1", false},
        {"anna77", "phone", "bdp", "PVP/anna77", "1", true},
        {"anna77", "tablet", "bdm", "Match/anna77/log", "1", false},
    };
    for (const Case& tried : cases) {
        const Attempt attempt = AttemptOf(tried);
        const bool permitted = tried.json ? Access::MayWrite(attempt, tried.path, *Data::FromJson(tried.json))
                                          : Access::MayRead(attempt, tried.path);
        EXPECT_EQ(permitted, tried.permitted) << tried.member << " on " << tried.device << ": " << tried.instance << " "
                                              << tried.path << " " << (tried.json ? tried.json : "is read");
    }
}

TEST_F(AccessTest, APlayersRecordsMayGrowToOneMegabyte) {
    world["us7"].Put("users/anna77/Army", std::string(1'000'000, 'x'));
    const Attempt attempt = AttemptOf({"anna77", "phone", "us7", "", "", true});
    EXPECT_TRUE(Access::MayWrite(attempt, "users/anna77/Garden", std::string(10'000, 'x')));
    EXPECT_FALSE(Access::MayWrite(attempt, "users/anna77/Garden", std::string(100'000, 'x')));
    EXPECT_TRUE(Access::MayWrite(attempt, "users/anna77/Army", std::string(100'000, 'x')));

    world["us7"].Put("users/anna77/Garden", std::string(100'000, 'x'));  // by the operator
    EXPECT_FALSE(Access::MayWrite(attempt, "users/anna77/Honey", 12));
    EXPECT_TRUE(Access::MayWrite(attempt, "users/anna77/Garden", {}));
}

TEST_F(AccessTest, WhatPlayersMayNotWriteOutlivesTheNodesAbove) {
    const Attempt attempt = AttemptOf({"anna77", "phone", "us7", "", "", true});
    const std::pair<const char*, const char*> cases[][2] = {
        {{"users/anna77", "null"}, {"", R"({"pInfo":{"Cb":9}})"}},
        {{"users/anna77/pInfo", R"({"ID":"phone","Cb":0})"}, {"", R"({"Cb":9,"ID":"phone"})"}},
        {{"users/anna77/Gems", "3"}, {"", "3"}},
    };
    for (const auto& [written, kept] : cases) {
        EXPECT_EQ(Access::Spared(attempt, written.first, *Data::FromJson(written.second)).Json(), kept.second);
    }
    const Attempt newcomer = AttemptOf({"ben888", "phone", "us3", "", "", true});
    EXPECT_EQ(Access::Spared(newcomer, "users/ben888", *Data::FromJson(R"({"pInfo":{"Cb":0}})")).Json(), "null");
}

TEST_F(AccessTest, ALeaderboardTakesNoLongTexts) {
    const Attempt attempt = AttemptOf({"anna77", "phone", "us1", "", "", true});
    EXPECT_FALSE(Access::MayWrite(attempt, "Ranking/Anna/Clan", std::string(10'000, 'x')));
    const Attempt raids = AttemptOf({"anna77", "phone", "bdm", "", "", true});
    EXPECT_FALSE(Access::MayWrite(raids, "Match/anna77/log", std::string(10'000, 'x')));
}

TEST_F(AccessTest, APlayerHasOneNameAndTwoWhileItChanges) {
    world["us7"].Put("users/anna77/pInfo/nickname", "Anna");
    const Attempt attempt = AttemptOf({"anna77", "phone", "us1", "", "", true});
    const auto givenBack = [&](const std::string& claimed) {
        world["us1"].Put("SocNicks/" + claimed, "anna77_45299");
        const std::vector<std::string> names = Access::GivenBack(attempt, "SocNicks/" + claimed);
        for (const std::string& name : names) world["us1"].Put(name, {});
        return names;
    };
    world["us1"].Put("SocNicks/__", {});
    using testing::ElementsAre;
    EXPECT_THAT(givenBack("anna"), ElementsAre());
    EXPECT_THAT(givenBack("second"), ElementsAre());
    EXPECT_THAT(givenBack("third"), ElementsAre("SocNicks/second"));
    world["us7"].Put("users/anna77/pInfo/nickname", "lost");
    EXPECT_THAT(givenBack("fourth"), testing::SizeIs(1));
}
