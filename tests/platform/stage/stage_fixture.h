/*
 * Gives each test a cleared stage, a reset clock and the same random seed, and runs frames by
 * hand, 1/60 s each unless told otherwise.
 */
#pragma once

#include <gtest/gtest.h>

#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"

/// An empty stage at second 0.
class StageTest : public testing::Test {
protected:
    void SetUp() override {
        Stage::Clear();
        Clock::Reset();
        Random::Seed(1);
    }
    void TearDown() override { Stage::Clear(); }

    static void RunFrames(int amount, double seconds = 1.0 / 60) {
        for (int i = 0; i < amount; ++i) Stage::RunFrame(seconds);
    }
};
