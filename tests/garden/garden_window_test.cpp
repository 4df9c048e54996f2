#include "economy/rewarded_ads.h"
#include "garden/aphid_pet.h"
#include "garden/flower_bonuses.h"
#include "garden/inventory.h"
#include "garden/pets.h"
#include "homemap/day_night.h"
#include "homemap/move_player.h"
#include "platform/adverts/adverts.h"
#include "platform/stage/pool.h"
#include "platform/widgets/drag.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/home_map.h"
#include "state/list_of.h"
#include "state/moments.h"
#include "state/quests.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/common.h"
#include "texts/feasts.h"
#include "texts/garden.h"
#include "texts/limits.h"
#include "texts/map.h"
#include "texts/names.h"
#include "texts/quests.h"
#include "texts/shortages.h"
#include "units/body.h"
#include "units/bonuses.h"

namespace {

class GardenWindowTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        Puntos.map.raining = false;
        Puntos.stock.seedtokens = Puntos.stock.flowertokens = 0;
    }

    // --- What the garden holds, before its window opens ---

    static void HaveSeeds(std::initializer_list<Seed> seeds) { Have(Puntos.garden.seedinv, seeds); }
    static void HavePlants(std::initializer_list<Defplant> plants) { Have(Puntos.garden.myplants, plants); }
    static void HavePets(std::initializer_list<Pet> pets) { Have(Puntos.garden.pets, pets); }
    /// By type and amount: the size of the stack for one-use flowers, the hours that they last for others.
    static void HaveFlowers(std::initializer_list<std::pair<int, int>> flowers) {
        for (const auto& [type, amount] : flowers) Puntos.garden.flowerinv.push_back(NewFlower(type, amount));
    }
    static std::shared_ptr<Flower> NewFlower(int type, int amount) {
        const GardenKind& kind = *FindGardenKind(type);
        return std::make_shared<Flower>(Flower{.type = type,
                                               .subtype = kind.subtype,
                                               .oneuse = kind.OneUse(),
                                               .duration = kind.OneUse() ? amount : amount * 3600,
                                               .percent = kind.percent});
    }
    template <class Record>
    static void Have(ListOf<Record>& list, std::initializer_list<Record> records) {
        list.clear();
        for (const Record& record : records) list.push_back(std::make_shared<Record>(record));
    }

    // --- What is done there ---

    static void Open(const char* tab) {
        if (!Sees("seedspanel")) Press("gardenbt");
        Press((std::string("seedspanel/") + tab).c_str());
        Run(0.3);
    }
    static void PressItem(size_t place) { Press(("items/" + std::to_string(place) + "/item").c_str()); }
    static void PressPlant(int place) { Press(("plants/" + std::to_string(place) + "/plant/card").c_str()); }
    static void PressPet(int place) { Press(("pets/" + std::to_string(place) + "/pet").c_str()); }
    static void Confirm() {
        Press("gconfirmpanel/confirm");
        Run(0.5);
    }
    static void Start(size_t place) {
        PressItem(place);
        Press("details/activate");
        Run(0.5);
    }
};

// --- Digs ---

TEST_F(GardenWindowTest, ADigForAnAdvertWaitsUntilThereIsOne) {
    const auto offered = [] { return Interface::Find("digs/more")->Get<Button>()->pressable; };
    Puntos.garden.alreadygotdigwithad = false;
    Adverts::manner = Adverts::Manner::LoadsNone;
    RewardedAds::The()->Started();
    Open("invtab");
    EXPECT_FALSE(offered());
    Adverts::manner = Adverts::Manner::Works;
    EXPECT_TRUE(Until(offered, 6));
}

TEST_F(GardenWindowTest, NoDigIsSoldThatCannotHelp) {
    Puntos.garden.alreadygotdigwithad = true;
    Puntos.stock.gems = 500;
    Open("invtab");
    Puntos.chambers[Chamber::Water].level = 0;
    EXPECT_EQ(Told("digs/more"), Fill(Lang::buildwater, {{"$chamber", Lang::waterchamber}}));
    Puntos.chambers[Chamber::Water].level = 1;
    Puntos.events.lastday = ServerDay() - 1;
    EXPECT_EQ(Told("digs/more"), std::string(Lang::restart2)) << "after midnight, two are free";
    EXPECT_FALSE(Sees("confirmpanel"));
    Puntos.events.lastday = ServerDay();
    Press("digs/more");
    EXPECT_TRUE(Sees("confirmpanel"));
}

