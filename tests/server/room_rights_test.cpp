#include <gmock/gmock.h>

#include "platform/services/server_time.h"
#include "server/access.h"

namespace {

constexpr int64_t now = int64_t(45299) * 86'400'000 - ServerTime::from1900To1970;
constexpr int64_t seconds = int64_t(45299) * 86'400;

/// Anna leads a lobby in which Ben stands; Zoe is outside, and leads a clan.
class RoomRightsTest : public testing::Test {
protected:
    RoomRightsTest() {
        world["us1"] = *Data::FromJson(R"({"MyVars":{"Coop":{"lobbylimit":3}},
            "SocNicks":{"anna":"anna77_1","ben":"ben888_1","zoe":"zoe999_1","eve":"eve555_1"}})");
        world["bdcf"] = *Data::FromJson(R"({"Rooms":{"A1B2C3":{"Lead":"anna77","Open":1}}})");
        world["cl1"] = *Data::FromJson(R"({"Clans":{"Diggers":{"Upds":{"Dung":0},
            "Membs":{"zoe999":{"rank":1},"eve555":{"rank":5},"ben888":{"rank":4}}}}})");
        Stand("anna77-Anna-FF0000-0");
        Stand("ben888-Ben-00FF00-Diggers");
    }
    void Stand(const std::string& key, int64_t silentFor = 0) {
        world["bdcf"].Put("Rooms/A1B2C3/Online/" + key, now - silentFor);
    }
    bool Try(const char* member, const std::string& instance, const std::string& path, const Data& value) {
        Attempt attempt;
        attempt.world = [this](std::string_view name) -> const Data& { return world[std::string(name)]; };
        attempt.instance = instance;
        attempt.member = member;
        attempt.device = "phone";
        attempt.now = now;
        return Access::MayWrite(attempt, path, value);
    }
    bool Write(const char* member, const std::string& instance, const std::string& path, const Data& value) {
        const bool taken = Try(member, instance, path, value);
        if (taken) world[instance].Put(path, value);
        return taken;
    }
    bool InRoom(const char* member, const std::string& key, const Data& value) {
        return Write(member, "bdcf", "Rooms/A1B2C3" + (key.empty() ? "" : '/' + key), value);
    }

    std::map<std::string, Data, std::less<>> world;
};

}  // namespace

TEST_F(RoomRightsTest, WhoComesNeedsAPlaceAndHisOwnName) {
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Anna-0000FF-0", now)) << "another one's name";
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Weavers", now)) << "another clan";
    EXPECT_FALSE(InRoom("zoe999", "Online/eve555-Eve-0000FF-0", now)) << "somebody else";
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-0", now + 60'000)) << "not the time";
    EXPECT_FALSE(InRoom("ben888", "Online/ben888-Ben-0000FF-0", now)) << "he is in already";
    EXPECT_TRUE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Diggers", now));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", now)) << "the last place is taken";
    EXPECT_TRUE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Diggers", {}));
    ASSERT_TRUE(InRoom("anna77", "Open", 0));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", now));
    ASSERT_TRUE(InRoom("anna77", "Open", 1));
    ASSERT_TRUE(InRoom("anna77", "King/hp/anna77", -1));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", now)) << "they fight already";
}

TEST_F(RoomRightsTest, NobodyButTheLeaderEndsWinsOrEmptiesARoom) {
    EXPECT_FALSE(InRoom("ben888", "King/hp/ben888", 5)) << "before the fight";
    ASSERT_TRUE(InRoom("anna77", "King/hp/anna77", -1));
    ASSERT_TRUE(InRoom("ben888", "King/hp/ben888", 20));
    const std::pair<const char*, Data> cheats[] = {
        {"chat", "zx81cpm2-4"},
        {"chat", "zx81cpm2-2"},
        {"chat", "zx81cpm3-3-Anna"},
        {"chat", "<color=#FF0000>Anna: </color>I am a fool"},
        {"chat", "<color=#FF0000>Ben: </color><b>loud</b>"},
        {"King/pos", "0_0"},
        {"King/atk", "1_0_600"},
        {"King/hp", {}},
        {"King/hp/anna77", 5},
        {"King/hp/ben888", 19},
        {"Dyn/anna77/rdy", 1},
        {"Stat/anna77", {}},
        {"Online/anna77-Anna-FF0000-0", {}},
        {"Open", 1},
        {"Lead", "ben888"},
        {"", {}},
    };
    for (const auto& [key, value] : cheats) {
        EXPECT_FALSE(InRoom("ben888", key, value)) << key << " " << value.Json();
        EXPECT_FALSE(InRoom("zoe999", key, value)) << "from outside: " << key << " " << value.Json();
    }
    EXPECT_FALSE(InRoom("zoe999", "chat", "<color=#FF0000>Zoe: </color>hello")) << "she is not in";
    EXPECT_TRUE(InRoom("ben888", "chat", "<color=#FF0000>Ben: </color>zx81cpm2-4 b'A/B'"));
    EXPECT_TRUE(InRoom("anna77", "chat", "zx81cpm2-4"));
    EXPECT_FALSE(InRoom("ben888", "chat", "<color=#FF0000>Ben: </color>well done")) << "the win is still being read";
    EXPECT_TRUE(InRoom("ben888", "", {})) << "the run is over";
}

