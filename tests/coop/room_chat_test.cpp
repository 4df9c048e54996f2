#include "coop/framework/room_chat.h"

#include <spdlog/fmt/fmt.h>

#include "coop/framework/room_results.h"
#include "interface/game_window.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "tests/coop/room_fixture.h"

class RoomChatTest : public RoomTest {
protected:
    void TearDown() override {
        Services::Put("cl1", "Clans", {});
        RoomTest::TearDown();
    }
    static Object& Window() { return CoopRoom::The()->owner.Need("chatpanel"); }
    /// The messages shown on a page.
    static std::vector<std::string> Lines(const char* page) {
        std::vector<std::string> lines;
        for (const Object* line : Window().Need<List>(std::string(page) + "/lines").Entries()) {
            lines.push_back(line->Get<Label>()->Text());
        }
        return lines;
    }
    static void Type(const char* page, const char* text) {
        Window().Need<TextField>(std::string(page) + "/entrada").SetText(text);
    }
    /// Anna is one of the Diggers, who have sent `lines` messages today.
    static void JoinClan(int lines = 0) {
        Services::FollowGameClock(1'700'000'000'000);
        ServerTime::Learn(1'700'000'000'000);
        Puntos.clan.hasclan = true;
        Puntos.clan.clanname = "Diggers";
        Puntos.clan.clancolor = "FFFFFF";
        Services::Put("cl1", "Clans/Diggers/Membs/" + Puntos.account.fbid + "/rank", 4);
        Services::Put("cl1", "Clans/Diggers/chatlive", "zx81cpm2-2-Ben-0");
        const int64_t now = ServerTime::Milliseconds();
        for (int i = 0; i < lines; ++i) {
            Services::Put("cl1", fmt::format("Clans/Diggers/chat/{}/{}", ServerTime::Day(), now - lines + i),
                          fmt::format("<color=#FFFFFF>Ben: </color>{}", i));
        }
    }
};

TEST_F(RoomChatTest, FriendsReadWhatWasTyped) {
    OpenRoom();
    Soon(AmIn);
    Soon([] { return Lines("roompanel")[0] == "<color=#DBAC77>Anna joined the lobby.</color>"; });

    Type("roompanel", R"(zx81cpm2-4 <b>"A\B")");
    RoomChat::The()->SendChat();
    Soon([] { return Lines("roompanel").size() == 2; });
    EXPECT_EQ(Room("/chat").Text(), "<color=#" + Puntos.coop.coopcolor + ">Anna: </color>zx81cpm2-4 b'A/B'");
    EXPECT_FALSE(RoomResults::The()->Shown());
    Type("roompanel", "<>");
    RoomChat::The()->SendChat();

    Put("/chat", "<color=#0000FF>Ben: </color>hello");
    Soon([] { return Lines("roompanel").size() == 3; });
    EXPECT_EQ(Lines("roompanel")[2], "<color=#8C8CFF>Ben: </color>hello") << "blue that can be read";
}

TEST_F(RoomChatTest, EveryLineOfAnOutageArrives) {
    OpenRoom();
    Soon(AmIn);
    Soon([] { return Lines("roompanel").size() == 1; });
    Services::SetOffline(true);
    for (const char* text : {"one", "two", "three"}) {
        Type("roompanel", text);
        RoomChat::The()->SendChat();
        Run(0.1);
    }
    Services::SetOffline(false);
    Soon([] { return Lines("roompanel").back().ends_with("three"); });
    ASSERT_GE(Lines("roompanel").size(), 4u);
    EXPECT_TRUE(Lines("roompanel")[Lines("roompanel").size() - 3].ends_with("one"));
}

TEST_F(RoomChatTest, AGameKeepsTheLastThousandLines) {
    OpenRoom();
    ChatLog log(Window().Need<List>("clanpanel/lines"));
    const auto add = [&](int lines) {
        for (int i = 1; i <= lines; ++i) log.Add(std::to_string(i));
        for (int frame = 0; frame < 130; ++frame) log.Write();
        Run(0.1);
    };
    add(20);
    add(5000);
    EXPECT_EQ(Lines("clanpanel").size(), 1000u);
    EXPECT_EQ(Lines("clanpanel").front(), "4001");
    EXPECT_EQ(Lines("clanpanel").back(), "5000");
}