// --- Flowers ---

TEST_F(GardenWindowTest, TwoFlowersWorkAtATimeAndNeverTwoOfAKind) {
    enum { Marigold = 1, Tickseed = 8, Rainflower = 15, Sunflower = 17 };
    Puntos.map.raining = true;
    HaveFlowers({{Sunflower, 6}, {Rainflower, 2}, {Tickseed, 1}, {Marigold, 6}});
    Object* worker = Pool::TakeByTag("BlackWorker");
    worker->SetActive(true);
    DayNight::UpdateWorkersSoldiersSpeed();
    const float wet = worker->Get<Body>()->speed;
    Object* soldier = Pool::TakeByTag("BlackSoldier");
    soldier->SetActive(true);
    const float unaided = soldier->Get<Body>()->speed;

    Open("invtab");
    Start(0);
    ASSERT_TRUE(Puntos.garden.fbonus1);
    EXPECT_EQ(Puntos.garden.fbonus1->type, Marigold);
    EXPECT_FLOAT_EQ(soldier->Get<Body>()->speed, unaided * 1.2f) << "without a new order";
    EXPECT_TRUE(Reads("bonus1/time").starts_with("05:59:5")) << Reads("bonus1/time");
    PressItem(0);
    EXPECT_EQ(Told("details/activate"), std::string(Lang::samebonus));
    Start(1);
    EXPECT_EQ(Puntos.garden.fbonus2->type, Rainflower);
    EXPECT_GT(worker->Get<Body>()->speed, wet) << "at once";
    PressItem(1);
    EXPECT_EQ(Told("details/activate"), std::string(Lang::maxbonuses));
    EXPECT_EQ(Saved("Garden/FlowerInv").Text(), "8-3600-10!17-21600-5");

    // It ran out while the game was closed.
    Puntos.garden.fbonus1->starttime -= 21600;
    Stage::OpenScene("Scene01");
    Run(0.5);
    EXPECT_TRUE(Puntos.garden.fbonus1);
    ASSERT_TRUE(Until([] { return !Puntos.garden.fbonus1; }, 2));
    EXPECT_TRUE(Puntos.garden.fbonus2);
    EXPECT_TRUE(Saved("Garden/ActiveBonus").Text().starts_with("0!15-"));
}

TEST_F(GardenWindowTest, OnASlowLineTwoFlowersAreStartedInARow) {
    enum { Marigold = 1, Rainflower = 15 };
    HaveFlowers({{Marigold, 6}, {Rainflower, 2}});
    SlowDown(2);
    Open("invtab");
    for (const size_t place : {0, 1}) {
        PressItem(place);
        Press("details/activate");
    }
    EXPECT_TRUE(Until([] { return Puntos.garden.fbonus1 && Puntos.garden.fbonus2; }, 9));
}

TEST_F(GardenWindowTest, TheEffectsOfAFlowerEndWithIt) {
    enum { Zinnia = 3, Orchid = 18 };
    const CreatureState ordinary;
    HaveFlowers({{Zinnia, 6}, {Orchid, 6}, {Zinnia, 6}});
    Open("invtab");
    Start(0);
    Start(1);
    for (const Species& species : allSpecies) {
        if (species.tamingtimer) {
            EXPECT_EQ(Puntos.creatures.*species.tamingtimer, 1) << species.tag;
        }
    }
    EXPECT_FLOAT_EQ(Puntos.colony.queenEggTimer, 0.1f);
    for (const char* slot : {"bonus1", "bonus2"}) {
        Press(slot);
        Press("details/discard");
        Confirm();
    }
    EXPECT_FALSE(Puntos.garden.fbonus1 || Puntos.garden.fbonus2);
    EXPECT_EQ(Puntos.stock.seedtokens, 0) << "nothing is paid back";
    EXPECT_EQ(Puntos.creatures.centTamingTimer, ordinary.centTamingTimer);
    EXPECT_EQ(Puntos.creatures.spiderTamingTimer, ordinary.spiderTamingTimer);
    EXPECT_FLOAT_EQ(Puntos.colony.queenEggTimer, ColonyState().queenEggTimer);

    // While a creature is being tamed, the flower would help nobody, and stays in the bag.
    Puntos.creatures.tamingspecies = 1;
    PressItem(0);
    EXPECT_EQ(Told("details/activate"), std::string(Lang::slavefull));
    EXPECT_TRUE(!Puntos.garden.fbonus1 && Puntos.garden.flowerinv.size() == 1);
}

