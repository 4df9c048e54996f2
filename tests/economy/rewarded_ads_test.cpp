#include "economy/rewarded_ads.h"

#include "persistence/save_data.h"
#include "platform/adverts/adverts.h"
#include "state/garden.h"
#include "state/quests.h"
#include "state/raid.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class RewardedAdsTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.garden.dailydigs = 2;
        Puntos.raid.pherobdaily = 3;
        Puntos.garden.alreadygotdigwithad = false;
        Press("gembt");
    }
    void TearDown() override {
        Adverts::manner = Adverts::Manner::Works;
        SignedInTest::TearDown();
    }
    static bool CanWatch() { return Interface::Find("goods/advert")->Get<Button>()->pressable; }
    static void Watch(double seconds) {
        ASSERT_TRUE(Until(CanWatch, 6));
        Press("goods/advert");
        Run(seconds);
    }
};

TEST_F(RewardedAdsTest, OnlyThoseWatchedToTheirEndPay) {
    constexpr int watchAds = 2;
    Puntos.quests.diariasix = {watchAds};
    Quest& daily = *Puntos.quests.diarias[watchAds];
    daily = {.quant = 5};
    Watch(5);
    const double stood = Clock::Game();
    Run(1);
    EXPECT_EQ(Clock::Game(), stood);
    Press("closead");
    Run(12);
    EXPECT_GT(Clock::Game(), stood);
    EXPECT_EQ(Puntos.raid.pherobdaily, 3);

    Watch(11.5);
    EXPECT_EQ(Puntos.raid.pherobdaily, 4);
    EXPECT_EQ(Puntos.garden.dailydigs, 3);
    EXPECT_EQ(Reads("toast/text"), "Rewarded 1 Battle Token!");
    Watch(11.5);
    EXPECT_EQ(Puntos.raid.pherobdaily, 5);
    EXPECT_EQ(Puntos.garden.dailydigs, 3) << "one a day";
    EXPECT_EQ(Reads("pherobdailyamm"), "5");
    EXPECT_EQ(Saved("Premium/PheroBattles"), 5);
    EXPECT_EQ(daily.amm, 2);
}

TEST_F(RewardedAdsTest, PaysAlsoIfTheMapClosesMeanwhile) {
    Stage::TeachScene("Raid", [] {});
    Watch(5);
    ASSERT_TRUE(SaveData::CloseMap());
    Stage::OpenScene("Raid");
    Run(4);
    EXPECT_NE(Stage::Scene(), "Raid");
    Run(2);
    EXPECT_EQ(Stage::Scene(), "Raid");
    EXPECT_EQ(Saved("Premium/PheroBattles"), 4);
}

TEST_F(RewardedAdsTest, AsksAgainUntilThereIsOne) {
    Adverts::manner = Adverts::Manner::ShowsNone;
    Watch(0.1);
    EXPECT_FALSE(Sees("advert/seconds"));
    EXPECT_EQ(Puntos.raid.pherobdaily, 3);
    Adverts::manner = Adverts::Manner::LoadsNone;
    Run(20);
    EXPECT_FALSE(CanWatch());
    Adverts::manner = Adverts::Manner::Works;
    EXPECT_TRUE(Until(CanWatch, 6));
}

TEST_F(RewardedAdsTest, AfterVeryManyInARowThePlayerMustTypeANumber) {
    int watched = 0;
    for (; !Sees("spampanel") && watched < 200; ++watched) RewardedAds::The()->HandleReward(0);
    EXPECT_GE(watched, 145);
    EXPECT_LE(watched, 154);
    const std::string prompt = Reads("spamtx"), number = prompt.substr(prompt.size() - 3);
    auto& field = *Interface::Find("spaminput")->Get<TextField>();
    for (const std::string& text : {std::string(), "1" + number, " " + number, number + "x", std::string(40, '9')}) {
        field.SetText(text);
        field.finished(text);
        EXPECT_TRUE(Sees("spampanel")) << text;
    }
    field.SetText(number);
    field.finished(number);
    EXPECT_FALSE(Sees("spampanel"));
    for (watched = 0; !Sees("spampanel") && watched < 200; ++watched) RewardedAds::The()->HandleReward(0);
    EXPECT_GE(watched, 45);
    EXPECT_LE(watched, 54);
}

}  // namespace
