#include "interface/chamber_groups.h"
#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "platform/picture/sprite.h"
#include "platform/stage/pool.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "tests/colony/home_map_fixture.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/limits.h"

namespace {

constexpr int leaves = 1, fungus = 2, honeydew = 7, resin = 8;

class StorageTest : public HomeMapTest {
protected:
    /// Drops a piece at this offset from the middle of a chamber's room.
    static Object& Drop(std::string_view tag, int chamber, Vec2 aside = {}) {
        Object& piece = *Pool::TakeByTag(tag);
        StorageChamber& room = *StorageChamber::Of(chamber);
        piece.SetPosition(room.owner.Position() + aside);
        piece.SetActive(true);
        room.CheckDropped(piece);
        return piece;
    }
};

class TreasureTest : public SignedInTest {};

TEST_F(StorageTest, ALeafBecomesFungusIfThereIsRoom) {
    Open({{fungus, 1}, {leaves, 1}});
    Puntos.stock.fungusammount = 49;
    Drop("LeafPiece", fungus);
    Run(3.9);
    EXPECT_EQ(Puntos.stock.fungusammount, 49);
    Run(0.2);
    EXPECT_EQ(Puntos.stock.fungusammount, 50);
    const Object& second = Drop("LeafPiece", fungus);
    Run(5.2);
    EXPECT_EQ(Puntos.stock.fungusammount, 50);
    EXPECT_FALSE(second.Active());
    EXPECT_EQ(Puntos.stock.leafammount, 0);
}

TEST_F(StorageTest, WhatTheFungusChamberCannotTakeIsOfferedToTheLeaves) {
    Open({{fungus, 1}, {leaves, 1}});
    // The rooms lie 18 apart: too far to reach both.
    StorageChamber::Of(leaves)->owner.SetPosition(StorageChamber::Of(fungus)->owner.Position());
    Drop("LeafPiece", fungus);
    Drop("LeafPiece", fungus);
    Drop("StrawbPiece", fungus);  // which rots there
    Run(4.2);
    EXPECT_EQ(Puntos.stock.fungusammount, 1);
    EXPECT_EQ(Puntos.stock.leafammount, 1);

    const float edge = std::sqrt(20.0f);
    Drop("LeafPiece", fungus, {0, edge + 0.01f});
    Run(4.2);
    EXPECT_EQ(Puntos.stock.fungusammount, 1);
    Drop("LeafPiece", fungus, {0, edge - 0.01f});
    Run(4.2);
    EXPECT_EQ(Puntos.stock.fungusammount, 2);
}

TEST_F(StorageTest, ALeafTakesTheSameTimeOnASlowMachine) {
    Open({{fungus, 1}});
    Drop("LeafPiece", fungus);
    for (int frame = 0; frame < 41; ++frame) Stage::RunFrame(0.1);
    EXPECT_EQ(Puntos.stock.fungusammount, 1);
}

TEST_F(StorageTest, FindsFromTheHiveCountAtOnce) {
    Open({{honeydew, 2}, {resin, 1}});
    const auto bring = [](const char* name, int chamber) {
        Object& find = Stage::Add(name);
        find.SetPosition(StorageChamber::Of(chamber)->owner.Position());
        StorageChamber::Of(chamber)->CheckDropped(find);
        return Ref<Object>(find);
    };
    Puntos.stock.resineammount = 1000;
    bring("ResiItem", resin);
    EXPECT_EQ(Puntos.stock.resineammount, 3000);
    Run(7);
    const Ref<Object> left = bring("ResiItem", resin);  // nothing of it fits
    Run(7);
    EXPECT_TRUE(left->Active());
    EXPECT_EQ(Interface::Find("toast/text")->Get<Label>()->Text(), std::string(Lang::maxreached));
    EXPECT_EQ(Puntos.shops.beetries, 1);
    Puntos.shops.beetries = 4;
    bring("DewItem", honeydew);
    EXPECT_EQ(Puntos.stock.honeyammount, 75);
    Run(7);
    EXPECT_TRUE(bring("DewItem", honeydew)->Active()) << "five a day are rewarded";
    EXPECT_EQ(Puntos.stock.honeyammount, 75);
    EXPECT_EQ(Interface::Find("toast/text")->Get<Label>()->Text(), std::string(Lang::maxrewards));
}

TEST_F(TreasureTest, ThatHardlyFitsIsOnlyStoredIfThePlayerWantsThat) {
    Puntos.chambers[resin].level = 1;
    Stage::OpenScene("Scene01");
    Run(0.1);
    ASSERT_TRUE(Until([] { return !Sees("loadingpanel"); }));
    StorageChamber& room = *StorageChamber::Of(resin);
    Puntos.stock.resineammount += Stocks::Room(&Puntos.stock.resineammount) - 10;
    const int before = Puntos.stock.resineammount;
    Puntos.shops.beetries = 0;
    Object& treasure = Stage::Add("ResiItem");
    treasure.SetTag("Pickable");
    treasure.SetPosition(room.owner.Position());
    for (const char* answer : {"claimquestion/cancel", "claimquestion/confirm"}) {
        EXPECT_EQ(Puntos.stock.resineammount, before);
        EXPECT_EQ(Puntos.shops.beetries, 0);
        room.CheckDropped(treasure);
        room.CheckDropped(treasure);
        ASSERT_TRUE(Until([] { return Sees("claimquestion"); }));
        Press(answer);
        Run(1);
    }
    EXPECT_EQ(Puntos.stock.resineammount, before + 10);
    EXPECT_EQ(Puntos.shops.beetries, 1);
}

TEST_F(StorageTest, HeapsShowHowFullAChamberIs) {
    struct Case {
        int stock, picture;
    };
    constexpr Case cases[] = {{51, 5}, {38, 5}, {37, 4}, {25, 3}, {10, 2}, {2, 1}, {1, 1}};
    Open({{fungus, 1}});
    Object& heap = *Stage::FindAlsoInactive("foodgroup");
    for (const Case& row : cases) {
        Puntos.stock.fungusammount = row.stock;
        Menus::UpdateResources();
        Run(0.01);
        EXPECT_EQ(heap.Get<Sprite>()->Shown().name, "heap/fungus" + std::to_string(row.picture)) << row.stock;
    }
    EXPECT_TRUE(ChamberGroups::TakeOut("FoodGroup"));
    Run(0.01);
    EXPECT_FALSE(heap.Active());
    EXPECT_FALSE(ChamberGroups::TakeOut("FoodGroup"));
    EXPECT_EQ(Puntos.stock.fungusammount, 0);
}

}  // namespace
