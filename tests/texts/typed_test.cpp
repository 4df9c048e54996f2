#include "texts/typed.h"

#include <gtest/gtest.h>

#include "platform/stage/letters.h"
#include "state/account.h"
#include "texts/lang.h"
#include "texts/names.h"

TEST(Decoder, TurnsEscapesIntoCharacters) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {R"(caf\u00e9 caf\u00E9)", "café café"},
        {R"(\u00e)", R"(\u00e)"},
        {R"(a\nb \ C:\users)", R"(a\nb \ C:\users)"},
        {R"(\ud83d\udc1c)", "🐜"},
        {R"(\ud83d!\udc1c)", "\ufffd!\ufffd"},
        {R"(\u0000\u0007\u000a)", "\ufffd\ufffd\n"},
        {"\xff\xc3(", "?\?("},
        {"", ""},
    };
    for (const auto& [typed, read] : cases) EXPECT_EQ(Decoder(typed), read);
}

TEST(Names, KeepOnlyTheirLetters) {
    EXPECT_EQ(CleanName(" Ant-Man <b>_99!</b> "), "AntManb_99!b");
    EXPECT_EQ(CleanName("Ñandú Ёжик 🐜"), "Ñandúжик");
}

TEST(Names, AreRefusedWithTheirReason) {
    EXPECT_EQ(CheckName("ab"), Lang::nick3letters);
    EXPECT_EQ(CheckName("жук"), Text());
    EXPECT_EQ(CheckName("xXPuTaXx"), Lang::forbiddenwords);
    EXPECT_EQ(CheckName("ЗАЛУПА"), Lang::forbiddenwords);
    EXPECT_EQ(CheckName("ÑOÑO_COÑO"), Lang::forbiddenwords);
}

TEST(Chat, FiltersWholeWordsAndKeepsTheRest) {
    EXPECT_EQ(FilterChat(" Hello Everybody "), "Hello Everybody");
    EXPECT_EQ(FilterChat("  <>  "), "");
    EXPECT_EQ(FilterChat("Putain! What a Shitty raid"), "***! what a ***ty raid");
    EXPECT_EQ(FilterChat("ПИЗДЕЦ"), "***");
    EXPECT_EQ(FilterChat("Sh<>it"), "***");
    EXPECT_EQ(FilterChat(R"(zx81cpm2-4 <b>"A\B")"), "zx81cpm2-4 b'A/B'");
}

TEST(Chat, TellsHowLongAgoAMessageWasSent) {
    Puntos.account.nettime = 4'000'000'000'000;
    const auto ago = [](int64_t seconds) { return ClanAgo(Puntos.account.nettime / 1000 - seconds); };
    const auto tag = [](std::string age) { return "<color=#DBAC77><size=10>[" + age + "ago]</color></size> "; };
    EXPECT_EQ(ago(300), tag("5m "));
    EXPECT_EQ(ago(3599), tag("59m "));
    EXPECT_EQ(ago(3600), tag("1h0m "));
    EXPECT_EQ(ago(2 * 3600 + 7 * 60), tag("2h7m "));
    EXPECT_EQ(ago(-500), tag("0m "));
    Lang::lang = 2;
    EXPECT_EQ(ago(2 * 3600 + 7 * 60), "<color=#DBAC77><size=10>[2ч7м назад]</color></size> ");
    Lang::lang = 0;
    Puntos.account.nettime = 0;
    EXPECT_EQ(ClanAgo(3'900'000'000), tag("0m "));
    EXPECT_NE(ClanAgo(std::numeric_limits<int64_t>::min()), "");
}