TEST_F(RoomChatTest, TheLeadersLastWordEndsTheRun) {
    for (const auto& [word, ends] : {std::pair("zx81cpm2-1", true),
                                     {"zx81cpm2-2", true},
                                     {"zx81cpm2-4", true},
                                     {"zx81cpm2-5", true},
                                     {"zx81cpm2-3", false},
                                     {"zx81cpm2-x", false}}) {
        Put("", {});
        Come("ben888");
        Put("/Lead", "ben888");
        Put("/Open", 1);
        OpenRoom(1, false);
        Soon(AmIn);
        Put("/chat", word);
        Put("/Open", 0);
        Soon([&] { return Room("/Open").Whole() == 0; });
        Run(0.5);
        EXPECT_EQ(RoomResults::The()->Shown(), ends) << word;
    }
}

TEST_F(RoomChatTest, AClanHasItsOwnPage) {
    JoinClan(150);
    OpenRoom();
    Soon(AmIn);
    Soon([] { return Lines("clanpanel").size() == 75; });
    EXPECT_TRUE(Lines("clanpanel")[0].ends_with("Ben: </color>75"));

    for (int frame = 0; frame < 10; ++frame) {
        Run(0.01);
        Services::WaitForAnswers();
    }
    Services::Put("cl1", "Clans/Diggers/chatlive", "zx81cpm2-7-Ben-500");
    Soon([] { return Lines("clanpanel").size() == 76; });
    EXPECT_EQ(Lines("clanpanel")[75], "<color=#DBAC77>Ben donated 500 resources.</color>");

    for (const char* text : {"one", "two"}) {
        Type("clanpanel", text);
        RoomChat::The()->SendClanChat();
    }
    const std::string day = "Clans/Diggers/chat/" + std::to_string(ServerTime::Day());
    Soon([&] { return Services::Look("cl1", day).Children().size() == 152; });
    Soon([] { return Lines("clanpanel").back() == "<color=#FFFFFF>Anna: </color>two"; });

    Services::Put("cl1", "Clans/Diggers/Membs/" + Puntos.account.fbid, {});
    Soon([] { return !Window().Need("clantab").Active(); });
    const size_t before = Lines("clanpanel").size();
    Services::Put("cl1", "Clans/Diggers/chatlive", "zx81cpm2-2-Ben-0");
    Run(0.5);
    EXPECT_EQ(Lines("clanpanel").size(), before);
}

TEST_F(RoomChatTest, WhatTheClanSaysWhileItsChatLoadsIsReadToo) {
    JoinClan(2);
    OpenRoom();
    Services::SetLag(2);
    Soon([] { return AmIn(); });
    Pass(1);
    Services::Put("cl1", "Clans/Diggers/chatlive", "<color=#FFFFFF>Ben: </color>hello");
    Soon([] { return Lines("clanpanel").size() == 3; });
    Services::SetLag(0);
}

TEST_F(RoomChatTest, FriendsAreToldThatTheirLeaderIsNoLongerInTheClan) {
    JoinClan();
    const std::string me = Puntos.account.fbid, room = "Rooms/Diggers_A1B2C3";
    for (const auto& [key, value] : {std::pair("NewCode", Data("A1B2C3")), {"Cooplead", me}, {"Dung", 1}}) {
        Services::Put("cl1", std::string("Clans/Diggers/Upds/") + key, value);
    }
    Puntos.coop.cooproom = Puntos.coop.coopmode = Puntos.coop.cooprank = 1;
    Puntos.coop.coopname = "Diggers_A1B2C3";
    Puntos.coop.coopclanleaderid = me;
    Stage::OpenScene(RoomRules::Now().scene);
    Soon(AmIn);
    Services::Put("bdc", room + "/Online/ben888", Data::ServerTime());
    Services::Put("cl1", "Clans/Diggers/Membs/" + me, {});
    Soon([&] { return Services::Look("bdc", room + "/chat").Text() == "zx81cpm2-1"; });
    Soon([] { return Stage::Scene() == "Scene01"; });
}
