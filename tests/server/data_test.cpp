/*
 * Checks that a tree keeps its size right through a chain of writes, and which JSON text is read
 * and how it is written back. The expected size comes from printing the tree and reading it anew,
 * so the first test relies on the reader and writer that the second one checks. Both walk through
 * tables of cases.
 */
#include "server/data.h"

#include <gtest/gtest.h>

// The size is updated with every change instead of being counted anew.
TEST(DataTest, KnowsItsSize) {
    const std::pair<const char*, const char*> changes[] = {
        {"a/b/c", "12"},
        {"a/b/d", R"("twelve")"},
        {"a/b/c", "1"},
        {"a/x", "true"},
        {"a/b", R"({"e":{"f":[1,2]}})"},
        {"a/x/y", "5"},
        {"a/b/e", "null"},
        {"gone/too", "1"},
        {"gone/too", "null"},
        {"a/x/z/z", "null"},
    };
    Data data;
    for (const auto& [path, json] : changes) {
        // The copy has to keep its size when `data` changes, so Put must not alter parts that both
        // trees use.
        const Data before = data;  // shares what `data` holds
        const size_t size = before.Size();
        data.Put(path, *Data::FromJson(json));
        EXPECT_EQ(data.Size(), Data::FromJson(data.Json())->Size()) << path;
        EXPECT_EQ(before.Size(), size);
    }
}

TEST(DataTest, ReadsProperJsonOnly) {
    // nullptr marks text that must be refused. Null and empty containers vanish on reading, list
    // positions become keys, and whole-number keys come first in numeric order: -11, -2, 9, then
    // b.
    const std::pair<std::string, const char*> cases[] = {
        {" [1, -0, 1e3, 18446744073709551615, 0.10] ", R"({"0":1,"1":0,"2":1e3,"3":18446744073709551615,"4":0.10})"},
        {R"({"b":"\u00e9\n\"","a":[],"-2":true,"-10":null,"10":{},"9":1,"-11":0})",
         R"({"-11":0,"-2":true,"9":1,"b":"é\n\""})"},
        {R"({"":"now"})", R"({"":"now"})"},
        {"", nullptr},
        {"{} x", nullptr},
        {R"({"a":1,})", nullptr},
        {"01", nullptr},
        {"1e999", nullptr},
        {"\"\xff\"", nullptr},
        {R"({"a/b":1})", nullptr},
        {R"({"":"now","a":1})", nullptr},
        {std::string(100'000, '['), nullptr},
    };
    for (const auto& [text, json] : cases) {
        const std::optional<Data> read = Data::FromJson(text);
        ASSERT_EQ(read.has_value(), json != nullptr) << text.substr(0, 60);
        if (read) {
            EXPECT_EQ(read->Json(), json);
        }
    }
    // Three numbers and the list around them make four parts, so a limit of 4 just suffices.
    EXPECT_TRUE(Data::FromJson("[1,2,3]", 4));
    EXPECT_FALSE(Data::FromJson("[1,2,3]", 3)) << "too many parts";
}
