#include "units/impact.h"

#include "platform/picture/jolt.h"
#include "platform/picture/sprite.h"
#include "platform/stage/random.h"
#include "tests/platform/stage/stage_fixture.h"

namespace {

class ImpactTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        Stage::Add("camera").Add<Camera>();
        ant = &Stage::Add("ant");
        ant->Add<Sprite>().layer = DrawLayer::Units;
        ant->SetPosition({2, 1});
    }
    static size_t Seen() {
        return static_cast<size_t>(
            std::ranges::count_if(Stage::InScene(), [](const Object* object) { return object->Name() == "Impact"; }));
    }
    Object* ant = nullptr;
};

TEST_F(ImpactTest, OnlyThePictureStopsAndFliesBack) {
    Random::Seed(7);
    const int next = Random::Whole(0, 1'000'000);
    Random::Seed(7);
    const double began = Clock::Game();
    Impact::Hit(*ant, {0, 1}, Impact::Heavy);
    EXPECT_FALSE(Jolt::Held()) << "the white picture is shown first";
    RunFrames(1);
    EXPECT_TRUE(Jolt::Held());
    RunFrames(3);
    EXPECT_FALSE(Jolt::Held());
    EXPECT_GT(Clock::Game(), began + 0.05);
    EXPECT_EQ(ant->Position(), Vec2(2, 1));
    EXPECT_EQ(Random::Whole(0, 1'000'000), next);
    EXPECT_EQ(Seen(), 1u);
    RunFrames(4 * 60);
    EXPECT_EQ(Seen(), 0u);
}

TEST_F(ImpactTest, ABattleNeitherStuttersNorFillsTheScreen) {
    int held = 0;
    for (int frame = 0; frame < 60; ++frame) {
        for (int blow = 0; blow < 3; ++blow) Impact::Hit(*ant, {0, 1}, Impact::Firm);
        RunFrames(1);
        held += Jolt::Held();
    }
    EXPECT_LE(held, 9);
    EXPECT_LE(Seen(), 48u);
}

TEST_F(ImpactTest, OfThirtyBitesASecondEachIsSeen) {
    for (int bite = 0; bite < 90; ++bite) {
        const size_t before = Seen();
        Impact::Hit(*ant, {0, 1}, Impact::Light);
        ASSERT_EQ(Seen(), before + 1) << "bite " << bite;
        RunFrames(2);
    }
}

TEST_F(ImpactTest, NothingHappensWhereNobodyLooks) {
    ant->SetPosition({200, 0});
    Impact::Hit(*ant, {0, 1}, Impact::Heavy);
    EXPECT_EQ(Seen(), 0u);
}

}  // namespace