TEST_F(GardenWindowTest, WhatIsThrownAwayIsPaidBack) {
    enum { Goldenrod = 10, Fuchsia = 22, Jewelweed = 54 };
    const struct {
        std::vector<Seed> seeds;
        int flower, stack;
        bool tenAtOnce;
        int tokens, flowertokens, left;
    } cases[] = {
        {{{Fuchsia, 25}}, 0, 0, true, 30, 0, 15}, {{{Fuchsia, 7}}, 0, 0, true, 21, 0, 0},
        {{{Fuchsia, 25}}, 0, 0, false, 3, 0, 24}, {{{Jewelweed, 25}}, 0, 0, false, 5, 1, 24},
        {{}, Goldenrod, 3, false, 6, 0, 2},       {{}, Fuchsia, 1, false, 6, 0, 0},
    };
    Open("invtab");
    for (const auto& row : cases) {
        Puntos.stock.seedtokens = Puntos.stock.flowertokens = 0;
        Puntos.garden.seedinv.clear();
        Puntos.garden.flowerinv.clear();
        for (const Seed& seed : row.seeds) Puntos.garden.seedinv.push_back(std::make_shared<Seed>(seed));
        if (row.flower) HaveFlowers({{row.flower, row.stack}});
        Inventory::The()->Show();
        PressItem(0);
        Press("details/discard");
        EXPECT_EQ(Sees("gconfirmpanel/several"), !row.seeds.empty() && row.seeds[0].type != Jewelweed);
        if (row.tenAtOnce) Interface::Find("gconfirmpanel/several/toggle")->Get<Toggle>()->Set(true);
        EXPECT_EQ(Reads("tokens/seedtokens/amount"), "+" + std::to_string(row.tokens));
        Confirm();
        EXPECT_EQ(Puntos.stock.seedtokens, row.tokens);
        EXPECT_EQ(Puntos.stock.flowertokens, row.flowertokens);
        const int seeds = Puntos.garden.seedinv.empty() ? 0 : Puntos.garden.seedinv[0]->amount;
        EXPECT_EQ(Puntos.garden.flowerinv.empty() ? seeds : Puntos.garden.flowerinv[0]->duration, row.left);
    }
}

TEST_F(GardenWindowTest, TheOneThatWasMeantIsThrownAway) {
    HaveSeeds({{1, 1}, {2, 1}, {5, 3}});
    Open("invtab");
    PressItem(1);
    Press("details/discard");
    Services::SetOffline(true);
    Press("gconfirmpanel/confirm");
    Run(4);
    EXPECT_TRUE(Sees("gconfirmpanel"));
    Services::SetOffline(false);
    Run(10);
    EXPECT_EQ(Puntos.garden.seedinv.size(), 3u);
    Puntos.garden.seedinv.erase(Puntos.garden.seedinv.begin());  // planted meanwhile: the list shifts
    Confirm();
    ASSERT_EQ(Puntos.garden.seedinv.size(), 1u);
    EXPECT_EQ(Puntos.garden.seedinv[0]->type, 5);

    PressItem(0);
    Press("details/discard");
    Puntos.garden.seedinv.clear();
    Confirm();
    EXPECT_FALSE(Sees("gconfirmpanel")) << "nothing is left to ask about";
    EXPECT_EQ(Puntos.stock.seedtokens, 1);
}

// --- Plants ---

