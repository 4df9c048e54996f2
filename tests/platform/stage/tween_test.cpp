/*
 * Starts tweens on a panel, runs frames of 1/60 s and checks values and completions. A newer tween
 * of the same property replaces the older one, and destroying the target ends its tweens, but
 * hiding it doesn't.
 */
#include "platform/stage/tween.h"

#include "stage_fixture.h"

class TweenTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        panel = &Stage::Add("panel");
    }
    Object* panel = nullptr;
};

TEST_F(TweenTest, MovesOverTimeAndLandsExactly) {
    bool done = false;
    Tweens::Move(*panel, {6, 0}, 0.5f).Delay(0.5f).Then([&] { done = true; });
    // 45 frames are 0.75 s: 0.5 s of delay and half of the move, hence x = 3.
    RunFrames(45);
    EXPECT_NEAR(panel->Position().x, 3, 0.01);
    EXPECT_FALSE(done);
    RunFrames(16);
    EXPECT_EQ(panel->Position(), (Vec2{6, 0}));
    EXPECT_TRUE(done);
}

TEST_F(TweenTest, CompletesAtDurationZeroAndWhileTheTargetIsHidden) {
    int done = 0;
    Tweens::Scale(*panel, {2, 2}, 0).Then([&] { ++done; });
    Tweens::Move(*panel, {1, 1}, 0.1f).Then([&] { ++done; });
    panel->SetActive(false);
    // Eight frames are 0.133 s, just past the 0.1 s of the move.
    RunFrames(8);
    EXPECT_EQ(done, 2);
}

TEST_F(TweenTest, ANewOneOfTheSamePropertyReplacesTheOldAndDropsItsCompletion) {
    bool first = false, second = false;
    Tweens::Move(*panel, {9, 9}, 0.1f).Then([&] { first = true; });
    Tweens::Move(*panel, {1, 0}, 0.1f).Then([&] { second = true; });
    RunFrames(10);
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_EQ(panel->Position(), (Vec2{1, 0}));
}

TEST_F(TweenTest, DiesWithItsTargetAndStandsStillWithTheGameUnlessInRealTime) {
    float game = 0, real = 0;
    Tweens::Value(*panel, "game", 0, 1, 1, [&](float value) { game = value; });
    Tweens::Value(*panel, "real", 0, 1, 1, [&](float value) { real = value; }).RealTime();
    Clock::scale = 0;
    RunFrames(30);
    EXPECT_EQ(game, 0);
    EXPECT_NEAR(real, 0.5, 0.01);
    panel->Destroy();
    RunFrames(60);
    // The wider margin leaves room for one more frame, 0.017, after Destroy.
    EXPECT_NEAR(real, 0.5, 0.02);
}
