#include "server/data.h"

#include <gtest/gtest.h>

// It is counted along with every change, never anew.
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
        const Data before = data;  // which shares what it holds
        const size_t size = before.Size();
        data.Put(path, *Data::FromJson(json));
        EXPECT_EQ(data.Size(), Data::FromJson(data.Json())->Size()) << path;
        EXPECT_EQ(before.Size(), size);
    }
}
