/*
 * Checks what a raider may write into the records of another player. A raid has two steps: the
 * raider marks a colony with the current time, then leaves a numbered report there. An accepted
 * report makes the server change the owner's stake, rating and shield, and the tests read these
 * back with Look. Time moves only where a test calls Pass: `seconds` stays at the start, while
 * Seconds() follows the clock.
 */
#include "records.h"

namespace {

/// Ben is away, rated 1200 and with 1000 fungus at stake. Anna, a member of the Diggers, raids him.
class RaiderTest : public RightsTest {
protected:
    // Ben's rating of 1200 stands in four instances, and later tests expect a report to change it
    // in bdp, bdm and us1 together. The small values of log and sh are times long past, so he
    // counts as away and without a shield.
    RaiderTest() {
        Put("us3", R"({"users":{"ben888":{"pInfo":{"Rating":1200}}}})");
        Put("usi", R"({"users":{"ben888":3}})");
        Put("us1", R"({"SocNicks":{"anna":"anna77_45000","ben":"ben888_45200","zoe":"zoe999_45200"},
            "searcher":{"Anna":"anna77","Ben":"ben888"},"Ranking":{"Ben":{"Rating":1200,"Wins":3,"Clan":" "}}})");
        Put("bdp", R"({"PVP":{"ben888":{"Nickname":"Ben","Rating":1200,"DefVars":{"Workers":5},
            "ResVars":{"Fungus":1000,"Leaves":1000,"Seeds":1000,"InsectParts":-1}}}})");
        Put("bdm", R"({"Match":{"ben888":{"log":5,"elo":1200,"sh":7}}})");
        Put("cl1",
            R"({"Clans":{"Diggers":{"Membs":{"anna77":{"rank":4}}},"Weavers":{"Membs":{"ben888":{"rank":1}}}}})");
    }
    using RightsTest::Write;
    // Writes as Anna. The using declaration above keeps the overload that names the player
    // visible, which this one would otherwise hide.
    bool Write(const std::string& instance, const std::string& path, const Data& value) {
        return Write("anna77", instance, path, value);
    }
    /// Marks a colony, as the game does when a raid begins.
    bool Mark(const char* raider = "anna77", const std::string& whom = "ben888") {
        return Write(raider, "bdm", "Match/" + whom + "/uat", Seconds());
    }
    // The report comes from Anna, whoever marked the colony last, so after a mark by somebody else
    // it still depends on her own.
    bool Leave(int number, const Data& report) {
        return Write("bdp", "PVP/ben888/PendAttacks/" + std::to_string(number), report);
    }
    /// Begins a new raid and leaves a report.
    bool RaidAndLeave(int number, const Data& report) {
        // The clock moves first, so that the new mark is later than the one before. False can mean
        // that either the mark or the report was refused.
        Pass(10);
        return Mark() && Leave(number, report);
    }
};

}  // namespace

