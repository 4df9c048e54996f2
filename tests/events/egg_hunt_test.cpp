#include "events/egg_hunt.h"

#include "events/seasonal_events.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class EggHuntTest : public SignedInTest {
protected:
    /// As if the map had opened, with so many eggs found today.
    static void Celebrate(int found) {
        Puntos.evento = 4;
        Puntos.eaeggs = found;
        SeasonalEvents::The()->Started();
        EggHunt::The()->Started();
    }
    static Object& Egg() { return *Stage::FindAlsoInactive("eaegg"); }
    static bool ShowsGoods() { return Stage::FindAlsoInactive("findreward")->Need("plate/goods").Active(); }
};

TEST_F(EggHuntTest, AnEggIsFoundOnceAndTenADay) {
    Celebrate(9);
    Puntos.evt4activity = 100;
    Puntos.foodchamberlv = 3;
    const Vec2 before = Egg().Position();
    Services::SetOffline(true);
    EggHunt::The()->GetEggRew();
    Run(5);
    EXPECT_TRUE(Egg().Active());
    EXPECT_EQ(Egg().Position(), before);
    EXPECT_EQ(Puntos.eaeggs, 9);
    Services::SetOffline(false);
    Run(5);

    const int fungus = Puntos.fungusammount, gems = Puntos.gems;
    EggHunt::The()->GetEggRew();
    EggHunt::The()->GetEggRew();
    Run(1);
    EXPECT_TRUE(ShowsGoods());
    EXPECT_NE(Puntos.fungusammount > fungus, Puntos.gems > gems) << "one of the two";
    EXPECT_FALSE(Egg().Active());
    EXPECT_EQ(Saved("Event/Easter4/Eggs"), 10);
    EXPECT_EQ(Saved("Event/Easter4/Points"), 120);
    Press("eventbt");
    EXPECT_EQ(Reads("eventpanel/activity/ways/eggs/acorntx"), "10/10");
}

TEST_F(EggHuntTest, ItHoldsWhatTheColonyHasAChamberFor) {
    constexpr int StockState::*fungus = &StockState::fungusammount;
    constexpr int StockState::*parts = &StockState::insectammount;
    constexpr int StockState::*resin = &StockState::resineammount;
    constexpr int StockState::*gems = &StockState::gems;
    const struct {
        const char* what;
        int partsChamber, resinChamber;
        std::vector<int StockState::*> goods;
    } cases[] = {{"neither chamber", 0, 0, {fungus, gems}},
                 {"insect parts", 6, 0, {parts, gems}},
                 {"both", 6, 6, {parts, resin, gems}},
                 {"resin alone", 0, 6, {}}};
    Celebrate(0);
    Puntos.foodchamberlv = 6;
    for (const auto& row : cases) {
        Puntos.insectchamberlv = row.partsChamber;
        Puntos.resinechamberlv = row.resinChamber;
        for (const auto stock : {fungus, parts, resin, gems}) Puntos.*stock = 0;
        for (int egg = 0; egg < 60; ++egg) {
            Puntos.eaeggs = 0;
            EggHunt::The()->GetEggRew();
            Run(0.1);
            EXPECT_EQ(Puntos.eaeggs, 1);
            EXPECT_EQ(ShowsGoods(), !row.goods.empty()) << row.what;
        }
        for (const auto stock : {fungus, parts, resin, gems}) {
            EXPECT_EQ(Puntos.*stock > 0, std::ranges::count(row.goods, stock) > 0) << row.what;
        }
    }
}

}  // namespace
