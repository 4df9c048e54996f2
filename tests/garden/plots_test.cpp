#include "garden/plots.h"

#include "garden/digging.h"
#include "garden/flower_seeds.h"
#include "garden/harvest.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "interface/touch_menu.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/garden.h"
#include "texts/limits.h"
#include "units/steering.h"

namespace {

class GardenTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Random::Seed(7);
        Puntos.map.raining = false;
        for (const int chamber : {Chamber::Water, Chamber::Honeydew, Chamber::Resin})
            Puntos.chambers[chamber].level = 9;
    }
    static const Plots::Plot& Bed(int number) { return Puntos.garden.gardenpatch.at(static_cast<size_t>(number - 1)); }
    static void Sow(int number, int type, int status) {
        *Bed(number) = {.ix = number, .obj = Bed(number)->obj, .seedtype = type, .unlocked = true, .status = status};
        FlowerSeeds::UpdateGarden();
    }
    static void GiveSeeds(int type, int amount) { Digging::Add(type, amount); }
    /// The ant comes onto a plot or to the dig spot.
    static void StandOn(const Object& ground) {
        if (MovePlayer::The()->Where() != Place::Outside) MovePlayer::The()->Enter(Place::Outside);
        Steering::The()->PutAt(ground.Position());
        FollowPlayer::JumpTo(ground.Position());
        Run(0.2);
    }
    /// Plants the first seed in the bag.
    static void PlantWhereItStands() {
        Press("touchmenu/menu/plant");
        Press("plantwin/seeds/0");
        Press("plantwin/details/plant");
    }
    static void Rain() {
        Puntos.map.raining = true;
        FlowerSeeds::ForceWaterAll();
    }
};

TEST_F(GardenTest, AGoldenrodGrowsFromSeedToFlower) {
    constexpr int goldenrod = 10;
    Puntos.stock.honeyammount = 100;
    Puntos.stock.waterammount = 3000;
    GiveSeeds(goldenrod, 1);
    StandOn(*Bed(1)->obj);
    PlantWhereItStands();
    ASSERT_TRUE(Until([] { return Bed(1)->status == 1; }, 3));
    EXPECT_EQ(Puntos.stock.honeyammount, 0);
    EXPECT_TRUE(Puntos.garden.seedinv.empty());
    EXPECT_FALSE(Sees("plantwin"));
    EXPECT_EQ(Reads("gardenbt/exclam"), "!");

    Run(0.1);
    EXPECT_EQ(Reads("touchmenu/menu/water/txt"), "1500");
    Press("touchmenu/menu/water");
    ASSERT_TRUE(Until([] { return Bed(1)->status == 2; }, 3));
    EXPECT_EQ(Puntos.stock.waterammount, 1500);
    EXPECT_EQ(Plots::FinishPrice(*Bed(1)), 60);
    Run(0.1);
    EXPECT_FALSE(Sees("touchmenu/menu")) << "there is nothing to do while it grows";
    EXPECT_EQ(Reads("gardenbt/exclam"), "");

    // Ten hours later only this stage is over, and none after it.
    Bed(1)->starttime -= 36'000;
    Stage::OpenScene("Scene01");
    Run(0.5);
    EXPECT_EQ(Bed(1)->status, 2);
    Run(1);
    EXPECT_EQ(Bed(1)->status, 3);
    EXPECT_EQ(Saved("Garden/Patches").Text().substr(0, 10), "1-10-1-3-0");

    Plots::Water(Bed(1));
    ASSERT_TRUE(Until([] { return Bed(1)->status == 4; }, 3));
    Bed(1)->starttime += 40'000;  // the clock was wrong
    Stage::OpenScene("Scene01");
    Run(0.1);
    EXPECT_LE(Bed(1)->starttime, ServerSecond());
    Bed(1)->starttime -= 3600 - (29 * 60 + 30);
    Stage::OpenScene("Scene01");
    Run(0.1);
    Puntos.stock.gems = 30;
    Plots::FinishwithGems(Bed(1));
    ASSERT_TRUE(Until([] { return Bed(1)->status == 5; }, 3));
    EXPECT_EQ(Puntos.stock.gems, 0);

    for (const char* inBag : {"10-1-5", "10-2-5"}) {
        Bed(1)->status = 5;
        Harvest::Reap(Bed(1));
        ASSERT_TRUE(Until([] { return Bed(1)->status == 0; }, 3));
        EXPECT_EQ(Saved("Garden/FlowerInv").Text(), inBag);
    }
    EXPECT_EQ(Puntos.garden.totalharvested, 2);
}

