#include "garden/harvest.h"

#include "interface/game_window.h"
#include "state/garden.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

using HarvestTest = SignedInTest;

TEST_F(HarvestTest, ANewPetDoesNotInterruptThePlayer) {
    Press("socialbt");
    GardenPatch& plot = *Puntos.garden.gardenpatch.front();
    for (int harvest = 0; harvest < 900 && Puntos.garden.pets.empty(); ++harvest) {  // one in 36 brings a pet
        Puntos.garden.flowerinv.clear();
        plot.seedtype = 1;
        plot.status = 5;
        Harvest::Reap(Puntos.garden.gardenpatch.front());
        Until([&] { return plot.status == 0; }, 1);
    }
    ASSERT_EQ(Puntos.garden.pets.size(), 1);
    Run(0.5);
    EXPECT_TRUE(Sees("socialpanel"));
    EXPECT_FALSE(Sees("aphidalert"));
    Press("socialpanel/close");
    EXPECT_TRUE(Until([] { return Sees("aphidalert"); }, 1));
}

}  // namespace
