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

namespace {

constexpr int64_t second = int64_t(45299) * 86'400 + 3600;  // the same moment as `now`

/// Ben is away, rated 1200 and with 1000 fungus at stake. Anna writes as if she had raided him.
class RaiderTest : public AccessTest {
protected:
    RaiderTest() {
        world["us3"] = *Data::FromJson(R"({"users":{"ben888":{"pInfo":{"Rating":1200}}}})");
        world["us1"].Put("searcher/Ben", "ben888");
        world["us1"].Put("Ranking/Ben", *Data::FromJson(R"({"Rating":1200,"Wins":3,"Clan":" "})"));
        world["bdp"] = *Data::FromJson(R"({"PVP":{"ben888":{"Rating":1200,"DefVars":{"Workers":5},
            "ResVars":{"Fungus":1000,"Leaves":1000,"Seeds":1000,"InsectParts":-1}}}})");
        world["bdm"] = *Data::FromJson(R"({"Match":{"ben888":{"log":5,"elo":1200,"sh":7}}})");
    }
    static Data Report(std::initializer_list<std::pair<const char*, Data>> changes = {}) {
        Data report = *Data::FromJson(R"({"Enemy":"Anna","Percentage":60,"EloChanged":-8,
            "ResLost":{"Food":10,"Leaves":10,"Seeds":10,"InsectParts":0}})");
        report.Put("TimeStamp", second);
        for (const auto& [member, value] : changes) report.Put(member, value);
        return report;
    }
    /// Whether it was taken. Then it stands there.
    bool Write(const std::string& instance, const std::string& path, const Data& value, const char* member = "anna77") {
        const Attempt attempt = AttemptOf({member, "phone", instance.c_str(), "", "", true});
        if (!Access::MayWrite(attempt, path, value)) return false;
        world[instance].Put(path, value);
        return true;
    }
    bool Leave(int number, const Data& report) {
        return Write("bdp", "PVP/ben888/PendAttacks/" + std::to_string(number), report);
    }
};

}  // namespace