// Whatever happens while a press waits for its answer, nothing is paid for or reaped twice.
TEST_F(GardenTest, RainInMidPressTakesNoWaterAndGivesNoSecondFlower) {
    constexpr int marigold = 1;
    Puntos.stock.waterammount = 50;
    Sow(1, marigold, 1);
    Plots::Water(Bed(1));
    Rain();
    Run(2);
    EXPECT_EQ(Bed(1)->status, 2);
    EXPECT_EQ(Puntos.stock.waterammount, 50);

    Sow(1, marigold, 5);
    Sow(2, marigold, 3);
    Harvest::Reap(Bed(1));
    Rain();
    Harvest::Reap(Bed(1));
    Run(2);
    Harvest::Reap(Bed(1));
    Run(1);
    EXPECT_EQ(Puntos.garden.flowerinv.size(), 1);
    EXPECT_EQ(Bed(2)->status, 4);
}

TEST_F(GardenTest, OnASlowLineThePlayerGoesOnFromPlotToPlot) {
    constexpr int marigold = 1;
    Services::FollowGameClock(1'700'000'000'000);  // so that slow answers come in time, however fast the test runs
    Puntos.stock.honeyammount = 100;
    GiveSeeds(marigold, 2);
    Services::SetLag(2);
    for (const int number : {1, 2}) {
        StandOn(*Bed(number)->obj);
        PlantWhereItStands();
    }
    EXPECT_TRUE(Until([] { return Bed(1)->status == 1 && Bed(2)->status == 1; }, 9));

    for (const int number : {1, 2}) Sow(number, marigold, 5);
    for (const int number : {1, 2, 1}) {
        StandOn(*Bed(number)->obj);
        Press("touchmenu/menu/harvest");
    }
    EXPECT_TRUE(Until([] { return Bed(1)->status == 0 && Bed(2)->status == 0; }, 9));
    EXPECT_EQ(Puntos.garden.flowerinv.size(), 2);
    Services::SetLag(0);
}

TEST_F(GardenTest, PlantsGrowWhileTheMachineSleeps) {
    Puntos.garden.patchtimer = 300;
    Sow(1, 1, 1);
    Rain();
    Puntos.map.raining = false;
    Services::SkipTime(500);  // after a longer sleep the colony is loaded anew
    Run(1.5);
    EXPECT_EQ(Bed(1)->status, 3);
}

TEST_F(GardenTest, InRainADoubleTapEndsOneStage) {
    Puntos.stock.gems = 1000;
    Sow(1, 1, 1);
    Rain();
    Press("gardenbt");
    Press("gardentab");
    for (const int then : {4, 5}) {
        const Vec2 pay = Aim("beds/0/pay");
        for (int tap = 0; tap < 3; ++tap) {
            Tap(pay);
            Run(0.2);
        }
        EXPECT_EQ(Bed(1)->status, then);
    }
    EXPECT_EQ(Puntos.stock.gems, 880);
}

TEST_F(GardenTest, ASeedGrowsInItsPlotEvenIfTheAntWalksOff) {
    constexpr int marigold = 1;
    Puntos.stock.honeyammount = 100;
    GiveSeeds(marigold, 2);
    StandOn(*Bed(2)->obj);
    PlantWhereItStands();
    StandOn(*Bed(1)->obj);
    EXPECT_FALSE(Sees("plantwin"));
    Run(2);
    EXPECT_EQ(Bed(2)->seedtype, marigold);
    EXPECT_EQ(Bed(2)->status, 1);
    EXPECT_EQ(Bed(1)->status, 0);
    EXPECT_EQ(Puntos.garden.seedinv.at(0)->amount, 1);
    EXPECT_EQ(Puntos.stock.honeyammount, 50);
}

TEST_F(GardenTest, TheNextPlotChoosesFromWhatIsLeft) {
    Puntos.stock.honeyammount = 100;
    GiveSeeds(1, 2);
    for (const int number : {1, 2}) {
        StandOn(*Bed(number)->obj);
        PlantWhereItStands();
        FlowerSeeds::OpenPlantWin(Bed(3));  // before the answer comes
        Interface::Find("plantwin/seeds/0")->Get<Button>()->Press();
        EXPECT_EQ(Reads("plantwin/seeds/0/num"), number == 1 ? "2" : "1");
        ASSERT_TRUE(Until([&] { return Bed(number)->status == 1; }, 3));
        EXPECT_EQ(Reads("plantwin/seeds/0/num"), number == 1 ? "1" : "");
        EXPECT_EQ(Sees("plantwin/details"), number == 1) << "the seed stays chosen while there is one";
    }
}