TEST_F(GardenWindowTest, APlantTakesThePlaceOfAnother) {
    Puntos.stock.seedtokens = 300;
    Puntos.stock.flowertokens = 4;
    HavePlants({{.type = 1, .level = 2, .dmg = 3, .atkrate = 3, .range = 3, .hp = 3, .pos = 2},
                {.type = 3, .level = 1, .dmg = 1, .atkrate = 15, .range = 7, .hp = 4}});
    const auto sorrel = Puntos.garden.myplants[0], firecracker = Puntos.garden.myplants[1];
    Open("deftab");
    for (int i = 0; i < 2; ++i) {
        PressPlant(firecracker->level == 1 ? 1 : Puntos.garden.myplants[0] == firecracker ? 0 : 1);
        Press("details/levelup");
        Confirm();
    }
    EXPECT_EQ(firecracker->level, 3);
    EXPECT_EQ(Puntos.stock.seedtokens + Puntos.stock.flowertokens, 0);
    PressPlant(0);
    EXPECT_EQ(Told("details/levelup"), std::string(Lang::notokens));

    const auto drag = [](int plant, const char* to) {
        Object& card = *Interface::Find("plants/" + std::to_string(plant) + "/plant");
        const Vec2 way = Interface::Find(to)->Get<Widget>()->Place().middle - card.Get<Widget>()->Place().middle;
        if (!card.Get<Drag>()->Possible()) return false;
        card.Get<Drag>()->Move(way);
        card.Get<Drag>()->Drop();
        Run(0.1);
        return true;
    };
    EXPECT_TRUE(drag(0, "seedspanel/close"));
    EXPECT_EQ(firecracker->pos, 0) << "dropped beside the places";
    EXPECT_TRUE(drag(0, "flower2"));
    EXPECT_EQ(firecracker->pos, 2);
    EXPECT_EQ(sorrel->pos, 0);
    EXPECT_EQ(Reads("flower2/hidable/num"), "Lv.3");
    EXPECT_EQ(firecracker->dmg * 1000 + firecracker->atkrate * 100 + firecracker->range * 10 + firecracker->hp, 2574);

    EXPECT_FALSE(drag(0, "flower3"));
    PressPlant(0);
    EXPECT_EQ(Told("details/discard"), std::string(Lang::cantdiscard));
    Press("defpanel/clear");
    PressPlant(0);
    Press("details/discard");
    Confirm();
    EXPECT_EQ(Puntos.stock.seedtokens, 150);
    EXPECT_EQ(Puntos.stock.flowertokens, 3);
    EXPECT_EQ(Saved("Garden/DefPlantInv").Text(), "1-2-3-3-3-3-0");
}

TEST_F(GardenWindowTest, OfTwoPlantsInOnePlaceTheLastStays) {
    HavePlants({{.type = 1, .level = 9, .pos = 3}, {.type = 2, .level = 40, .pos = 3}});
    Puntos.stock.seedtokens = 150;
    Puntos.stock.flowertokens = 2;
    Open("deftab");
    EXPECT_EQ(Reads("flower3/hidable/num"), "Lv.9");
    EXPECT_EQ(Puntos.garden.myplants[0]->pos, 0);
    PressPlant(0);
    EXPECT_EQ(Told("details/levelup"), std::string(Lang::alreadymax));
}

// --- Pets ---

TEST_F(GardenWindowTest, ACalledPetFollowsTheAntAndHelps) {
    HavePets({{.level = 1, .color = "202020", .stat1 = 1, .stat2 = 2},
              {.level = 7, .color = "FFBF00", .stat1 = 3, .stat2 = 10, .name = "Bob"}});
    Open("pettab");
    PressPet(0);
    EXPECT_EQ(Told("details/call"), std::string(Lang::summonedaphid));
    EXPECT_FLOAT_EQ(FireAntSpeed(3), 2.79f);
    EXPECT_EQ(FindGardenKind(53)->PlantingPrice(static_cast<int>(PetLevelWith(PetStat::CheapSeeds))).amount, 465);
    EXPECT_EQ(Reads("aphidpet/label/name"), "< Bob >");
    Press("seedspanel/close");

    Object& ant = MovePlayer::The()->owner;
    const auto away = [&] { return Distance(ant.Position(), Stage::Find("aphidpet")->Position()); };
    ant.SetPosition(ant.Position() + Vec2{30, 0});
    Run(0.1);
    EXPECT_LE(away(), 6);
    Run(2);
    EXPECT_LE(away(), 1.8f);

    Stage::OpenScene("Scene01");
    Run(0.2);
    ASSERT_TRUE(Until([] { return !Sees("loadingpanel"); }));
    EXPECT_TRUE(Sees("aphidpet"));
    Open("pettab");
    Press("called/unsummon");
    EXPECT_FALSE(Sees("aphidpet"));
    EXPECT_FLOAT_EQ(FireAntSpeed(3), 3);
    EXPECT_TRUE(Saved("Garden/Pets").Text().find("-FFBF00-0-Bob") != std::string::npos);
}

