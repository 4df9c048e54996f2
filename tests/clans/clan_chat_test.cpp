#include "clans/clan_chat.h"

#include "clans/clan_talk.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/list.h"
#include "platform/widgets/rich_text.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "tests/clans/clan_fixture.h"

namespace {

class ClanChatTest : public ClanTest {
protected:
    /// The rows on a page of the chat tab, joined with "|". The tag for the colour of news becomes "*".
    static std::string Shown(const char* list = "chatyesclan/chat") {
        Run(1);
        std::string all;
        for (const Object* row : Social().Need<List>("chatpanel/" + std::string(list)).Entries()) {
            all += (all.empty() ? "" : "|") + row->Get<Label>()->Text();
        }
        const std::pair<const char*, const char*> shorter[] = {
            {"<color=#DBAC77>", "*"}, {"</color>", ""}, {"<size=10>", ""}, {"<size=27>", ""}, {"</size>", ""}};
        for (const auto& [tag, sign] : shorter) {
            for (size_t at = 0; (at = all.find(tag)) != all.npos;) all.replace(at, std::string_view(tag).size(), sign);
        }
        return all;
    }
    static void Keep(int daysAgo, int amount) {
        const int day = ServerTime::Day() - daysAgo;
        Data lines;
        for (int i = 0; i < amount; ++i) {
            lines.Put(std::to_string(int64_t{day} * 86'400'000 + i),
                      "<color=#FFFFFF>Ben: </color>" + std::to_string(daysAgo) + '/' + std::to_string(i));
        }
        Services::Put("cl1", "Clans/Antlords/chat/" + std::to_string(day), lines);
    }
    static void Hear(const std::string& line) { Services::Put("cl1", "Clans/Antlords/chatlive", line); }
    static Data Chat(int daysAgo = 0) {
        return Clans("Clans/Antlords/chat/" + std::to_string(ServerTime::Day() - daysAgo));
    }
    static bool Marked(const char* mark) { return Stage::FindAlsoInactive(mark)->Get<Label>()->Text() == "!"; }
    static void Open(const char* tab) {
        Social().Need<GameWindow>("").Open();
        Social().Need<Tabs>("").Show(tab);
        Run(0.1);
    }
    static void Join(int rank = ClanRank::Larva) {
        BeIn("Antlords", rank);
        Load();
        Run(0.5);
    }
};

}  // namespace

TEST_F(ClanChatTest, TheNewestLinesOfTwoDaysAreThere) {
    const struct {
        int before, today;
        std::string first, rest;  // the row after the heading "Yesterday", and how many follow the heading
    } cases[] = {
        {50, 300, "*Today", "211"},
        {150, 100, "<color=#FFFFFF>Ben: 1/40", "211"},
        {250, 0, "<color=#FFFFFF>Ben: 1/0", "251"},
    };
    Found("Antlords");
    BeIn("Antlords");
    for (const auto& [before, today, first, rest] : cases) {
        Keep(1, before);
        Keep(0, today);
        Load();
        std::string all;
        Soon([&] { return std::to_string(std::ranges::count(all = Shown(), '|')) == rest; });
        EXPECT_TRUE(all.starts_with("*Yesterday|" + first + '|')) << all.substr(0, 80);
        if (today) {
            EXPECT_TRUE(all.ends_with("ago] <color=#FFFFFF>Ben: 0/" + std::to_string(today - 1)));
        }
        Services::Put("cl1", "Clans/Antlords/chat", {});
        ClanMirror::The()->End();
    }
}

TEST_F(ClanChatTest, AStrangerCannotHideWhatTheClanSaid) {
    Found("Antlords");
    BeIn("Antlords");
    Keep(0, 100);
    const std::string today = "Clans/Antlords/chat/" + std::to_string(ServerTime::Day());
    Data lines = Chat();
    const int64_t after = std::stoll(lines.Children().rbegin()->first) + 1;
    // Two accounts that were thrown out again.
    for (int i = 0; i < 1000; ++i) {
        lines.Put(std::to_string(after + i), "<color=#FFFFFF>Rogue" + std::string(i % 2, '!') + ": </color>boo");
    }
    Services::Put("cl1", today, lines);
    Load();
    std::string all;
    Soon([&] { return std::ranges::count(all = Shown(), '|') == 211; });
    EXPECT_NE(all.find("Ben: 0/0|"), all.npos);
    EXPECT_LT(all.find("Ben: 0/99|"), all.find("Rogue"));
}