TEST_F(GardenTest, NothingChangesWhileOffline) {
    Puntos.stock.waterammount = 50;
    Puntos.stock.gems = 1000;
    Sow(1, 1, 1);
    Sow(2, 1, 5);
    Services::SetOffline(true);
    for (const auto& press : {+[] { Plots::Water(Bed(1)); }, +[] { Harvest::Reap(Bed(2)); },
                              +[] { Plots::Unlock(Bed(3)); }, +[] { FlowerSeeds::Dug(1); }}) {
        press();
        Run(4);
    }
    Services::SetOffline(false);
    EXPECT_EQ(Bed(1)->status, 1);
    EXPECT_EQ(Bed(2)->status, 5);
    EXPECT_FALSE(Bed(3)->unlocked);
    EXPECT_EQ(Puntos.stock.waterammount, 50);
    EXPECT_EQ(Puntos.stock.gems, 1000);
    EXPECT_EQ(Puntos.garden.dailydigs, 2);
}

TEST_F(GardenTest, GroundIsBoughtOnce) {
    Puntos.stock.gems = 800;
    const Answer<bool> first = Plots::Unlock(Bed(4));
    EXPECT_TRUE(Wait(first));
    EXPECT_FALSE(Wait(Plots::Unlock(Bed(4))));
    EXPECT_TRUE(Bed(4)->unlocked);
    EXPECT_EQ(Puntos.stock.gems, 400);
    EXPECT_EQ(Puntos.statistics.gemspent, 400);
}

// --- Digging ---

TEST_F(GardenTest, TwoDigsADayEachBringASeed) {
    const Object& spot = Digging::The()->owner;
    int seeds = 0;
    const auto count = [&] {
        seeds = 0;
        for (const auto& stack : Puntos.garden.seedinv) seeds += stack->amount;
        return seeds;
    };
    for (int dig = 1; dig <= 2; ++dig) {
        const Vec2 before = spot.Position();
        StandOn(spot);
        Press("touchmenu/menu/dig");
        ASSERT_TRUE(Until([&] { return count() == dig; }, 5));
        EXPECT_GE(Distance(spot.Position(), before), 25);
    }
    EXPECT_EQ(Puntos.quests.misiones.at(107)->amm, 2);
    StandOn(spot);
    Press("touchmenu/menu/dig");
    EXPECT_EQ(Reads("toast/text"), std::string(Lang::limitreached));
    Run(4);
    EXPECT_EQ(count(), 2);
    EXPECT_EQ(Saved("Garden/Dailydigs"), Data(0));
}

TEST_F(GardenTest, OneSpotBringsOneSeed) {
    FlowerSeeds::Dug(1);
    FlowerSeeds::Dug(1);  // before the answer comes
    Run(1);
    EXPECT_EQ(Puntos.garden.totaldigs, 1);
    EXPECT_EQ(Puntos.garden.dailydigs, 1);
}

TEST_F(GardenTest, BetterSpadesComeWithTheWaterChamber) {
    struct Case {
        int level;
        unsigned spades;
    };
    for (const Case& row : {Case{5, TouchMenu::Dig}, Case{6, TouchMenu::Dig | TouchMenu::DigSilver},
                            Case{10, TouchMenu::Dig | TouchMenu::DigSilver | TouchMenu::DigGold}}) {
        Puntos.chambers[Chamber::Water].level = row.level;
        StandOn(Digging::The()->owner);
        EXPECT_EQ(TouchMenu::The()->Offered(), row.spades) << row.level;
    }
}

TEST_F(GardenTest, AFullStackTakesNoMoreAndCostsNoDig) {
    for (const GardenKind& kind : gardenKinds) Digging::Add(kind.type, Digging::mostOfAKind);
    FlowerSeeds::Dug(3);
    ASSERT_TRUE(Until([] { return Reads("gardentoast/text") == std::string(Lang::invfull); }, 3));
    for (const auto& stack : Puntos.garden.seedinv) EXPECT_EQ(stack->amount, Digging::mostOfAKind);
    EXPECT_EQ(Puntos.garden.dailydigs, 2);
    EXPECT_EQ(Puntos.garden.totaldigs, 0);
}

TEST_F(GardenTest, OneMoreDigIsWonThenBoughtAtTwiceThePrice) {
    Puntos.stock.gems = 150;
    Puntos.garden.alreadygotdigwithad = true;
    for (const int price : {50, 100}) {
        const int before = Puntos.stock.gems, digs = Puntos.garden.dailydigs;
        Digging::MoreDailyBT();
        Run(0.5);
        Press("confirmpanel/confirm");
        ASSERT_TRUE(Until([&] { return Puntos.garden.dailydigs == digs + 1; }, 3));
        EXPECT_EQ(before - Puntos.stock.gems, price);
        Run(0.5);
    }
    EXPECT_EQ(Puntos.garden.diggemprice, 200);
}

