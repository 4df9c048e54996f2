#include <gtest/gtest.h>

#include "platform/widgets/rich_text.h"
#include "texts/lang.h"

TEST(Fill, PutsValuesInWhereverTheirPlaceStands) {
    EXPECT_EQ(Fill("$a and $a, $b", {{"$a", "one"}, {"$b", 2}}), "one and one, 2");
    EXPECT_EQ(Fill("no place, $c and $", {{"$a", "one"}}), "no place, $c and $");
    EXPECT_EQ(Fill("$p% of $p", {{"$p", 1}, {"$p%", "half"}}), "half of 1");
}

TEST(Fill, LeavesWhatPlayersTypedAlone) {
    EXPECT_EQ(Fill("$name donated $num resources.", {{"$name", "$num"}, {"$num", 12}}), "$num donated 12 resources.");
    EXPECT_EQ(Fill("Welcome to $name!", {{"$name", "</color><size=200>X"}}), "Welcome to </color><size=200>X!");
}

TEST(Fill, TakesABlankAwayWithAnEmptyValue) {
    EXPECT_EQ(Fill("Purchase $q $id?", {{"$q", ""}, {"$id", "ant skin"}}), "Purchase ant skin?");
    EXPECT_EQ(Fill("$p% during 2 hours.", {{"$p%", ""}}), "during 2 hours.");
    EXPECT_EQ(Fill("2 saat boyunca $p%.", {{"$p%", ""}}), "2 saat boyunca.");
}

TEST(Fill, WritesNumbersAlikeInEveryLanguage) {
    Lang::lang = 7;
    EXPECT_EQ(Join({7.5f, " ", 1.5, " ", 0.1f, " ", 1000000, " ", -3}), "7.5 1.5 0.1 1000000 -3");
    Lang::lang = 0;
}

TEST(FillRich, KeepsTheTagsOfTheLineAndDisarmsThoseOfNames) {
    const std::string line = FillRich("<b>$name</b> left.", {{"$name", "</b><size=200>X"}});
    std::string shown;
    for (const TextRun& run : RichText::Read(line, {}, 20)) {
        shown += run.text;
        EXPECT_EQ(run.bold, run.text != " left.") << run.text;
        EXPECT_EQ(run.scale, 1) << run.text;
    }
    EXPECT_EQ(shown, "</b><size=200>X left.");
}
