#include "coop/framework/room_record.h"

#include <gmock/gmock.h>

#include "tests/server/rights_fixture.h"

using testing::Optional;

namespace {

/// Anna leads, Ben is with her, Zoe is not; they fight.
class RoomTable : public RightsTest {
protected:
    RoomTable() {
        Put("us1", R"({"SocNicks":{"anna":"anna77","ben":"ben888","zoe":"zoe999"}})");
        Put("bdcf", R"({"Rooms":{"A1B2C3":{"Lead":"anna77","Open":0,
            "King":{"hp":{"anna77":-1}},"Queen":{"hp":{"anna77":-1}}}}})");
        for (const char* entry : {"anna77-Anna-FF0000-0", "ben888-Ben-00FF00-0"}) {
            Put("bdcf", std::string("Rooms/A1B2C3/Online/") + entry, Now());
        }
    }
    bool Takes(const std::string& member, const std::string& key, const Data& value) {
        return Try(member, "bdcf", {{"Rooms/A1B2C3/" + key, value}});
    }
};

/// A valid value for a key: 1, except where that isn't valid.
Data ValueFor(std::string_view path) {
    if (path == "Lead") return "anna77";
    if (path == "King/Puddles") return "12_-20_1";
    if (path == "chat") return RoomLine{.nick = "Ben", .text = "hello", .colour = "00FF00"}.Written();
    return 1;
}

}  // namespace

TEST_F(RoomTable, TheWorldTakesEachKeyFromItsWriterAlone) {
    for (const auto& [path, writer] : RoomRecord::Rows()) {
        std::string key(path);
        if (const size_t id = key.find("$id"); id != key.npos) key.replace(id, 3, "ben888");
        const bool leaders = writer == RoomWriter::Leader;
        const Data value = ValueFor(path);
        EXPECT_TRUE(Takes(leaders ? "anna77" : "ben888", key, value)) << key;
        if (path != "King/Puddles") EXPECT_FALSE(Takes(leaders ? "ben888" : "anna77", key, value)) << key;
        EXPECT_FALSE(Takes("zoe999", key, value)) << key;
    }
}

TEST(RoomRecord, WhatIsWrittenReadsTheSame) {
    const auto written = [](const auto& key, const auto& value) { return key.write(value).Json(); };
    EXPECT_EQ(written(RoomRecord::place, AntReport{{3.14159f, 0.125f}}), R"("3.14_0.12_0")");
    EXPECT_EQ(written(RoomRecord::place, AntReport{{-1, 0.375f}, AntReport::Spits, 599}), R"("-1_0.38_5_599")");
    EXPECT_EQ(written(RoomRecord::strength, BossStrength{13333, 16667}), R"("13333_16667")");
    EXPECT_EQ(written(RoomRecord::strength, BossStrength{33333}), "33333");
    EXPECT_EQ(written(RoomRecord::move, BossMove{}), "0");
    EXPECT_EQ(written(RoomRecord::squad, SquadReport{{0, true, 2}, {1, false, 0}, {12, true, 0}}), R"("012-100-1210")");
    EXPECT_EQ(written(RoomRecord::boosters, BoosterFlags{true, false, true}), R"("1-0-1")");

    EXPECT_EQ(written(RoomRecord::frogMove, FrogMove{54, "11231-23111", 600}), R"("54_11231-23111_600")");
    EXPECT_EQ(written(RoomRecord::cannon, CannonReport{3, true}), R"("3_1")");
    EXPECT_EQ(written(RoomRecord::shade, ShadeReport{}), R"("-1_-1")");
    EXPECT_EQ(written(RoomRecord::shieldHits, ShieldReport{50, 899, 150}), R"("50_899_150")");
    EXPECT_EQ(written(RoomRecord::puddle, PuddleReport{{12.346f, -20}, true}), R"("12.35_-20_1")");
    EXPECT_EQ(RoomRecord::frogMove.read("15_some_body_7_600")->variant, "some_body_7");

    const auto squad = RoomRecord::squad.read("012-100-1210");
    ASSERT_TRUE(squad && squad->size() == 3);
    EXPECT_EQ(squad->at(2).index, 12);
    EXPECT_TRUE(squad->at(2).alive && !squad->at(1).alive && squad->at(0).target == 2);
    EXPECT_EQ(RoomRecord::move.read(0)->attack, 0);
    EXPECT_EQ(RoomRecord::place.read("1_2_5_599")->seconds, 599);
    EXPECT_THAT(RoomRecord::ready.read("1"), Optional(1));
}

TEST(RoomRecord, WhatIsOutsideItsLimitsReadsAsNothing) {
    for (const char* place : {"", "1_2", "1_2_99", "1e9_2_0", "nan_2_0", "1_2_0_5_6", "1_x_0", "1__0"}) {
        EXPECT_FALSE(RoomRecord::place.read(place)) << place;
    }
    for (const char* squad : {"2010", "01", "020", "013", "-", "01a", "010-", "99999"}) {
        EXPECT_FALSE(RoomRecord::squad.read(squad)) << squad;
    }
    for (const char* move : {"0", "54", "54_600", "x_1_600", "54_1_x"}) {
        EXPECT_FALSE(RoomRecord::frogMove.read(move)) << move;
    }
    EXPECT_FALSE(RoomRecord::cannon.read("9_1"));
    EXPECT_FALSE(RoomRecord::soldiers.read(21));
    EXPECT_FALSE(RoomRecord::ready.read(0.5));
    EXPECT_FALSE(RoomRecord::petColour.read("red"));
    EXPECT_FALSE(RoomRecord::petName.read("<b>Bo</b>"));
    EXPECT_FALSE(RoomRecord::chat.read("hello"));
}