TEST(Digs, BringWhatTheirSpadeFinds) {
    Random::Seed(3);
    struct Case {
        int mode;
        std::vector<std::pair<int, int>> about;  // of 24,000: type, how often
    };
    const Case cases[] = {
        {1, {{51, 1200}, {1, 1900}, {24, 1900}, {6, 0}, {10, 0}, {52, 0}, {53, 0}}},
        {2, {{51, 600}, {52, 600}, {1, 1200}, {6, 1200}, {10, 0}, {53, 0}}},
        {3, {{51, 300}, {52, 300}, {53, 300}, {54, 300}, {1, 950}, {6, 950}, {23, 950}}},
    };
    for (const Case& row : cases) {
        std::map<int, int> found;
        for (int i = 0; i < 24'000; ++i) ++found[Digging::Draw(row.mode)];
        for (const auto& [type, often] : row.about) {
            EXPECT_NEAR(found[type], often, often / 5) << "spade " << row.mode << ", type " << type;
        }
    }
}

// --- Harvest ---

TEST_F(GardenTest, EachKindGivesItsFlowerOrItsPlant) {
    struct Case {
        int seed, subtype;
        float percent;
        int shortest, longest;
    };
    for (const Case& row : {Case{1, 1, 20, 21600, 21600},
                            {5, 5, 5, 1, 1},
                            {7, 6, 5, 21600, 21600},
                            {8, 1, 10, 3600, 10800},
                            {9, 4, 5, 3600, 10800},
                            {22, 22, 20, 3600, 10800}}) {
        SCOPED_TRACE(row.seed);
        Puntos.garden.flowerinv.clear();
        Harvest::AddFlower(row.seed);
        const Flower& flower = *Puntos.garden.flowerinv.at(0);
        EXPECT_EQ(flower.subtype, row.subtype);
        EXPECT_EQ(flower.percent, row.percent);
        EXPECT_GE(flower.duration, row.shortest);
        EXPECT_LE(flower.duration, row.longest);
        Harvest::AddFlower(row.seed);
        EXPECT_EQ(Puntos.garden.flowerinv.size(), row.seed == 5 ? 1 : 2);
    }
    Sow(1, 53, 5);
    Harvest::Reap(Bed(1));
    ASSERT_TRUE(Until([] { return Puntos.garden.myplants.size() == 1; }, 3));
    EXPECT_EQ(Puntos.garden.myplants[0]->type, 3);
    EXPECT_EQ(Puntos.garden.myplants[0]->level, 1);
}

TEST_F(GardenTest, AFullBagLeavesThePlotRipe) {
    for (size_t i = 0; i < Harvest::mostFlowers; ++i) Harvest::AddFlower(1);
    Sow(1, 5, 5);
    Sow(2, 51, 5);
    Harvest::Reap(Bed(1));
    Harvest::Reap(Bed(2));
    Run(1);
    EXPECT_EQ(Bed(1)->status, 5);
    EXPECT_EQ(Bed(2)->status, 0) << "plants have a bag of their own";
    EXPECT_EQ(Puntos.garden.myplants.size(), 1);
}

TEST_F(GardenTest, NowAndThenAnAphidStaysWhileThereIsRoom) {
    const auto reap = [] {
        Puntos.garden.flowerinv.clear();
        Sow(1, 1, 5);
        Harvest::Reap(Bed(1));
        Until([] { return Bed(1)->status == 0; }, 1);
    };
    // One harvest in 36 brings an aphid. The random numbers depend on how many frames pass until the server answers, so
    // the limits here are so wide that luck alone doesn't break them.
    int harvests = 0;
    for (; Puntos.garden.pets.size() < 5 && harvests < 900; ++harvests) reap();
    ASSERT_EQ(Puntos.garden.pets.size(), 5);
    EXPECT_GT(harvests, 10);
    EXPECT_NE(Puntos.garden.pets[0]->stat1, Puntos.garden.pets[0]->stat2);
    Press("aphidalert/ok");
    EXPECT_FALSE(Sees("aphidalert"));

    while (Puntos.garden.pets.size() < Harvest::mostPets)
        Puntos.garden.pets.push_back(std::make_shared<Pet>(Harvest::NewPet()));
    for (int i = 0; i < 150; ++i) reap();
    EXPECT_EQ(Puntos.garden.pets.size(), Harvest::mostPets);
}

// --- What is seen ---

TEST(GardenCountdown, ReadsAsShortAsItCan) {
    for (const auto& [seconds, text] :
         std::map<double, std::string>{{7500, "02:05:00"}, {75, "01:15"}, {9.9, "09"}, {0, "00"}}) {
        EXPECT_EQ(Plots::Countdown(seconds), text);
    }
}

}  // namespace
