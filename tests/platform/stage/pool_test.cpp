/*
 * Takes copies of an inactive spider from a pool and checks when they may be handed out again. A
 * copy is free once it has been switched on and off. When it is next taken, its tag, name and
 * parent are the template's again and it is in a new life, so references and tweens of the earlier
 * one can be told apart.
 */
#include "platform/stage/pool.h"

#include "platform/stage/tween.h"
#include "stage_fixture.h"

class PoolTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        spider = &Stage::Add("spider");
        spider->SetTag("Spider");
        spider->AddChild("leg");
        spider->SetActive(false);
    }
    Object* spider = nullptr;
};

TEST_F(PoolTest, HandsNoCopyOutTwiceBeforeItWasShown) {
    Pool::Prepare(*spider, 1);
    Object* first = Pool::Take("spider");
    // The first copy was taken but not yet shown, so it isn't free and the pool has to grow beyond
    // the one it was prepared with.
    Object* second = Pool::Take("spider");
    EXPECT_NE(first, second);
    first->SetActive(true);
    first->SetActive(false);
    EXPECT_EQ(Pool::Take("spider"), first);
}

TEST_F(PoolTest, ACopyComesBackAsItsTemplateAndInANewLife) {
    Pool::Prepare(*spider, 1);
    Object* copy = Pool::Take("spider");
    copy->SetActive(true);
    const Ref<Object> remembered = copy, leg = copy->Child("leg");
    copy->SetTag("DeadSpider");
    copy->SetName("meal");
    copy->Attach(&Stage::Add("ant"));
    copy->SetActive(false);
    ASSERT_EQ(Pool::TakeByTag("Spider"), copy);
    EXPECT_EQ(copy->Tag(), "Spider");
    EXPECT_EQ(copy->Name(), "spider");
    EXPECT_EQ(copy->Parent(), nullptr);
    EXPECT_TRUE(remembered);
    EXPECT_FALSE(remembered.SameLife());
    EXPECT_FALSE(leg.SameLife());
}

TEST_F(PoolTest, ATweenOfAnEarlierLifeLeavesTheNewOneAlone) {
    Pool::Prepare(*spider, 1);
    Object* copy = Pool::Take("spider");
    copy->SetActive(true);
    Tweens::Move(*copy, {9, 9}, 0.1f).Then([copy] { copy->SetActive(false); });
    copy->SetActive(false);
    ASSERT_EQ(Pool::Take("spider"), copy);
    copy->SetPosition({1, 1});
    copy->SetActive(true);
    // Ten frames are 0.167 s, enough for the old tween of 0.1 s to land at (9, 9) and hide the
    // copy, had it lived on.
    RunFrames(10);
    EXPECT_TRUE(copy->InScene());
    EXPECT_EQ(copy->Position(), (Vec2{1, 1}));
}

TEST_F(PoolTest, GrowsOnlyWhenItMay) {
    Pool::Prepare(*spider, 1, false);
    Pool::TakeByTag("Spider")->SetActive(true);
    EXPECT_EQ(Pool::TakeByTag("Spider"), nullptr);
    EXPECT_EQ(Pool::TakeByTag("Mantis"), nullptr);
}
