#include "events/egg_hunt.h"

#include "events/seasonal_events.h"
#include "garden/flower_bonuses.h"
#include "homemap/move_player.h"
#include "platform/picture/sprite.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/moments.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "units/steering.h"

namespace {

class EggHuntTest : public SignedInTest {
protected:
    /// As if the map had opened at Easter, with this many eggs found today.
    static void Celebrate(int found) {
        Puntos.events.evento = 4;
        Puntos.events.eaeggs = found;
        SeasonalEvents::The()->Started();
        EggHunt::The()->Started();
    }
    static Object& Egg() { return *Stage::FindAlsoInactive("eaegg"); }
    static bool ShowsGoods() { return Stage::FindAlsoInactive("findreward")->Need("plate/goods").Active(); }
};

TEST_F(EggHuntTest, AnEggIsFoundOnceAndTenADay) {
    Celebrate(9);
    Puntos.events.feasts[4].activity = 100;
    Puntos.chambers[Chamber::Food].level = 3;
    const Vec2 before = Egg().Position();
    Services::SetOffline(true);
    EggHunt::The()->GetEggRew();
    Run(5);
    EXPECT_TRUE(Egg().Active());
    EXPECT_EQ(Egg().Position(), before);
    EXPECT_EQ(Puntos.events.eaeggs, 9);
    Services::SetOffline(false);
    Run(5);

    const int fungus = Puntos.stock.fungusammount, gems = Puntos.stock.gems;
    EggHunt::The()->GetEggRew();
    EggHunt::The()->GetEggRew();
    Run(1);
    EXPECT_TRUE(ShowsGoods());
    EXPECT_NE(Puntos.stock.fungusammount > fungus, Puntos.stock.gems > gems) << "one of the two";
    EXPECT_FALSE(Egg().Active());
    EXPECT_EQ(Saved("Event/Easter4/Eggs"), 10);
    EXPECT_EQ(Saved("Event/Easter4/Points"), 120);
    Press("eventbt");
    EXPECT_EQ(Reads("eventpanel/activity/ways/eggs/acorntx"), "10/10");
}

TEST_F(EggHuntTest, AShrubOakPointsAtIt) {
    Object& ant = MovePlayer::The()->owner;
    const auto pointsAt = [&]() -> std::string {
        Run(0.1);
        const Object& arrow = ant.Need("antarrowacorn");
        return arrow.Active() ? arrow.Need<Sprite>("badge/what").Shown().name : "";
    };
    const auto standFarFrom = [&](const Object& find) {
        Steering::The()->PutAt(find.Position() + Vec2{find.Position().x > 30 ? -40.0f : 40.0f, 0});
    };
    Puntos.garden.fbonus1 = std::make_shared<Flower>(Flower{.type = 13, .duration = 3600, .starttime = ServerSecond()});
    FlowerBonuses::The()->Started();
    MovePlayer::The()->Enter(Place::Outside);
    Object& acorn = *Stage::FindAlsoInactive("acorn");
    standFarFrom(acorn);
    EXPECT_EQ(pointsAt(), "icon/acorn");
    acorn.SetActive(false);
    EXPECT_EQ(pointsAt(), "");
    Puntos.map.acorns = 10;  // found before the feast began
    Celebrate(9);
    standFarFrom(Egg());
    EXPECT_EQ(pointsAt(), "icon/painted_eggs");
    EggHunt::The()->GetEggRew();
    Run(1);
    EXPECT_EQ(pointsAt(), "") << "that was the day's last one";
}

TEST_F(EggHuntTest, ItHoldsWhatTheColonyHasAChamberFor) {
    constexpr int* fungus = &Puntos.stock.fungusammount;
    constexpr int* parts = &Puntos.stock.insectammount;
    constexpr int* resin = &Puntos.stock.resineammount;
    constexpr int* gems = &Puntos.stock.gems;
    const struct {
        const char* what;
        int partsChamber, resinChamber;
        std::vector<int*> goods;
    } cases[] = {{"neither chamber", 0, 0, {fungus, gems}},
                 {"insect parts", 6, 0, {parts, gems}},
                 {"both", 6, 6, {parts, resin, gems}},
                 {"resin alone", 0, 6, {}}};
    Celebrate(0);
    Puntos.chambers[Chamber::Food].level = 6;
    for (const auto& row : cases) {
        Puntos.chambers[Chamber::Parts].level = row.partsChamber;
        Puntos.chambers[Chamber::Resin].level = row.resinChamber;
        for (const auto stock : {fungus, parts, resin, gems}) *stock = 0;
        for (int egg = 0; egg < 60; ++egg) {
            Puntos.events.eaeggs = 0;
            EggHunt::The()->GetEggRew();
            Run(0.1);
            EXPECT_EQ(Puntos.events.eaeggs, 1);
            EXPECT_EQ(ShowsGoods(), !row.goods.empty()) << row.what;
        }
        for (const auto stock : {fungus, parts, resin, gems}) {
            EXPECT_EQ(*stock > 0, std::ranges::count(row.goods, stock) > 0) << row.what;
        }
    }
}

}  // namespace