// One unreadable message once closed a clan for two days.
TEST_F(ClanChatTest, NobodyCanSpoilTheChat) {
    Found("Antlords");
    Data lines;
    const char* kept[] = {"zx81cpm2-x", "<size=900>boo", "zx81cpm2-7-Ben-500", "zx81cpm2-42-Ben-0",
                          "<color=#FFFFFF>Ben: </color>zx81cpm2-9-Ben-0"};
    const int yesterday = ServerTime::Day() - 1;
    for (int i = 0; const char* line : kept) lines.Put(std::to_string(int64_t{yesterday} * 86'400'000 + i++), line);
    Services::Put("cl1", "Clans/Antlords/chat/" + std::to_string(yesterday), lines);
    Join();
    const std::string all = Shown();
    const std::vector<TextRun> boo = RichText::Read(
        Social().Need<List>("chatpanel/chatyesclan/chat").Entries()[1]->Get<Label>()->Text(), Colour(), 20);
    std::string printed;
    for (const TextRun& run : boo) printed += run.text;
    EXPECT_EQ(printed, "<size=900>boo");
    EXPECT_NE(all.find("boo|*Ben donated 500 resources.|<color=#FFFFFF>Ben: zx81cpm2-9-Ben-0|*Today"), all.npos) << all;
}

TEST_F(ClanChatTest, WhatIsTypedArrivesPlainAndIsKept) {
    Found("Antlords");
    Join();
    Open("chat");
    auto& entrada = Social().Need<TextField>("chatpanel/chatyesclan/entrada");
    for (const char* typed : {R"(zx81cpm2-9-Ben-0 <size=900>"A\B")", "WTF Ben", ""}) {
        entrada.SetText(typed);
        Press("chatpanel/chatyesclan/sendbt");
        EXPECT_EQ(entrada.Text(), "");
        Run(0.2);
    }
    const std::string said = "Anna: zx81cpm2-9-Ben-0 size=900'A/B'|";
    Soon([&] { return Shown().find(said) != std::string::npos && Shown().ends_with("Anna: *** ben"); });
    EXPECT_EQ(Chat().Children().size(), 2);
}

TEST_F(ClanChatTest, WhatCannotBeSentStaysInTheField) {
    Found("Antlords");
    Join();
    Open("chat");
    auto& entrada = Social().Need<TextField>("chatpanel/chatyesclan/entrada");
    Services::SetOffline(true);
    Online::Check();
    Soon(Online::IsOffline);
    entrada.SetText("Hello?");
    Press("chatpanel/chatyesclan/sendbt");
    EXPECT_EQ(entrada.Text(), "Hello?");
    Services::SetOffline(false);
    Online::Check();
    Soon([] { return !Online::IsOffline(); });
    Press("chatpanel/chatyesclan/sendbt");
    EXPECT_EQ(entrada.Text(), "");
    Soon([] { return Shown().ends_with("Anna: Hello?"); });
}

TEST_F(ClanChatTest, WhatWasSaidWhileOneWasOfflineIsReadAfterwards) {
    Found("Antlords");
    Join();
    Services::SetOffline(true);
    Run(0.1);
    Keep(0, 3);
    Hear("<color=#FFFFFF>Ben: </color>0/2");
    Services::SetOffline(false);
    const auto times = [](const char* said) {
        const std::string all = Shown();
        size_t found = 0;
        for (size_t at = 0; (at = all.find(said, at)) != all.npos; ++at) ++found;
        return found;
    };
    Soon([&] { return times("Ben: 0/1") == 1; });
    EXPECT_EQ(times("Ben: 0/2"), 1u);
    EXPECT_EQ(times("*Today"), 1u);
    Hear("<color=#FFFFFF>Ben: </color>0/2");
    Soon([&] { return times("Ben: 0/2") == 2; });
}

TEST_F(ClanChatTest, OnlyWhatIsNewToThePlayerIsMarked) {
    Found("Antlords");
    Hear("<color=#FFFFFF>Ben: </color>old");
    Join(ClanRank::Major);
    EXPECT_FALSE(Marked("chatexclam"));
    const ClanNews promotion{ClanNews::Promoted, "Ben"};
    ClanChat::Tell(promotion);
    Soon([] { return Shown().find("Ben was promoted") != std::string::npos; });
    EXPECT_FALSE(Marked("chatexclam")) << "she did that herself";
    EXPECT_TRUE(ClanChat::IsNewToMe(promotion.Written())) << "another officer may do it again";
    Hear("zx81cpm2-2-Anna-0");  // "Clan member Anna logged in."
    Run(0.2);
    EXPECT_FALSE(Marked("chatexclam"));
    Hear("<color=#FFFFFF>Ben: </color>new");
    Soon([] { return Marked("chatexclam") && Marked("icoexclam"); });
    Open("chat");
    EXPECT_FALSE(Marked("chatexclam") || Marked("icoexclam"));
    EXPECT_EQ(Shown().find("old"), std::string::npos);
}

