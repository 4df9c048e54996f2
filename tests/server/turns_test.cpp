#include "server/turns.h"

#include <gmock/gmock.h>

namespace {

TEST(TurnsTest, WhoTakesLongWaitsForTheOthers) {
    const int busy = 0, calm = 0, busyOne = 0, busyTwo = 0, calmOne = 0;
    Turns line;
    std::vector<const void*> served;
    const auto turn = [&] {
        served.push_back(line.Next());
        line.Took(served.back() == &calmOne ? 0.006 : 0.01);
    };
    line.Join(&busy, &busyOne);
    line.Join(&busy, &busyTwo);
    line.Join(&busy, &busyOne);
    turn();
    EXPECT_EQ(line.Expected(), 0.01);
    for (int i = 0; i < 3; ++i) line.Join(&calm, &calmOne);
    while (!line.Empty()) turn();
    EXPECT_THAT(served, testing::ElementsAre(&busyOne, &calmOne, &calmOne, &busyTwo, &calmOne, &busyOne));
}

}  // namespace