TEST_F(RaiderTest, ReportsSayNothingThatNoRaidCouldDo) {
    // Each pair replaces one member of a report that would otherwise pass; an empty value takes
    // the member out. Several values lie just past a limit: 86,401 s is refused here, while 86,400
    // s is accepted below.
    const std::pair<const char*, Data> refused[] = {
        {"Enemy", "Ben"},
        {"Enemy", "Nobody"},
        {"Percentage", {}},
        {"Percentage", 101},
        {"Percentage", 40},  // which is no win, and yet the owner loses rating
        {"EloChanged", -41},
        {"EloChanged", 8},
        {"ResLost/Food", 1501},
        {"ResLost/Seeds", -1},
        {"ResLost/InsectParts", 501},
        {"ResLost/Gems", 1},
        {"Note", "hello"},
        {"Clan", 5},
        {"TimeStamp", seconds + 60},
        {"TimeStamp", seconds - 86'401},
    };
    // One mark serves for the whole table. Refused reports don't use up the raid, or the good one
    // near the end would fail too.
    ASSERT_TRUE(Mark());
    for (const auto& [member, value] : refused) {
        EXPECT_FALSE(Leave(0, Report({{member, value}}))) << member << " " << value.Json().substr(0, 40);
    }
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/x", Report()));
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/2000000000", Report())) << "later reports would get no number";
    EXPECT_FALSE(Write("bdp", "PVP/zoe999/PendAttacks/0", Report())) << "a colony that nobody defends";
    EXPECT_FALSE(Write("bdp", "PVP/ben888/DefVars/Workers", 0));
    EXPECT_TRUE(Leave(0, Report({{"Clan", "Diggers"}, {"TimeStamp", seconds - 86'400}})));
    EXPECT_FALSE(RaidAndLeave(0, Report())) << "there is one with this number";
    EXPECT_FALSE(Write("bdp", "PVP/ben888/PendAttacks/0/Percentage", 50));
}

TEST_F(RaiderTest, AReportNamesNoClanButTheRaidersOwn) {
    // Gives back the clan as stored, not as sent. Both raids are held ones without a change of
    // rating, so no shield stops the second.
    const auto leave = [this](int number, const char* clan) {
        EXPECT_TRUE(RaidAndLeave(number, Report({{"Percentage", 0}, {"EloChanged", 0}, {"Clan", clan}})));
        return Look("bdp", "PVP/ben888/PendAttacks/" + std::to_string(number) + "/Clan");
    };
    EXPECT_EQ(leave(0, "Diggers"), Data("Diggers"));
    // The report itself is accepted; only the foreign clan is left out of it.
    EXPECT_FALSE(leave(1, "Weavers").Exists()) << "they have kicked her";
}

TEST_F(RaiderTest, ARaidTakesHalfOfAStakeAndSoDoAllThatWereHeld) {
    struct Raid {
        int percent, takes;
    };
    constexpr Raid held{40, 300}, lost{60, 1500};
    // Food in a report is Fungus in the stake. A lost raid takes at most half of what is there:
    // 1000 becomes 500, and after a held raid 700 becomes 350. Held raids together take at most
    // half of the first stake: 300, then 200, then nothing. Halves are rounded up for the raider,
    // so 5 leaves 2 and 1 leaves 0. A stake of -1 stays as it is, and a huge one counts as 3000.
    const struct {
        int64_t stake;
        std::vector<Raid> raids;
        int64_t left;
    } cases[] = {
        {1000, {held}, 700},       {1000, {held, held, held}, 500},
        {1000, {lost}, 500},       {1000, {held, lost}, 350},
        {5, {held, held}, 2},      {1, {held, held}, 0},
        {0, {held, lost}, 0},      {-1, {held, lost}, -1},
        {INT64_MAX, {held}, 2700},  // more than a game puts at stake
    };
    for (const auto& [stake, raids, left] : cases) {
        SCOPED_TRACE(std::to_string(stake) + " after " + std::to_string(raids.size()));
        // Each case needs a fresh start: a shield from a lost raid would block the next reports,
        // and a number that is still taken would be refused.
        Put("notes", "{}");
        Put("bdm", "Match/ben888/sh", 7);
        Put("bdp", "PVP/ben888/PendAttacks", {});
        Put("bdp", "PVP/ben888/ResVars/Fungus", stake);
        int64_t told = 0;
        for (int i = 0; i < std::ssize(raids); ++i) {
            const auto [percent, takes] = raids[i];
            ASSERT_TRUE(RaidAndLeave(i, Report({{"Percentage", percent}, {"EloChanged", 0}, {"ResLost/Food", takes}})));
            told += *Look("bdp", "PVP/ben888/PendAttacks/" + std::to_string(i) + "/ResLost/Food").Whole();
        }
        EXPECT_EQ(Look("bdp", "PVP/ben888/ResVars/Fungus").Whole(), left);
        // The server corrects the loss in each report to what was really taken, so the sum must
        // equal the drop in the stake. The clamps make a stake of -1 count as 0 and INT64_MAX as
        // 3000: 3000 - 2700 = 300.
        EXPECT_EQ(told, std::clamp<int64_t>(stake, 0, 3000) - std::max<int64_t>(left, 0)) << "as the owner reads it";
    }
}

TEST_F(RaiderTest, RaidsThatWereHeldLiftARatingSlowly) {
    const auto rating = [this] { return Look("bdp", "PVP/ben888/Rating").Whole(); };
    const Data held = Report({{"Percentage", 40}, {"EloChanged", 30}});
    // Raids that go on all evening are reported until 25 reports wait.
    for (int i = 0; i < 30; ++i) EXPECT_EQ(RaidAndLeave(i, held), i < 25) << i;
    // Held raids add at most 100 here: 30 three times makes 1290, and the fourth, number 3, adds
    // only 10. Later reports are still accepted but add nothing.
    EXPECT_EQ(rating(), 1300);
    EXPECT_EQ(Look("bdp", "PVP/ben888/PendAttacks/3/EloChanged").Whole(), 10) << "as the owner reads it";
    Put("bdp", "PVP/ben888/PendAttacks", {});
    // Clearing the reports makes room for new ones but doesn't reset the limit on the rating. Only
    // the day that passes below does.
    EXPECT_TRUE(RaidAndLeave(0, held));
    EXPECT_EQ(rating(), 1300) << "though he has been at home";
    Pass(86'400);
    EXPECT_TRUE(RaidAndLeave(1, Report({{"Percentage", 40}, {"EloChanged", 30}, {"TimeStamp", Seconds()}})));
    EXPECT_EQ(rating(), 1330);
}

TEST_F(RaiderTest, ADefeatBringsAShieldAndEndsEarlierRaids) {
    // Sets how many seconds ago Ben was last online.
    const auto seen = [this](int64_t before) { Put("bdm", "Match/ben888/log", Seconds() - before); };
    seen(3600);
    for (const char* raider : {"anna77", "max666", "zoe999"}) ASSERT_TRUE(Mark(raider));
    EXPECT_FALSE(Leave(0, Report())) << "two others have come since";
    ASSERT_TRUE(RaidAndLeave(0, Report()));
    // The clock already stands at seconds + 10, so the shield isn't dated by the moment of the
    // write.
    EXPECT_EQ(Look("bdm", "Match/ben888/sh").Whole(), seconds);
    EXPECT_EQ(Look("bdp", "PVP/ben888/Rating").Whole(), 1192);
    for (int i = 1; i < 5; ++i, Pass(1)) EXPECT_FALSE(Mark() && Leave(i, Report())) << "behind the shield";
    EXPECT_FALSE(Write("zoe999", "bdp", "PVP/ben888/PendAttacks/1", Report({{"Enemy", "Zoe"}}))) << "too late";

    // A shield doesn't protect a player who has been away for long, but each raid takes up to 189 s.
    seen(6 * 86'400);
    int defeats = 0;
    // The defeat above still counts, so the first tries fail. In steps of ten seconds one gets
    // through about every 190 s, which makes three in these 600 s. Only a success raises the
    // count, so 1 + defeats is the next free number.
    for (int i = 0; i < 60; ++i, Pass(10)) defeats += Mark() && Leave(1 + defeats, Report({{"TimeStamp", Seconds()}}));
    EXPECT_EQ(defeats, 3);
}

TEST_F(RaiderTest, FiftyRaidsADayCount) {
    int reports = 0;
    for (int i = 0; i < 60; ++i) {
        // A new colony for each raid keeps shields and waiting reports out of the count, so only
        // the raider's own limit can stop her.
        const std::string whom = "player" + std::to_string(i);
        Put("bdp", "PVP/" + whom, *Data::FromJson(R"({"Rating":1000,"DefVars":{"Workers":5}})"));
        Put("bdm", "Match/" + whom, *Data::FromJson(R"({"log":5,"elo":1000})"));
        Pass(10);
        reports +=
            Mark("anna77", whom) && Write("bdp", "PVP/" + whom + "/PendAttacks/0", Report({{"TimeStamp", Seconds()}}));
    }
    EXPECT_EQ(reports, 50);
}

TEST_F(RaiderTest, OnlyTheReportChangesWhatOthersHave) {
    const auto refuse = [&](const char* instance, const char* path, const Data& value) {
        EXPECT_FALSE(Write(instance, path, value)) << path << " " << value.Json();
    };
    const auto take = [&](const char* instance, const char* path, const Data& value) {
        EXPECT_TRUE(Write(instance, path, value)) << path << " " << value.Json();
    };
    // The report lowers the rating in all three places at once. After that, the raider's own
    // writes pass only if they agree with the result.
    ASSERT_TRUE(RaidAndLeave(0, Report({{"TimeStamp", seconds + 10}})));
    EXPECT_EQ(Look("bdm", "Match/ben888/elo").Whole(), 1192);
    EXPECT_EQ(Look("us1", "Ranking/Ben/Rating").Whole(), 1192);
    refuse("bdp", "PVP/ben888/Rating", 1191);
    refuse("bdp", "PVP/ben888/ResVars/Fungus", 900);
    refuse("bdp", "PVP/ben888/ResVars/Honey", 0);
    refuse("bdm", "Match/ben888/sh", seconds);
    refuse("bdm", "Match/ben888/shpr", 72);
    refuse("bdm", "Match/ben888/elo", 1200);
    refuse("bdm", "Match/ben888/log", seconds);
    refuse("us1", "Ranking/Ben/Rating", 1200);
    // Even the right rating is refused under another spelling of the name.
    refuse("us1", "Ranking/BEN/Rating", 1192);
    refuse("us1", "Ranking/Ben/Wins", 0);
    // The raider's game also writes what the server has already computed.
    take("bdp", "PVP/ben888/Rating", 1192);
    take("bdp", "PVP/ben888/ResVars/Fungus", 990);
    take("bdm", "Match/ben888/sh", seconds + 10);
    take("bdm", "Match/ben888/shpr", 0);
    take("bdm", "Match/ben888/elo", 1192);
    take("us1", "Ranking/Ben/Rating", 1192);

    refuse("bdm", "Match/ben888/uat", seconds + 90);
    // The distance from now to INT64_MIN doesn't fit into 64 bits, so such a time must be refused
    // without computing a plain difference.
    refuse("bdm", "Match/ben888/uat", INT64_MIN);
    take("bdm", "Match/ben888/uat", seconds - 40);
    take("bdm", "Match/ben888/uat", 0);
    refuse("bdm", "Match/nobody/uat", seconds);
}

TEST_F(RaiderTest, PlayersWhoAreOnlineOrHaveAShieldAreNotRobbed) {
    const auto comesHome = [this] { return Write("ben888", "bdm", "Match/ben888/log", Seconds()); };
    EXPECT_FALSE(Leave(0, Report())) << "without a raid";
    ASSERT_TRUE(comesHome());
    Pass(30);
    // A mark 30 s after Ben came online still passes. Anna's tries begin at 71 s and end at 161 s,
    // and none of them gets through.
    ASSERT_TRUE(Mark("zoe999")) << "the search was a moment ago";
    Pass(31);
    for (int i = 0; i < 10; ++i) EXPECT_FALSE(RaidAndLeave(i, Report())) << i;

    Pass(3600);
    ASSERT_TRUE(Mark());
    ASSERT_TRUE(comesHome());
    // Ben buys his shield after Anna's mark. It must not undo a raid that is already under way,
    // only stop later ones.
    ASSERT_TRUE(Write("ben888", "bdm", "Match/ben888/sh", Seconds()));
    ASSERT_TRUE(Write("ben888", "bdm", "Match/ben888/shpr", 72));
    Pass(3600);
    EXPECT_TRUE(Leave(0, Report())) << "the raid began before";
    // An hour has passed since he set 72, so 71 remain: the defeat neither replaces his shield nor
    // costs him the rest of it.
    EXPECT_EQ(Look("bdm", "Match/ben888/shpr").Whole(), 71) << "he has paid for them";
    EXPECT_FALSE(Leave(1, Report())) << "one raid allows one report";
    EXPECT_FALSE(Write("zoe999", "bdp", "PVP/ben888/PendAttacks/1", Report({{"Enemy", "Zoe"}}))) << "Anna won";
    Pass(3600);
    EXPECT_FALSE(RaidAndLeave(2, Report())) << "the shield lasts";
    Pass(5 * 86'400);
    // Five days have passed, and a report older than 86,400 s would be refused, so this one needs
    // a stamp of its own.
    EXPECT_TRUE(RaidAndLeave(2, Report({{"TimeStamp", Seconds()}}))) << "he is away";
}

TEST_F(RaiderTest, ARaiderMarksOneColonyAtATime) {
    Put("bdm", "Match/dora44", *Data::FromJson(R"({"log":5,"elo":1200})"));
    ASSERT_TRUE(Mark());
    Pass(10);
    ASSERT_TRUE(Mark("anna77", "dora44"));
    // Marking Dora's colony clears the mark on Ben's. The right to report there doesn't hang on
    // the visible value, as the report below shows.
    EXPECT_EQ(Look("bdm", "Match/ben888/uat").Whole(), 0);
    EXPECT_EQ(Look("bdm", "Match/dora44/uat").Whole(), seconds + 10);
    EXPECT_TRUE(Leave(0, Report())) << "it was raided all the same";
    Pass(10);
    ASSERT_TRUE(Mark("zoe999", "dora44"));
    ASSERT_TRUE(Mark());
    // When Anna turns back to Ben, her mark on Dora's colony would be cleared, but Zoe has written
    // a later one there, and that has to stay.
    EXPECT_EQ(Look("bdm", "Match/dora44/uat").Whole(), seconds + 20) << "Zoe is still there";
}

TEST_F(RaiderTest, SearchesFindOnlyColoniesThatCanBeRaided) {
    const auto write = [&](const char* instance, const char* path, const Data& value) {
        return Write("zoe999", instance, std::string(path), value);
    };
    const auto rating = [&] { return Look("bdm", "Match/zoe999/elo"); };
    // As older games do, before they send the colony.
    ASSERT_TRUE(write("bdm", "Match/zoe999/log", 5));
    // A rating in Match is what makes a colony findable, so it is refused while Zoe has no
    // DefVars. Her rating in PVP is accepted and waits there.
    ASSERT_FALSE(write("bdm", "Match/zoe999/elo", 1100));
    ASSERT_TRUE(write("bdp", "PVP/zoe999/Rating", 1100));
    EXPECT_FALSE(rating().Exists());
    ASSERT_TRUE(write("bdp", "PVP/zoe999/DefVars/Workers", 5));
    // With the first defender the server itself copies the waiting 1100 into Match.
    EXPECT_EQ(rating(), Data(1100));
    ASSERT_TRUE(write("bdm", "Match/zoe999/elo", 1108));
    ASSERT_TRUE(write("bdp", "PVP/zoe999/Rating", 1108));
    EXPECT_EQ(rating(), Data(1108));
    // Without its defenders the colony must drop out of the searches, so the server removes the
    // rating again.
    ASSERT_TRUE(write("bdp", "PVP/zoe999/DefVars", {}));
    EXPECT_FALSE(rating().Exists());
}

TEST_F(RaiderTest, TheOwnerStillWritesEverything) {
    // Without a colony of her own, Anna's write to Match/anna77/elo would be refused.
    Put("bdp", "PVP/anna77/DefVars/Workers", 5);
    const std::pair<const char*, const char*> paths[] = {
        {"bdp", "PVP/anna77/PendAttacks/5"}, {"bdp", "PVP/anna77/Rating"},  {"bdp", "PVP/anna77/ResVars/Fungus"},
        {"bdm", "Match/anna77/elo"},         {"bdm", "Match/anna77/sh"},    {"bdm", "Match/anna77/shpr"},
        {"bdm", "Match/anna77/uat"},         {"us1", "Ranking/Anna/Rating"}};
    for (const auto& [instance, path] : paths) {
        EXPECT_TRUE(Write(instance, path, 5000)) << path;
        EXPECT_TRUE(Write(instance, path, Data())) << path;
    }
    // Writing entry by entry doesn't get around the size limit of a record.
    const std::string list = "PVP/anna77/ResVars/";
    // Counts the entries of 1500 characters that fit before a write is refused. Fewer than 1000
    // may, so the record has to be full before 1.5 million characters; the bound of 2000 ends the
    // loop if nothing is refused.
    int entries = 0;
    while (entries < 2000 && Write("bdp", list + std::to_string(entries), std::string(1500, 'x'))) ++entries;
    EXPECT_LT(entries, 1000);
}