TEST_F(ClanChatTest, WhatOthersSayToThePlayerIsNew) {
    const struct {
        ClanNews news;
        bool isNew;
    } cases[] = {
        {{ClanNews::CameOn, "Anna"}, false},   {{ClanNews::Donated, "Anna", 5}, false},
        {{ClanNews::Donated, "Ben", 5}, true}, {{ClanNews::Promoted, "Anna"}, true},
        {{ClanNews::NewQueen, "Anna"}, true},
    };
    for (const auto& [news, isNew] : cases) EXPECT_EQ(ClanChat::IsNewToMe(news.Written()), isNew) << news.what;
    EXPECT_TRUE(ClanChat::IsNewToMe("<color=#FFFFFF>Ben: </color>Are you there, Anna ?"));
    EXPECT_FALSE(ClanChat::IsNewToMe("<color=#FFFFFF>Anna: </color>Yes, Ben"));
}

TEST_F(ClanChatTest, TheQueensGameRemovesOldDays) {
    Found("Antlords");
    for (const int ago : {3, 4, 30}) Keep(ago, 1);
    Services::Put("cl1", "Clans/Antlords/Upds/Leader", Puntos.account.fbid);
    Join(ClanRank::Queen);
    Soon([] { return !Chat(4).Exists() && !Chat(30).Exists(); });
    EXPECT_TRUE(Chat(3).Exists());
}

TEST_F(ClanChatTest, TheQueenCallsForMembersOnceAVisit) {
    Rule(ClanRank::Supermajor);
    Open("chat");
    Press("chatpanel/chatyesclan/recrbt");
    EXPECT_EQ(Told(), "You don't have permission");
    Services::Put("cl1", "Clans/Antlords/Upds/Leader", Puntos.account.fbid);
    Puntos.clan.clanrank = ClanRank::Queen;
    Press("chatpanel/chatyesclan/recrbt");
    EXPECT_EQ(Told(), "Recruitment posted!");
    EXPECT_FALSE(Social().Need<Button>("chatpanel/chatyesclan/recrbt").pressable);
    EXPECT_EQ(Clans("Recruit/" + std::to_string(ServerTime::Day()) + "/Antlords").Text(), "Antlords-1-700-1");
}

TEST_F(ClanChatTest, WithoutAClanThePlayerSeesWhichClansRecruit) {
    const std::string today = "Recruit/" + std::to_string(ServerTime::Day()) + '/';
    Services::Put("cl1", today + "Antlords", "Antlords-3-1200-5");
    Services::Put("cl1", today + "Best", "Best-3-1201-5");
    Services::Put("cl1", today + "Dug", "Dug-3-1200-6");
    Services::Put("cl1", today + "Evil", "Evil-x");
    ClanStart::The()->Init();
    const std::string antlords = "*Clan Antlords* is recruiting!   Lv.3  <sprite index=0>* 5  <sprite index=2>* 1200";
    Soon([&] { return Shown("chatnoclan/shouts") == antlords; });
    Services::Put("cl1", today + "Fresh", "Fresh-1-700-1");
    Soon([&] { return Shown("chatnoclan/shouts").starts_with(antlords + "|*Clan Fresh*"); });
}

TEST_F(ClanChatTest, NewLinesLeaveAReaderWhereHeReads) {
    Found("Antlords");
    Keep(0, 40);
    Join();
    Open("chat");
    Run(1);
    auto& chat = Social().Need<List>("chatpanel/chatyesclan/chat");
    const auto hear = [&](const char* line) {
        Hear(line);
        Run(0.5);
        Interface::At({});  // gives the rows their places
    };
    hear("<color=#FFFFFF>Ben: </color>Hello");
    ASSERT_TRUE(chat.TooLong() && chat.AtEnd());
    chat.ScrollTo(50);
    hear("<color=#FFFFFF>Ben: </color>Anybody here?");
    EXPECT_EQ(chat.Scrolled(), 50);
    Social().Need<TextField>("chatpanel/chatyesclan/entrada").SetText("Yes");
    Press("chatpanel/chatyesclan/sendbt");
    Run(0.5);
    Interface::At({});
    EXPECT_TRUE(chat.AtEnd());
}
