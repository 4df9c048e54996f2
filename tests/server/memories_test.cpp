/*
 * Checks that remembered outcomes are kept apart by player, session and instance, and that they go
 * when one player has too many or an hour has passed.
 */
#include "server/memories.h"

#include <gtest/gtest.h>

TEST(MemoriesTest, NobodyFillsThemAlone) {
    Data done, refused;
    done.Put("done", true);
    refused.Put("refused/0", "Permission denied");
    Memories memories;
    memories.Remember("ben", "phone", "us7", 7, refused, 0);
    for (int i = 0; i < 1000; ++i) memories.Remember("anna", "session " + std::to_string(i), "us7", 1, refused, i);

    EXPECT_EQ(memories.Recall("ben", "phone", "us7", 7), refused);
    // Only 7 was stored. A lower number counts as done, a higher one as unknown.
    EXPECT_EQ(memories.Recall("ben", "phone", "us7", 6), done);
    EXPECT_EQ(memories.Recall("ben", "phone", "us7", 8), std::nullopt);
    EXPECT_EQ(memories.Recall("ben", "phone", "cl1", 6), std::nullopt) << "it still waits";
    EXPECT_EQ(memories.Recall("anna", "phone", "us7", 7), std::nullopt) << "another player";
    EXPECT_EQ(memories.Recall("anna", "session 999", "us7", 1), refused);
    EXPECT_EQ(memories.Recall("anna", "session 0", "us7", 1), std::nullopt);

    // Recall is given no time, so it is this later call, in milliseconds, that makes Ben's entry
    // from 0 expire.
    memories.Remember("anna", "session 999", "us7", 2, done, 3'600'000);
    EXPECT_EQ(memories.Recall("ben", "phone", "us7", 7), std::nullopt) << "an hour ago";
}