TEST_F(GardenWindowTest, TwentyFlowersRaiseAPet) {
    HavePets({{.color = "0000FF", .stat1 = 1, .stat2 = 2}, {.level = 40, .color = "FFFFFF", .stat1 = 1, .stat2 = 2}});
    HaveFlowers({{5, 21}});
    Open("pettab");
    PressPet(0);
    EXPECT_EQ(Told("details/feed"), std::string(Lang::alreadymax));
    EXPECT_EQ(Puntos.garden.flowerinv[0]->duration, 21);
    PressPet(1);
    for (int i = 0; i < 20; ++i) Press("details/feed");
    EXPECT_EQ(Puntos.garden.pets[1]->level, 2);
    EXPECT_EQ(Puntos.garden.pets[1]->xp, 0);
    EXPECT_EQ(Puntos.quests.misiones[114]->amm, 1);
    PressPet(1);
    Press("details/feed");
    EXPECT_TRUE(Puntos.garden.flowerinv.empty());
    EXPECT_FALSE(Interface::Find("petpanel/details/feed")->Get<Button>()->pressable);
}

TEST_F(GardenWindowTest, APetIsChangedForGems) {
    HavePets({{.color = "0000FF", .stat1 = 3, .stat2 = 7}});
    Puntos.stock.gems = 650;
    const auto pet = Puntos.garden.pets[0];
    Open("pettab");
    for (const char* button : {"details/stats", "details/colour"}) {
        PressPet(0);
        Press(button);
        Press("confirmpanel/confirm");
        Run(1);
    }
    EXPECT_EQ(Puntos.stock.gems, 200);
    EXPECT_NE(pet->color, "0000FF");
    for (const int stat : {pet->stat1, pet->stat2}) EXPECT_TRUE(stat != 3 && stat != 7) << stat;
    EXPECT_NE(pet->stat1, pet->stat2);

    PressPet(0);
    Press("petpanel/details/name");
    const auto check = [](const char* name) {
        TypeInto("namepanel/entry/entrada", name);
        Press("namepanel/entry/checkbt");
        Run(0.2);
        return Reads("namepanel/entry/nickinfo");
    };
    EXPECT_EQ(check("Уж"), std::string(Lang::nick3letters));
    EXPECT_EQ(check("a!b!c"), std::string(Lang::nickinvalid)) << "this character separates pets in the saved record";
    EXPECT_EQ(check("Жук"), std::string(Lang::nickvalid));
    EXPECT_EQ(check("Marielle"), std::string(Lang::nickvalid));
    Services::SetOffline(true);
    Press("namepanel/entry/confirmnickbt");
    Run(4);
    Services::SetOffline(false);
    Run(10);
    EXPECT_EQ(pet->name, "");
    Press("namepanel/entry/confirmnickbt");
    Run(1);
    EXPECT_EQ(pet->name, "Marielle");
    EXPECT_EQ(Puntos.stock.gems, 0);
    EXPECT_FALSE(Sees("namepanel"));
    PressPet(0);
    EXPECT_EQ(Told("details/stats"), std::string(Lang::notenoughgems));
    Press("seedspanel/close");
    Press("gardenbt");
    EXPECT_TRUE(Sees("invpanel")) << "it always opens with the bag";
}

