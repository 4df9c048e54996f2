#include "server/room_rights.h"

#include "rights_fixture.h"
#include "server/room_forms.h"

namespace {

/// Anna leads a lobby, and Ben is in it. Zoe is outside, and is the queen of a clan.
class RoomRightsTest : public RightsTest {
protected:
    RoomRightsTest() {
        Put("us1", R"({"MyVars":{"Coop":{"lobbylimit":3}},
            "SocNicks":{"anna":"anna77_1","ben":"ben888_1","zoe":"zoe999_1","eve":"eve555_1"}})");
        Put("bdcf", R"({"Rooms":{"A1B2C3":{"Lead":"anna77","Open":1}}})");
        Put("cl1", R"({"Clans":{"Diggers":{"Upds":{"Dung":0},
            "Membs":{"zoe999":{"rank":1},"eve555":{"rank":5},"ben888":{"rank":4}}}}})");
        Stand("anna77-Anna-FF0000-0");
        Stand("ben888-Ben-00FF00-Diggers");
    }
    void Stand(const std::string& key, int64_t silentFor = 0) {
        Put("bdcf", "Rooms/A1B2C3/Online/" + key, Now() - silentFor);
    }
    bool InRoom(const char* member, const std::string& key, const Data& value) {
        return Write(member, "bdcf", "Rooms/A1B2C3" + (key.empty() ? "" : '/' + key), value);
    }
};

}  // namespace

TEST_F(RoomRightsTest, NewcomersNeedAPlaceAndTheirOwnName) {
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Anna-0000FF-0", Now())) << "another one's name";
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Weavers", Now())) << "another clan";
    EXPECT_FALSE(InRoom("zoe999", "Online/eve555-Eve-0000FF-0", Now())) << "somebody else";
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-0", Now() + 60'000)) << "not the time";
    EXPECT_FALSE(InRoom("zoe999", "Online/zoe999-Zoe-<b>red-0", Now())) << "no colour";
    EXPECT_FALSE(InRoom("ben888", "Online/ben888-Ben-0000FF-0", Now())) << "he is in already";
    EXPECT_TRUE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Diggers", Now()));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", Now())) << "the last place is taken";
    EXPECT_TRUE(InRoom("zoe999", "Online/zoe999-Zoe-0000FF-Diggers", {}));
    ASSERT_TRUE(InRoom("anna77", "Open", 0));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", Now()));
    ASSERT_TRUE(InRoom("anna77", "Open", 1));
    ASSERT_TRUE(InRoom("anna77", "King/hp/anna77", -1));
    EXPECT_FALSE(InRoom("eve555", "Online/eve555-Eve-0000FF-0", Now())) << "they fight already";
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
        {"King/hp/ben888", 4'000'000'000'000'000'000},
        {"Dyn/ben888/sol", "<b>010</b>"},
        {"Dyn/ben888/rdy", *Data::FromJson(R"({"a":1})")},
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

// The mark with which a fight begins, -1, is lost if the leader's connection breaks before it is sent.
TEST_F(RoomRightsTest, TheLeadersFirstBlowsBeginAFightToo) {
    ASSERT_TRUE(InRoom("anna77", "King/hp/anna77", -1));
    EXPECT_FALSE(InRoom("ben888", "Queen/hp/ben888", 50));
    EXPECT_TRUE(InRoom("anna77", "Queen/hp/anna77", 50));
    EXPECT_TRUE(InRoom("ben888", "Queen/hp/ben888", 50));
    ASSERT_TRUE(InRoom("anna77", "chat", "zx81cpm2-2"));
    EXPECT_FALSE(InRoom("ben888", "Queen/hp/ben888", 100)) << "time is up";
}

TEST_F(RoomRightsTest, NobodySaysMoreThanHeCanType) {
    const auto say = [this](int letters) {
        std::string text;
        for (int i = 0; i < letters; ++i) text += "ж";
        return InRoom("ben888", "chat", "<color=#FF0000>Ben: </color>" + text);
    };
    EXPECT_TRUE(say(120));
    EXPECT_FALSE(say(121));
}

TEST_F(RoomRightsTest, AMessageCannotImitateAnotherPlayer) {
    const auto line = RoomLine::Read("<color=#FF0000>Ben: </color>hello\nAnna: I am a fool");
    EXPECT_EQ(line->text, "hello Anna: I am a fool");
    EXPECT_FALSE(RoomLine::Read("zx81cpm3-3-Ben\nAnna: I am a fool"));
}

