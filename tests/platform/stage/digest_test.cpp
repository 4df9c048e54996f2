/*
 * Checks SHA-256 against a known hash, and random hex for length and for differing between calls.
 */
#include "platform/stage/digest.h"

#include <gtest/gtest.h>

TEST(DigestTest, IsSha256) {
    EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(RandomHex(16).size(), 32);
    EXPECT_NE(RandomHex(16), RandomHex(16));
}