TEST_F(GardenWindowTest, SoldiersGetWhatAPetGivesAtOnce) {
    constexpr int soldierSpeed = 5;
    Object& soldier = *Pool::TakeByTag("BlackSoldier");
    soldier.SetActive(true);
    const Body& body = *soldier.Get<Body>();
    const float ordinary = body.speed;
    HavePets({{.level = 19, .xp = 19, .color = "0000FF", .stat1 = soldierSpeed, .stat2 = 7}});
    HaveFlowers({{5, 1}});
    Puntos.stock.gems = 350;
    Open("pettab");
    PressPet(0);
    Press("details/call");
    EXPECT_FLOAT_EQ(body.speed, ordinary * 1.19f);
    Press("called/pet");
    Press("details/feed");
    EXPECT_FLOAT_EQ(body.speed, ordinary * 1.2f) << "it has grown";
    Press("called/pet");
    Press("details/stats");
    Press("confirmpanel/confirm");
    Run(1);
    EXPECT_FLOAT_EQ(body.speed, ordinary);
}

TEST_F(GardenWindowTest, APetThatWasCalledMeanwhileIsKept) {
    HavePets({{.level = 3, .color = "0000FF", .stat1 = 3, .stat2 = 7},
              {.level = 2, .color = "0000FF", .stat1 = 3, .stat2 = 7}});
    Open("pettab");
    PressPet(0);
    Press("petpanel/details/discard");
    Puntos.garden.pets[0]->isactive = true;
    Confirm();
    EXPECT_EQ(Puntos.garden.pets.size(), 2u);
    PressPet(1);
    Press("petpanel/details/discard");
    Confirm();
    EXPECT_EQ(Puntos.garden.pets.size(), 1u);
    EXPECT_EQ(Puntos.stock.seedtokens, 20);
}

// --- Ground and shop ---

TEST_F(GardenWindowTest, GroundIsSoldInItsTab) {
    Puntos.stock.gems = 399;
    Open("gardentab");
    EXPECT_EQ(Told("beds/2/pay"), std::string(Lang::notenoughgems));
    EXPECT_FALSE(Sees("gconfirmpanel"));
    Puntos.stock.gems = 400;
    Press("beds/2/pay");
    Confirm();
    EXPECT_TRUE(Puntos.garden.gardenpatch[2]->unlocked);
    EXPECT_EQ(Puntos.stock.gems, 0);
    EXPECT_FALSE(Sees("gconfirmpanel") || Sees("beds/2/pay"));
}

TEST_F(GardenWindowTest, TheShopSellsSoMuchADay) {
    Puntos.stock.seedtokens = 45;
    Puntos.stock.gems = 500;
    Puntos.chambers[Chamber::Water].level = 9;
    Open("defshoptab");
    EXPECT_EQ(Told("offers/0/buy"), Fill(Lang::q105, {{"$chamber", Lang::waterchamber}, {"$num", 10}}));
    Puntos.chambers[Chamber::Water].level = 10;
    for (int i = 0; i < 2; ++i) {
        Press("offers/0/buy");
        Confirm();
    }
    EXPECT_EQ(Puntos.garden.seedinv.at(0)->amount, 2);
    EXPECT_EQ(Reads("offers/0/today"), "2/2");
    EXPECT_EQ(Told("offers/0/buy"), std::string(Lang::limitreached));
    EXPECT_EQ(Told("offers/1/buy"), std::string(Lang::notokens));
    Press("offers/2/buy");
    Press("confirmpanel/confirm");
    Run(1);
    EXPECT_EQ(Puntos.stock.gems, 250);
    EXPECT_EQ(Puntos.stock.seedtokens, 65);
    EXPECT_EQ(Puntos.stock.flowertokens, 1);
    EXPECT_EQ(Told("offers/2/buy"), std::string(Lang::limitreached));

    // A full stack of sage seeds takes no more.
    Puntos.garden.shoplimitredsage = 0;
    Puntos.garden.seedinv[0]->amount = 99;
    Press("offers/0/buy");
    EXPECT_EQ(Told("gconfirmpanel/confirm"), std::string(Lang::invfull));
    EXPECT_EQ(Puntos.stock.seedtokens, 65);
    EXPECT_TRUE(Sees("gconfirmpanel"));
    Press("gconfirmpanel/cancel");
    Press("offers/1/buy");
    Confirm();
    EXPECT_GT(Puntos.garden.seedinv.back()->type, 50);
    EXPECT_EQ(Saved("Garden/DailyFCseed"), 1);
}

}  // namespace