TEST_F(RoomRightsTest, WhoIsSilentCanBeClearedAway) {
    ASSERT_TRUE(InRoom("ben888", "Dyn/ben888/rdy", 1));
    EXPECT_FALSE(InRoom("anna77", "Dyn/ben888", {}));
    Stand("ben888-Ben-00FF00-Diggers", 41'000);
    EXPECT_FALSE(InRoom("anna77", "Dyn/ben888/rdy", 0)) << "nobody speaks for him";
    EXPECT_TRUE(InRoom("anna77", "Dyn/ben888", {}));
    EXPECT_TRUE(InRoom("anna77", "Online/ben888-Ben-00FF00-Diggers", {}));
    EXPECT_FALSE(InRoom("ben888", "Dyn/ben888/rdy", 1)) << "he is not in any more";

    Stand("ben888-Ben-00FF00-Diggers");
    Stand("eve555-Eve-0000FF-0");
    Stand("anna77-Anna-FF0000-0", 50'000);
    EXPECT_FALSE(InRoom("ben888", "", {}));
    ASSERT_TRUE(InRoom("ben888", "Dyn/ben888/leadafk", 1));
    EXPECT_FALSE(InRoom("ben888", "", {})) << "one of three";
    ASSERT_TRUE(InRoom("eve555", "Dyn/eve555/leadafk", 1));
    EXPECT_TRUE(Try("ben888", "bdcf", "Rooms/A1B2C3", {}));
    for (const char* key : {"anna77-Anna-FF0000-0", "ben888-Ben-00FF00-Diggers", "eve555-Eve-0000FF-0"}) {
        EXPECT_FALSE(Try("zoe999", "bdcf", "Rooms/A1B2C3", {})) << key;
        Stand(key, 60'000);
    }
    EXPECT_TRUE(InRoom("zoe999", "", {})) << "nobody is left";
}

TEST_F(RoomRightsTest, OnlyLeadersListTheirRooms) {
    const auto listed = [](int64_t age) { return "2-1-" + std::to_string(seconds - age); };
    EXPECT_FALSE(Write("ben888", "bdclist", "Rooms/A1B2C3", listed(0)));
    EXPECT_FALSE(Write("anna77", "bdclist", "Rooms/A1B2C3", "many-1-5"));
    EXPECT_FALSE(Write("anna77", "bdclist", "Rooms/A1B2C4", listed(0))) << "not hers";
    ASSERT_TRUE(Write("anna77", "bdclist", "Rooms/A1B2C3", listed(0)));
    EXPECT_FALSE(Write("ben888", "bdclist", "Rooms/A1B2C3", {}));
    EXPECT_FALSE(Write("zoe999", "bdxc", "List/Rooms", {})) << "the whole list";
    world["bdclist"].Put("Rooms/A1B2C3", listed(7200));
    EXPECT_TRUE(Write("ben888", "bdclist", "Rooms/A1B2C3", {}));
    world["bdclist"].Put("Rooms/A1B2C3", listed(0));
    ASSERT_TRUE(InRoom("anna77", "Open", 0));
    EXPECT_TRUE(Write("ben888", "bdclist", "Rooms/A1B2C3", {}));
}

TEST_F(RoomRightsTest, TheSecondOfficerJoinsTheFirst) {
    const std::string news = "Clans/Diggers/Upds/", room = "Rooms/Diggers_0A0B0C/";
    EXPECT_FALSE(Write("ben888", "cl1", news + "NewCode", "0A0B0C")) << "no officer";
    EXPECT_FALSE(Write("anna77", "cl1", news + "Dung", 0)) << "no member";
    ASSERT_TRUE(Write("zoe999", "cl1", news + "NewCode", "0A0B0C"));
    ASSERT_TRUE(Write("zoe999", "cl1", news + "Cooplead", "zoe999"));
    ASSERT_TRUE(Write("zoe999", "cl1", news + "Dung", 1));
    EXPECT_FALSE(Write("eve555", "cl1", news + "NewCode", "0D0E0F"));
    EXPECT_FALSE(Write("eve555", "cl1", news + "Cooplead", "eve555"));

    EXPECT_FALSE(Write("anna77", "bdc", room + "Online/anna77", now));
    EXPECT_FALSE(Write("eve555", "bdc", "Rooms2/Diggers_0A0B0C/Online/eve555", now)) << "another boss";
    EXPECT_FALSE(Write("eve555", "bdc", room + "Lead", "eve555"));
    ASSERT_TRUE(Write("zoe999", "bdc", room + "Online/zoe999", now));
    ASSERT_TRUE(Write("eve555", "bdc", room + "Online/eve555", now));
    EXPECT_FALSE(Write("eve555", "bdc", room + "King/hp/eve555", -1));
    EXPECT_TRUE(Write("zoe999", "bdc", room + "King/hp/zoe999", -1));
    EXPECT_FALSE(Write("ben888", "cl1", news + "Dung", 0)) << "its leader is there";
    world["bdc"].Put(room + "Online/zoe999", now - 41'000);
    EXPECT_TRUE(Write("ben888", "cl1", news + "Dung", 0));
}

TEST_F(RoomRightsTest, TheFrogIsItsLeadersAlone) {
    world["bdcf"] = *Data::FromJson(R"({"Rooms3":{"A1B2C3":{"Lead":"anna77","Open":1}}})");
    for (const char* key : {"anna77-Anna-FF0000-0", "ben888-Ben-00FF00-0"}) {
        world["bdcf"].Put(std::string("Rooms3/A1B2C3/Online/") + key, now);
    }
    const auto write = [this](const char* member, const std::string& key, const Data& value) {
        return Write(member, "bdcf", "Rooms3/A1B2C3/" + key, value);
    };
    EXPECT_FALSE(write("ben888", "King/sh/ben888", "50_900_50")) << "in the lobby";
    ASSERT_TRUE(write("anna77", "King/hp/anna77", -1));
    EXPECT_TRUE(write("ben888", "King/sh/ben888", "50_900_50"));
    EXPECT_TRUE(write("ben888", "King/Puddles", "12_-20_1"));
    const std::pair<const char*, Data> cheats[] = {
        {"King/atk", "53_0_800"}, {"King/shnolead", "0_800"}, {"King/sh/anna77", "0_0_0"}, {"King/Puddles", "12_-20_0"},
        {"Dyn/anna77/lives", -1}, {"chat", "zx81cpm2-5"},     {"chat", "zx81cpm2-6"}};
    for (const auto& [key, value] : cheats) EXPECT_FALSE(write("ben888", key, value)) << key << " " << value.Json();
    ASSERT_TRUE(write("anna77", "King/atk", "54_11231-23111-11123-31121_400"));
    EXPECT_TRUE(write("ben888", "chat", "zx81cpm2-6"));
}

TEST_F(RoomRightsTest, GameMastersSpeakInBoldWhereTheyWatch) {
    world["bdcf"] = *Data::FromJson(R"({"Rooms3":{"A1B2C3":{"Lead":"anna77"}},"Rooms":{"A1B2C3":{"Lead":"anna77"}}})");
    const Data line = "<b><color=#FFCA4C>Varnholt[GM]: hi</color></b>";
    EXPECT_FALSE(Try("zoe999", "bdcf", "Rooms3/A1B2C3/chat", line));
    EXPECT_FALSE(Try("zoe999", "us1", "GameMasters/zoe999", 1));
    world["us1"].Put("GameMasters/zoe999", 1);
    EXPECT_TRUE(Try("zoe999", "bdcf", "Rooms3/A1B2C3/chat", line));
    EXPECT_FALSE(Try("zoe999", "bdcf", "Rooms3/A1B2C4/chat", line)) << "there is no such room";
    EXPECT_FALSE(Try("zoe999", "bdcf", "Rooms/A1B2C3/chat", line)) << "not the frog's";
    EXPECT_FALSE(Try("zoe999", "bdcf", "Rooms3/A1B2C3/chat", "zx81cpm2-4"));
}
