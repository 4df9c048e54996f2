#include "state/skins.h"

#include "colony/egg_borner.h"
#include "economy/ant_figure.h"
#include "economy/gem_shop.h"
#include "economy/skin_manager.h"
#include "homemap/colony_restore.h"
#include "homemap/move_player.h"
#include "homemap/player_disguise.h"
#include "interface/timers.h"
#include "platform/picture/sprite.h"
#include "platform/widgets/list.h"
#include "state/events.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class SkinsTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.stock.gems = 1000;
    }
    static void OpenWardrobe() {
        if (!Sees("gempanel")) Press("gembt");
        Press("goods/skins");
    }
    static Button& Find(const std::string& path) { return *Interface::Find(path)->Get<Button>(); }
    /// The card of a costume, or null while it isn't listed.
    static Button* Card(int costume) {
        for (Object* entry : Interface::Find("skinpanel/costumes")->Get<List>()->Entries()) {
            if (entry->Need<AntFigure>("ant").outfit.costume == costume) return entry->Get<Button>();
        }
        return nullptr;
    }
    /// What an ant has on: "" is nothing, "coat3_ant" a colour, else the picture of a costume.
    static std::string On(const Object& ant) {
        const Object& skin = ant.Need("ant/skin");
        return skin.Active() ? skin.Get<Sprite>()->Shown().name : ant.Need<Sprite>("ant").Skin();
    }
    static Object& Hatched(const char* tag) { return *EggBorner::Born(tag, {6, -114}); }
};

TEST_F(SkinsTest, AColourAndACostumeTakeTurns) {
    Object &worker = Hatched("BlackWorker"), &soldier = Hatched("BlackSoldier");
    soldier.SetTag("DefSoldier");
    SkinManager::Wear({.colour = 3}, true);
    EXPECT_EQ(On(worker), "coat3_ant");
    EXPECT_EQ(On(MovePlayer::The()->owner), "coat3_player");
    Run(1);
    EXPECT_EQ(Saved("Premium/Skin/Sel"), 3);

    SkinManager::Wear({.costume = 26}, true);
    EXPECT_EQ(On(worker), "costume/26/worker");
    EXPECT_EQ(On(soldier), "costume/26/soldier");
    EXPECT_EQ(On(*Stage::Find("queen")), "costume/26/queen");
    EXPECT_EQ(On(Hatched("BlackWorker")), "costume/26/worker");
    EXPECT_EQ(worker.Need<Sprite>("ant").Skin(), "") << "the ants under a costume keep their natural colour";
    Run(1);
    EXPECT_EQ(Saved("Premium/Skin/Sel"), 0);
    EXPECT_EQ(Saved("Premium/Skin2New/-1"), 26);

    SkinManager::Wear({});
    EXPECT_EQ(On(worker) + On(soldier), "");
    Run(1);
    EXPECT_EQ(Saved("Premium/Skin2New/-1"), -1);
    EXPECT_EQ(Saved("Premium/Skin2New/26"), 1);
}

TEST_F(SkinsTest, ACostumeAloneKeepsNothingAboutColours) {
    SkinManager::Wear({.costume = 1}, true);
    Run(1);
    EXPECT_FALSE(Saved("Premium/Skin").Exists()) << "half a record could not be loaded again";
}

TEST_F(SkinsTest, TheDisguiseLiesOverTheCostume) {
    SkinManager::Wear({.costume = 26}, true);
    const Object& player = MovePlayer::The()->owner;
    Timers::The()->StartBeeTimer();
    Run(1);
    EXPECT_EQ(On(player), "");
    PlayerDisguise::The()->EndBeeMode();
    EXPECT_EQ(On(player), "costume/26/worker");
}

TEST_F(SkinsTest, WhatWasPressedIsWhatIsBought) {
    OpenWardrobe();
    Card(26)->Press();
    Press("skinpanel/confirm");
    Find("confirmpanel/confirm").Press();
    Find("confirmpanel/confirm").Press();  // in a hurry
    Card(0)->Press();
    ASSERT_TRUE(Until([] { return !Sees("confirmpanel"); }, 5));
    EXPECT_EQ(Puntos.stock.gems, 750);
    EXPECT_EQ(Puntos.skins.skin2selected, 26);
    EXPECT_EQ(Puntos.skins.skins2unlocked[0], 0);
    EXPECT_TRUE(Sees("skinpanel")) << "the other one is still being tried on";
}

TEST_F(SkinsTest, TheListShowsWhatCanBeHad) {
    Puntos.skins.skins2unlocked[17] = 1;
    OpenWardrobe();
    EXPECT_TRUE(Card(17)) << "limited, but owned";
    EXPECT_FALSE(Card(18) || Card(113) || Card(123));
    ASSERT_TRUE(Card(19));
    EXPECT_FALSE(Card(19)->pressable) << "it has to be won";
    Press("skinpanel/close");

    Puntos.events.evento = 5;
    Press("goods/skins");
    for (const int costume : {123, 124, 125}) {
        EXPECT_EQ(Card(costume)->owner.Name(), std::to_string(costume - 123 + 11));
    }
    Card(124)->Press();
    EXPECT_EQ(Reads("skinpanel/confirm/price/gems"), "500");
    Card(124)->Press();
    EXPECT_FALSE(Sees("skinpanel/confirm/price")) << "pressed again, it is put back";
}

TEST_F(SkinsTest, OfAColourAndACostumeTheColourIsWorn) {
    Puntos.skins.skinsunlocked[2] = 1;
    Puntos.skins.skinselected = 2;
    Puntos.skins.skin2selected = 5;
    SkinManager::ComeHome();
    EXPECT_EQ(Puntos.skins.skin2selected, -1);
    Run(1);
    EXPECT_EQ(Saved("Premium/Skin2New/-1"), -1);
}

}  // namespace