TEST_F(RaiderTest, ReportsSayNothingThatNoRaidCouldDo) {
    const std::pair<const char*, Data> refused[] = {
        {"Enemy", "Ben"},
        {"Enemy", "Nobody"},
        {"Percentage", {}},
        {"Percentage", 101},
        {"Percentage", 40},  // and yet the owner lost
        {"EloChanged", -41},
        {"EloChanged", 8},
        {"ResLost/Food", 1501},
        {"ResLost/Seeds", -1},
        {"ResLost/InsectParts", 501},
        {"ResLost/Gems", 1},
        {"Note", "hello"},
        {"Clan", 5},
        {"Clan", std::string(5000, 'x')},
        {"TimeStamp", second + 60},
        {"TimeStamp", second - 86'401},
    };
    for (const auto& [member, value] : refused) {
        EXPECT_FALSE(Leave(0, Report({{member, value}}))) << member << " " << value.Json().substr(0, 40);
    }
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/x", Report()));
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/2000000000", Report())) << "no number would be left behind it";
    EXPECT_FALSE(Write("bdp", "PVP/zoe999/PendAttacks/0", Report())) << "a colony that nobody defends";
    EXPECT_FALSE(Write("bdp", "PVP/ben888/DefVars/Workers", 0));
    EXPECT_TRUE(Leave(0, Report({{"Clan", "Diggers"}, {"TimeStamp", second - 86'400}})));
    EXPECT_FALSE(Leave(0, Report())) << "one stands there";
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/0/Percentage", 50));
}

TEST_F(RaiderTest, NobodyLosesMoreThanCanBeAtStake) {
    const Data half = Report({{"ResLost/Food", 1500}});
    EXPECT_TRUE(Leave(0, half));
    EXPECT_TRUE(Leave(1, half));
    EXPECT_FALSE(Leave(2, half));
    for (int i = 2; i < 10; ++i) EXPECT_TRUE(Leave(i, Report({{"ResLost/Food", 0}}))) << i;
    EXPECT_FALSE(Leave(10, Report({{"ResLost/Food", 0}}))) << "by the same player";
}

TEST_F(RaiderTest, RatingStakesAndShieldFollowTheReports) {
    const auto refuse = [&](const char* instance, const char* path, const Data& value) {
        EXPECT_FALSE(Write(instance, path, value)) << path << " " << value.Json();
    };
    const auto take = [&](const char* instance, const char* path, const Data& value) {
        EXPECT_TRUE(Write(instance, path, value)) << path << " " << value.Json();
    };
    refuse("bdp", "PVP/ben888/Rating", 1192);
    refuse("bdp", "PVP/ben888/ResVars/Fungus", 900);
    refuse("bdm", "Match/ben888/sh", second);
    refuse("bdm", "Match/ben888/shpr", 0);

    ASSERT_TRUE(Leave(0, Report({{"Percentage", 49}, {"EloChanged", 8}})));
    refuse("bdm", "Match/ben888/sh", second);  // he held his colony
    ASSERT_TRUE(Leave(1, Report({{"TimeStamp", second - 1}})));
    refuse("bdp", "PVP/ben888/Rating", 1119);
    take("bdp", "PVP/ben888/Rating", 1120);
    refuse("bdp", "PVP/ben888/ResVars/Fungus", 1001);
    refuse("bdp", "PVP/ben888/ResVars/Fungus", -1);
    refuse("bdp", "PVP/ben888/ResVars/InsectParts", 0);
    refuse("bdp", "PVP/ben888/ResVars/Honey", 0);
    take("bdp", "PVP/ben888/ResVars/Fungus", 900);
    EXPECT_FALSE(Write("bdp", "PVP/ben888/ResVars/Fungus", 0, "zoe999")) << "who was never there";

    refuse("bdm", "Match/ben888/elo", 1200);
    take("bdm", "Match/ben888/elo", 1120);
    refuse("us1", "Ranking/Ben/Rating", 1200);
    refuse("us1", "Ranking/BEN/Rating", 1120);
    refuse("us1", "Ranking/Ben/Wins", 0);
    take("us1", "Ranking/Ben/Rating", 1120);
    refuse("bdm", "Match/ben888/sh", second);
    take("bdm", "Match/ben888/sh", second - 1);
    refuse("bdm", "Match/ben888/sh", second - 1);  // that one runs already
    refuse("bdm", "Match/ben888/shpr", 72);
    take("bdm", "Match/ben888/shpr", 0);
    refuse("bdm", "Match/ben888/uat", second + 61);
    take("bdm", "Match/ben888/uat", second - 60);
    take("bdm", "Match/ben888/uat", 0);
    refuse("bdm", "Match/nobody/uat", second);
    refuse("bdm", "Match/ben888/log", second);

    world["us3"].Put("users/ben888/pInfo/Rating", 690);
    refuse("bdp", "PVP/ben888/Rating", 699);
    take("bdp", "PVP/ben888/Rating", 700);
}

TEST_F(RaiderTest, TheOwnerStillWritesEverything) {
    const std::pair<const char*, const char*> paths[] = {
        {"bdp", "PVP/anna77/PendAttacks/5"}, {"bdp", "PVP/anna77/Rating"},  {"bdp", "PVP/anna77/ResVars/Fungus"},
        {"bdm", "Match/anna77/elo"},         {"bdm", "Match/anna77/sh"},    {"bdm", "Match/anna77/shpr"},
        {"bdm", "Match/anna77/uat"},         {"us1", "Ranking/Anna/Rating"}};
    for (const auto& [instance, path] : paths) {
        EXPECT_TRUE(Write(instance, path, 5000)) << path;
        EXPECT_TRUE(Write(instance, path, {})) << path;
    }
    // Entry by entry is no way around the size of a record.
    const std::string list = "PVP/anna77/ResVars/";
    int entries = 0;
    while (entries < 2000 && Write("bdp", list + std::to_string(entries), std::string(1500, 'x'))) ++entries;
    EXPECT_LT(entries, 1000);
}
