#include "server/turns.h"

#include <gmock/gmock.h>

namespace {

TEST(TurnsTest, AHouseholdThatTakesLongWaitsForTheOthers) {
    const int busy = 0, calm = 0, busyOne = 0, busyTwo = 0, calmOne = 0;
    Turns turns;
    std::vector<const void*> served;
    const auto turn = [&] {
        served.push_back(turns.Next());
        turns.Took(served.back() == &calmOne ? 0.006 : 0.01);
    };
    turns.Join(&busy, &busyOne);
    turns.Join(&busy, &busyTwo);
    turns.Join(&busy, &busyOne);
    turn();
    EXPECT_EQ(turns.Expected(), 0.01);
    for (int i = 0; i < 3; ++i) turns.Join(&calm, &calmOne);
    while (!turns.Empty()) turn();
    EXPECT_THAT(served, testing::ElementsAre(&busyOne, &calmOne, &calmOne, &busyTwo, &calmOne, &busyOne));
}

}  // namespace