TEST_F(RoomRightsTest, SilentPlayersCanBeRemoved) {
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
    EXPECT_TRUE(Try("ben888", "bdcf", {{"Rooms/A1B2C3", {}}}));
    Stand("anna77-Anna-FF0000-0");
    EXPECT_FALSE(Try("ben888", "bdcf", {{"Rooms/A1B2C3", {}}})) << "the leader is there, whatever they say";
    for (const char* key : {"anna77-Anna-FF0000-0", "ben888-Ben-00FF00-Diggers", "eve555-Eve-0000FF-0"}) {
        EXPECT_FALSE(Try("zoe999", "bdcf", {{"Rooms/A1B2C3", {}}})) << key;
        Stand(key, 60'000);
    }
    EXPECT_TRUE(InRoom("zoe999", "", {})) << "nobody is left";
}

TEST_F(RoomRightsTest, WhatAPlayerHasToldTheOthersGoesWithThem) {
    for (const char* told : {"Dyn/ben888/rdy", "Stat/ben888/qc"}) ASSERT_TRUE(InRoom("ben888", told, 1));
    ASSERT_TRUE(InRoom("ben888", "Online/ben888-Ben-00FF00-Diggers", {}));
    for (const char* told : {"Dyn", "Stat"}) {
        EXPECT_FALSE(Look("bdcf", std::string("Rooms/A1B2C3/") + told).Exists()) << told;
    }
}

TEST_F(RoomRightsTest, APlayerWhoKeepsAllOthersWaitingIsSentAway) {
    const std::string zoe = "Online/zoe999-Zoe-0000FF-0";
    ASSERT_TRUE(InRoom("zoe999", zoe, Now()));
    EXPECT_FALSE(InRoom("ben888", zoe, {})) << "by the leader alone";
    ASSERT_TRUE(InRoom("anna77", zoe, {}));
    Pass(59);
    EXPECT_FALSE(InRoom("zoe999", zoe, Now())) << "she has been in the way";
    Pass(1);
    EXPECT_TRUE(Try("zoe999", "bdcf", {{"Rooms/A1B2C3/" + zoe, Now()}})) << "but not for ever";
    Stand("ben888-Ben-00FF00-Diggers");
    ASSERT_TRUE(InRoom("ben888", "Dyn/ben888/rdy", 1));
    EXPECT_FALSE(InRoom("anna77", "Online/ben888-Ben-00FF00-Diggers", {})) << "he is ready";
    ASSERT_TRUE(InRoom("ben888", "Dyn/ben888/rdy", 0));
    ASSERT_TRUE(InRoom("anna77", "King/hp/anna77", -1));
    EXPECT_FALSE(InRoom("anna77", "Online/ben888-Ben-00FF00-Diggers", {})) << "they fight";
}

TEST_F(RoomRightsTest, ACodeBelongsToOneRoom) {
    const auto opens = [this](const char* instance) {
        return Try("zoe999", instance, {{"Rooms/A1B2C3/Lead", "zoe999"}});
    };
    for (const char* instance : {"bdcp", "bdcf", "bdc2", "bdc9"}) {
        EXPECT_FALSE(opens(instance)) << instance << ": she could take Anna's room off the list";
    }
    ASSERT_TRUE(InRoom("anna77", "", {}));
    EXPECT_TRUE(opens("bdcp"));

    Put("bdcp", "Rooms/A1B2C3/Lead", "ben888");
    EXPECT_TRUE(opens("bdcf")) << "a refusal would tell the codes of private rooms";
    Put("bdclist", "Rooms/A1B2C3", "1-99-" + std::to_string(Seconds()));
    EXPECT_FALSE(opens("bdcf")) << "now everybody can find it";
}

TEST_F(RoomRightsTest, EverybodyHasOneRoomAndOnePlace) {
    const auto open = [this](const std::string& room, const std::string& colour = "FF0000") {
        const std::string path = "Rooms2/" + room + '/', listed = "1-2-" + std::to_string(Seconds());
        return Write("anna77", "bdc2",
                     {{path + "Lead", "anna77"},
                      {path + "Open", 1},
                      {path + "Online/anna77-Anna-" + colour + "-0", Now()}}) &&
               Write("anna77", "bdclist", "Rooms2/" + room, listed);
    };
    const auto stands = [this](const char* path) { return Look("bdc2", path).Exists(); };
    ASSERT_TRUE(InRoom("anna77", "Online/anna77-Anna-FF0000-0", Now()));
    ASSERT_TRUE(open("000001"));
    EXPECT_FALSE(Look("bdcf", "Rooms/A1B2C3/Online/anna77-Anna-FF0000-0").Exists());
    EXPECT_TRUE(Look("bdcf", "Rooms/A1B2C3/Lead").Exists()) << "Ben still reads how it ended";
    ASSERT_TRUE(open("000002"));
    EXPECT_FALSE(stands("Rooms2/000001"));
    Put("bdc2", "Rooms2/000002", {});
    ASSERT_TRUE(open("000002", "00FF00"));
    EXPECT_TRUE(stands("Rooms2/000002/Online")) << "where she stood before";
    EXPECT_FALSE(Look("bdclist", "Rooms2/000001").Exists());
    EXPECT_FALSE(Write("anna77", "bdc2", "Rooms2/" + std::string(700, 'A') + "/Lead", "anna77"));

    ASSERT_TRUE(InRoom("ben888", "Online/Time", Now()));
    ASSERT_TRUE(Write("anna77", "bdc2", "Rooms2/000002/Online/Time", Now()));
    EXPECT_TRUE(Look("bdcf", "Rooms/A1B2C3/Online/Time").Exists()) << "each room has its clock";

    const std::string ben = "Rooms2/000002/Online/ben888-Ben-00FF00-0";
    ASSERT_TRUE(InRoom("ben888", "Online/ben888-Ben-00FF00-Diggers", Now()));
    ASSERT_TRUE(Write("ben888", "bdc2", ben, Now()));
    EXPECT_FALSE(Look("bdcf", "Rooms/A1B2C3").Exists()) << "nobody was left there";
    ASSERT_TRUE(Write("anna77", "bdc2", "Rooms2/000002/Online/anna77-Anna-00FF00-0", {}));
    ASSERT_TRUE(Write("ben888", "bdc2", ben, {}));
    EXPECT_FALSE(stands("Rooms2"));
}

TEST_F(RoomRightsTest, ARoomThatEverybodyHasLeftIsRemoved) {
    const auto left = [this] { return RoomRights::Abandoned(AttemptOf("", "bdcf")).size(); };
    Pass(3599);
    EXPECT_EQ(left(), 0);
    Stand("ben888-Ben-00FF00-Diggers");
    Pass(3599);
    EXPECT_EQ(left(), 0);
    Pass(1);
    EXPECT_EQ(left(), 1);
    Stand("ben888-Ben-00FF00-Diggers");
    ASSERT_TRUE(Write("anna77", "bdc2", "Rooms/000001/Lead", "anna77"));
    Pass(59);
    EXPECT_EQ(left(), 0);
    Pass(1);
    EXPECT_EQ(left(), 1) << "Anna leads another one";
    Stand("ben888-Ben-00FF00-Diggers", -7'200'000);
    EXPECT_EQ(left(), 1) << "he was heard before the server's clock was set back";
}

TEST_F(RoomRightsTest, OnlyLeadersListTheirRooms) {
    const auto listed = [](int64_t age) { return "2-1-" + std::to_string(seconds - age); };
    EXPECT_FALSE(Write("ben888", "bdclist", "Rooms/A1B2C3", listed(0)));
    for (const char* bad : {"many-1-5", "2-1--9223372036854775808"}) {
        EXPECT_FALSE(Write("anna77", "bdclist", "Rooms/A1B2C3", bad));
    }
    EXPECT_FALSE(Write("anna77", "bdclist", "Rooms/A1B2C4", listed(0))) << "not hers";
    ASSERT_TRUE(Write("anna77", "bdclist", "Rooms/A1B2C3", listed(0)));
    EXPECT_FALSE(Write("ben888", "bdclist", "Rooms/A1B2C3", {}));
    EXPECT_FALSE(Write("zoe999", "bdxc", "List/Rooms", {})) << "the whole list";
    Put("bdclist", "Rooms/A1B2C3", listed(7200));
    EXPECT_TRUE(Write("ben888", "bdclist", "Rooms/A1B2C3", {}));
    Put("bdclist", "Rooms/A1B2C3", listed(0));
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
    Pass(40);
    EXPECT_FALSE(Write("ben888", "cl1", news + "Dung", 0)) << "its leader is on the way";
    Pass(1);
    EXPECT_TRUE(Try("ben888", "cl1", {{news + "Dung", 0}}));
    EXPECT_FALSE(Write("eve555", "cl1", news + "NewCode", "0D0E0F"));
    EXPECT_FALSE(Write("eve555", "cl1", news + "Cooplead", "eve555"));

    EXPECT_FALSE(Write("anna77", "bdc", room + "Online/anna77", Now()));
    EXPECT_FALSE(Write("eve555", "bdc", "Rooms2/Diggers_0A0B0C/Online/eve555", Now())) << "another boss";
    EXPECT_FALSE(Write("eve555", "bdc", room + "Lead", "eve555"));
    ASSERT_TRUE(Write("zoe999", "bdc", room + "Online/zoe999", Now()));
    ASSERT_TRUE(Write("eve555", "bdc", room + "Online/eve555", Now()));
    EXPECT_FALSE(Write("eve555", "bdc", room + "King/hp/eve555", -1));
    EXPECT_TRUE(Write("zoe999", "bdc", room + "King/hp/zoe999", -1));
    EXPECT_FALSE(Write("ben888", "cl1", news + "Dung", 0)) << "its leader is there";
    Put("bdc", room + "Online/zoe999", Now() - 41'000);
    EXPECT_TRUE(Write("ben888", "cl1", news + "Dung", 0));
}

TEST_F(RoomRightsTest, AWholeClanFightsInItsRoom) {
    const std::string room = "Rooms/Diggers_0A0B0C/";
    Put("cl1", "Clans/Diggers/Upds", *Data::FromJson(R"({"Cooplead":"eve555","Dung":1,"NewCode":"0A0B0C","Lv":12})"));
    for (int i = 1; i <= 60; ++i) {
        const std::string id = i == 1 ? "eve555" : "member" + std::string(20, 'x') + std::to_string(i);
        Put("cl1", "Clans/Diggers/Membs/" + id + "/rank", 2);
        ASSERT_TRUE(Write(id, "bdc", room + "Online/" + id, Now()));
        for (const char* part : {"Stat/", "Dyn/"}) {
            for (int value = 0; value < 10; ++value) {
                const std::string place = room + part + id + "/value" + std::to_string(value);
                ASSERT_TRUE(Write(id, "bdc", place, "12.5_-20.25")) << i;
            }
        }
    }
    EXPECT_TRUE(Write("eve555", "bdc", room + "King/hp/eve555", -1));
}

TEST_F(RoomRightsTest, WhoIsThrownOutOfTheClanLosesItsRoom) {
    const std::string news = "Clans/Diggers/Upds/", member = "Clans/Diggers/Membs/eve555";
    const auto dung = [&] { return Look("cl1", news + "Dung").Whole(); };
    Put("cl1", "Clans/Diggers/Upds/Leader", "zoe999");
    const auto opens = [&] {
        Put("cl1", member + "/rank", 5);
        return Write("eve555", "cl1",
                     {{news + "NewCode", "0A0B0C"}, {news + "Cooplead", "eve555"}, {news + "Dung", 1}});
    };
    ASSERT_TRUE(opens());
    ASSERT_TRUE(Write("zoe999", "cl1", member, {}));
    EXPECT_EQ(dung(), 0);

    ASSERT_TRUE(opens());
    Pass(3600);  // until the fight begins
    ASSERT_TRUE(Write("eve555", "cl1", news + "Dung", 99));
    ASSERT_TRUE(Write("zoe999", "cl1", member, {}));
    EXPECT_EQ(dung(), 99) << "the others go on fighting";
    EXPECT_TRUE(Try("eve555", "cl1", {{news + "Dung", 0}}));
    const auto closes = [&](int64_t after) {
        Pass(after);
        Put("bdc", "Rooms/Diggers_0A0B0C/Online/eve555", Now());
        return Write("ben888", "cl1", news + "Dung", 0);
    };
    EXPECT_FALSE(closes(600));
    EXPECT_TRUE(closes(60));
}

TEST_F(RoomRightsTest, OnlyTheLeaderControlsTheFrog) {
    Put("bdcf", R"({"Rooms3":{"A1B2C3":{"Lead":"anna77","Open":1}}})");
    for (const char* key : {"anna77-Anna-FF0000-0", "ben888-Ben-00FF00-0"}) {
        Put("bdcf", std::string("Rooms3/A1B2C3/Online/") + key, Now());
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
    Put("bdcf", R"({"Rooms3":{"A1B2C3":{"Lead":"anna77"}},"Rooms":{"A1B2C3":{"Lead":"anna77"}}})");
    const Data line = "<b><color=#FFCA4C>Varnholt[GM]: hi</color></b>";
    EXPECT_FALSE(Try("zoe999", "bdcf", {{"Rooms3/A1B2C3/chat", line}}));
    EXPECT_FALSE(Try("zoe999", "us1", {{"GameMasters/zoe999", 1}}));
    Put("us1", "GameMasters/zoe999", 1);
    EXPECT_TRUE(Try("zoe999", "bdcf", {{"Rooms3/A1B2C3/chat", line}}));
    EXPECT_FALSE(Try("zoe999", "bdcf", {{"Rooms3/A1B2C4/chat", line}})) << "there is no such room";
    EXPECT_FALSE(Try("zoe999", "bdcf", {{"Rooms/A1B2C3/chat", line}})) << "not the frog's";
    EXPECT_FALSE(Try("zoe999", "bdcf", {{"Rooms3/A1B2C3/chat", "zx81cpm2-4"}}));
}
