/*
 * Checks steps toward a goal, turning between two angles and rounding, with values at the edges of
 * each rule.
 */
#include "platform/stage/vec.h"

#include <gtest/gtest.h>

TEST(VecTest, StepsLandExactlyWhereTheyLead) {
    // This far out on the map, neighbouring floats are 0.000008 apart: without an exact last step, a walker might never
    // reach its goal.
    for (const Vec2 goal : {Vec2{70.3f, -115.7f}, {-0.1f, 236.9f}, {33.333f, 0}}) {
        Vec2 place{2.1f, -97.3f};
        int steps = 0;
        // The farthest goal is about 334 away, or some 6,465 steps, so only a walk that misses its
        // goal reaches the limit.
        for (; place != goal && steps < 10'000; ++steps) {
            const Vec2 before = place;
            place = StepToward(before, goal, 0.0517f);
            ASSERT_LT(Distance(before, place), 0.0518f);
            ASSERT_EQ(place == goal, Distance(before, goal) <= 0.0517f) << "with the last step, and not after it";
        }
        EXPECT_LT(steps, 10'000);
        EXPECT_EQ(StepToward(place, goal, 0.1f), goal);
    }
    EXPECT_EQ(StepToward({1, 0}, {5, 0}, 0), (Vec2{1, 0}));
}

TEST(VecTest, TurnsGoTheShorterWayAndNeverTooFar) {
    // From 350 to 10 the shorter way is 20 upward, and half of it gives 360, which isn't wrapped
    // to 0. A share outside 0 to 1 is held to that range.
    const struct {
        float from, to, share, expected;
    } cases[] = {{0, 90, 0.5f, 45}, {350, 10, 0.5f, 360}, {10, 350, 0.5f, 0}, {0, 90, 7, 90}, {0, 90, -1, 0}};
    for (const auto& [from, to, share, expected] : cases) {
        EXPECT_NEAR(LerpTurn(from, to, share), expected, 1e-4) << from << " to " << to;
    }
}

TEST(VecTest, HalvesRoundToEvenNumbers) {
    const std::pair<float, int> cases[] = {{0.5f, 0}, {1.5f, 2}, {2.5f, 2}, {-2.5f, -2}, {2.51f, 3}};
    for (const auto& [value, rounded] : cases) EXPECT_EQ(Round(value), rounded) << value;
}
