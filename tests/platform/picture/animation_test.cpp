#include "platform/picture/animation.h"

#include "platform/picture/sprite.h"
#include "tests/platform/picture/picture_fixture.h"

namespace {

class AnimationTest : public PictureTest {
protected:
    void SetUp() override {
        PictureTest::SetUp();
        sprite = &Put<Sprite>({});
        animator = &sprite->owner.Add<Animator>("ant");
    }
    std::string Shown() const {
        RunFrames(1);
        return sprite->Shown().name;
    }
    Sprite* sprite = nullptr;
    Animator* animator = nullptr;
};

TEST_F(AnimationTest, FlagsChooseTheClipAndTheDeadLieStill) {
    EXPECT_EQ(Shown(), "ant/idle1");
    animator->SetFlag("walking", true);
    EXPECT_TRUE(Shown().starts_with("ant/walk"));
    animator->SetFlag("dead", true);
    EXPECT_EQ(Shown(), "ant/dead");
    animator->SetFlag("dead", false);
    EXPECT_TRUE(Shown().starts_with("ant/walk"));
    animator->SetFlag("flying", true);  // it has no such clip
    EXPECT_TRUE(animator->Flag("flying"));
    EXPECT_TRUE(Shown().starts_with("ant/walk"));
    animator->Reset();
    EXPECT_FALSE(animator->Flag("walking"));
    EXPECT_EQ(Shown(), "ant/idle1");
}

TEST_F(AnimationTest, FlagsOutliveHidingAndMayComeBeforeTheFirstShowing) {
    animator->SetFlag("walking", true);
    sprite->owner.SetActive(false);
    animator->SetFlag("dead", true);
    sprite->owner.SetActive(true);
    EXPECT_EQ(sprite->Shown().name, "ant/dead");  // at once, not a frame later
    Object& copy = sprite->owner.CopyInactive();
    copy.Get<Animator>()->SetFlag("dead", false);
    copy.SetActive(true);
    EXPECT_TRUE(copy.Get<Sprite>()->Shown().name.starts_with("ant/walk"));
    EXPECT_EQ(Shown(), "ant/dead");
}

TEST_F(AnimationTest, ATriggerPlaysOnce) {
    animator->SetFlag("walking", true);
    animator->Trigger("bite");
    EXPECT_EQ(Shown(), "ant/bite1");
    EXPECT_TRUE(animator->Triggered("bite"));
    RunFrames(17);  // a quarter of a second
    EXPECT_TRUE(Shown().starts_with("ant/walk"));
    EXPECT_FALSE(animator->Triggered("bite"));
    animator->Trigger("dance");
    EXPECT_TRUE(Shown().starts_with("ant/walk"));
    animator->Trigger("bite");
    animator->SetFlag("dead", true);
    EXPECT_EQ(Shown(), "ant/dead");
}

TEST_F(AnimationTest, SpeedChangesThePaceAndZeroStandsStill) {
    animator->SetFlag("walking", true);
    const auto changes = [&](float speed) {
        animator->speed = speed;
        int amount = 0;
        std::string before = Shown();
        for (int i = 0; i < 60; ++i) amount += std::exchange(before, Shown()) != before;
        return amount;
    };
    EXPECT_NEAR(changes(1), 10, 1);
    EXPECT_NEAR(changes(2), 20, 1);
    EXPECT_EQ(changes(0), 0);
}

// Puts its own picture over the animation's, as pieces of a costume do.
struct Costume : Component {
    void LateFrame() override { owner.Get<Sprite>()->Show("plain/blue"); }
};

TEST_F(AnimationTest, PicturesChosenLateWinOverTheAnimation) {
    animator->SetFlag("walking", true);
    sprite->owner.Add<Costume>();
    for (int i = 0; i < 30; ++i) ASSERT_EQ(Shown(), "plain/blue");
}

TEST_F(AnimationTest, ASkinReplacesPicturesWhileTheAnimationRuns) {
    sprite->SetSkin("gold");
    RunFrames(1);
    EXPECT_EQ(Seen({}), blue);
    animator->SetFlag("walking", true);
    RunFrames(1);
    EXPECT_EQ(Seen({}), green);  // the skin lacks it
    sprite->SetSkin("");
    animator->SetFlag("walking", false);
    RunFrames(1);
    EXPECT_EQ(Seen({}), red);
}

}  // namespace
