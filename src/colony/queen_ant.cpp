#include "colony/queen_ant.h"

#include "colony/egg_borner.h"
#include "economy/deeds.h"
#include "economy/gem_shop.h"
#include "homemap/under_way.h"
#include "interface/alerts.h"
#include "interface/breeding_buttons.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/picture/animation.h"
#include "platform/services/device.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "texts/shortages.h"

static const Behaviour known("QueenAnt", Behaviour::Adds<QueenAnt>);

namespace {
constexpr int gemsPerSoldier = 3;
constexpr float bed = 3;  // its radius, up to the outermost leaves

int EggsOnMap() { return Puntos.colony.eggsinmap + Puntos.colony.eggssoldierinmap; }
int EggLimit() { return Puntos.chambers.eggmaxeggs[Puntos.chambers[Chamber::Nursery].level]; }
int WorkerLimit() { return Puntos.chambers.maxantlimit[Puntos.chambers[Chamber::Food].level]; }
/// Soldiers that are still in their eggs don't count as missing.
int MissingSoldiers() {
    return Puntos.shops.rssmaxbonus[Puntos.shops.rssmaxlv] - Puntos.colony.antsoldierpop -
           Puntos.colony.soldiersbreeding;
}
}  // namespace

void QueenAnt::Created() {
    EmptyTheNursery();
    animator = owner.Need<Animator>("ant");
    mouth = owner.Need("queenmouth");
    bubble = owner.Need("chatbubble");
    eggBar = owner.Need<MapBar>("eggbar");
    eggPlace = Stage::Find("queeneggplace");
    eggSpots = Stage::Find("eggPosGroup");
    lastPlace = eggPlace;
}

void QueenAnt::Started() {
    CheckIfCanLayEggsAfterSoldierIsBorn();
    for (int i = 0; i < workersHatched; ++i) Happened(Deed::WorkerHatched);
    for (int i = 0; i < soldiersHatched; ++i) Happened(Deed::SoldierHatched);
    if (workersHatched > 0) Outbox::Write("BlackAnts/Population/Eggs", 0);
    if (soldiersHatched > 0) Outbox::Write("BlackAnts/Population/SoldierEggs", 0);
}

/// All eggs that were there when the player left the map have hatched. `Started` reports this to the quests and others,
/// which aren't ready yet.
void QueenAnt::EmptyTheNursery() {
    workersHatched = std::exchange(Puntos.colony.eggsinmap, 0);
    soldiersHatched = std::exchange(Puntos.colony.eggssoldierinmap, 0);
    Puntos.colony.antworkerpop += workersHatched;
    Puntos.colony.antsoldierpop += soldiersHatched;
    Puntos.colony.soldiersbreeding = 0;
    Puntos.colony.eggposfilled = {};
}

// --- Hunger ---

void QueenAnt::SetHungry(bool hungry) {
    if (std::exchange(readytoreceivefood, hungry) == hungry) return;
    bubble->SetActive(hungry);
    Menus::UpdateResources();  // the status text shows it, too
}

bool QueenAnt::WantsWorkers() const { return Puntos.colony.antworkerpop + Puntos.colony.eggsinmap < WorkerLimit(); }

void QueenAnt::CheckIfCanLayEggs() {
    CheckIfCanLayEggsAfterSoldierIsBorn();
    if (!WantsWorkers()) SuggestLargerChamber();  // if she is merely busy, a larger chamber wouldn't help
}

void QueenAnt::CheckIfCanLayEggsAfterSoldierIsBorn() { SetHungry(WantsWorkers() && !layingeggs); }

/// Only once for each level, and not while the player is in the dungeon.
void QueenAnt::SuggestLargerChamber() {
    constexpr int wellKnown = 7;
    const int level = Puntos.chambers[Chamber::Food].level;
    if (level >= wellKnown || Puntos.dungeon.dungeon || Settings::Whole("antlimithint") == level) return;
    Settings::Set("antlimithint", level);
    Alerts::ShowAlert(Lang::maxantpop);
}

void QueenAnt::BecomeHungryAfterAnEgg() {
    if (EggsOnMap() < EggLimit() && WantsWorkers()) SetHungry(true);
}

// --- Eating and laying ---

Object* QueenAnt::FindFood() const {
    Object* found = nullptr;
    for (Object* fungus : Stage::WithTag("Fungus")) {
        if (!fungus->Parent() && Distance(fungus->Position(), owner.Position()) < bed) found = fungus;
    }
    return found;
}

void QueenAnt::CheckIfFoodNearby() {
    Object* fungus = readytoreceivefood ? FindFood() : nullptr;
    if (fungus) Start(Eat(fungus));
}

Routine QueenAnt::Eat(Ref<Object> fungus) {
    fungus->SetPosition(mouth->Position());
    fungus->SetTag("TerrainToWalk");  // nobody takes it away from her
    animator->SetFlag("attack", true);
    SetHungry(false);
    layingeggs = true;
    for (int chew = 1; chew <= 15; ++chew) {
        co_await Seconds(0.2);
        if (fungus) fungus->SetTurn(static_cast<float>(chew) * 12);
        if (chew % 4 == 1) SoundFxs::From(mouth->Position(), "eat");
    }
    animator->SetFlag("attack", false);
    if (fungus) {
        UnderWay::Over(*fungus);
        fungus->SetTag("Fungus");
        fungus->SetActive(false);
    }
    ++Puntos.colony.eggsinmap;  // it counts already, since the fungus is eaten
    co_await Lay(false);
}

Routine QueenAnt::Lay(bool soldier) {
    layingeggs = true;
    eggBar->Show(Lang::layingeggs);
    // A soldier's egg takes half the time, as long as the breed button takes to fill.
    const float seconds = soldier ? Puntos.colony.queenEggTimer / 2 : Puntos.colony.queenEggTimer;
    co_await eggBar->FillIn(seconds);
    eggBar->Hide();
    layingeggs = false;
    BecomeHungryAfterAnEgg();
    PlaceEgg(soldier);
}

void QueenAnt::PlaceEgg(bool soldier) {
    Object* egg = Pool::TakeByTag(soldier ? "SoldierEgg" : "Egg");
    if (!egg) return;
    auto& borner = *egg->Get<EggBorner>();
    int spot = 0;
    borner.queeneggposoccuped = false;
    if (Puntos.chambers[Chamber::Nursery].level > 0) {
        const int spots =
            std::min<int>(Puntos.chambers[Chamber::Nursery].level, static_cast<int>(eggSpots->Children().size()));
        for (int i = 1; i <= spots && !spot; ++i) {
            if (!Puntos.colony.eggposfilled[i]) spot = i;
        }
        if (spot) {
            lastPlace = eggSpots->Children()[static_cast<size_t>(spot - 1)];
            Puntos.colony.eggposfilled[spot] = 1;
        } else if (!Puntos.colony.eggposfilled[0]) {
            lastPlace = eggPlace;
            Puntos.colony.eggposfilled[0] = 1;
            borner.queeneggposoccuped = true;
        }
    }
    SoundFxs::From(owner.Position(), "lay");
    egg->SetPosition(lastPlace->Position());
    egg->SetActive(true);
    borner.eggposindex = spot;
}

// --- Soldiers ---

bool QueenAnt::CanBreed(bool tell) const {
    const auto refuse = [tell](const std::string& why) {
        if (tell) Alerts::ShowAlert(why);
        return false;
    };
    if (Puntos.chambers[Chamber::Queen].level == 1) return refuse(Lang::cantbreedsoldiers);
    if (Puntos.stock.fungusammount < Puntos.colony.antsoldierbreedcost) return refuse(Lang::notenough);
    if (Puntos.chambers[Chamber::Queen].level < 1) return false;
    if (layingeggs) return refuse(Lang::currentlylaying);
    if (EggsOnMap() >= EggLimit()) return refuse(Lang::maxeggs);
    if (MissingSoldiers() <= 0) return refuse(Lang::maxsoldiers);
    return true;
}

void QueenAnt::BreedSoldiers() {
    if (CanBreed(true)) BreedOneSoldier();
}

void QueenAnt::BreedOneSoldier() {
    const Goods price{&Puntos.stock.fungusammount, Puntos.colony.antsoldierbreedcost};
    if (!Till::Pay({&price, 1})) return;
    ++Puntos.colony.soldiersbreeding;
    ++Puntos.colony.eggssoldierinmap;  // it counts already, since it is paid for
    Outbox::Save(Writer::Supplies);
    SaveData::SaveResForced();
    Menus::UpdateResources();
    SetHungry(false);
    Start(Lay(true));
    Start(FillButton());
}

Routine QueenAnt::FillButton() {
    const float seconds = Puntos.colony.queenEggTimer / 2;
    BreedingButtons::SetPressable(false);
    for (float passed = 0; passed < seconds; passed += Clock::Frame()) {
        BreedingButtons::Fill(passed / seconds);
        co_await NextFrame();
    }
    BreedingButtons::Fill(1);
    BreedingButtons::SetPressable(!autobreeding);
}

void QueenAnt::AutoBreed() {
    if (autobreeding) return StopAutoBreeding();
    if (!CanBreed(true)) return;
    autobreeding = true;
    BreedingButtons::SetPressable(false);
    BreedingButtons::ShowAuto(true);
    breeding = Start(KeepBreeding());
}

void QueenAnt::StopAutoBreeding() {
    autobreeding = false;
    breeding.Stop();
    BreedingButtons::ShowAuto(false);
    BreedingButtons::SetPressable(true);
}

// Begins the next egg one second after the last one was laid. If that isn't possible, it tries again every 4 seconds.
Routine QueenAnt::KeepBreeding() {
    while (Puntos.chambers[Chamber::Queen].level >= 2) {
        if (Puntos.dungeon.dungeon || !CanBreed(false)) {
            co_await RealSeconds(4);
            continue;
        }
        BreedOneSoldier();
        while (layingeggs) co_await NextFrame();
        co_await RealSeconds(1);
    }
}

// --- Soldiers for gems ---

Handler QueenAnt::ClickBornWithGems() {
    if (Puntos.dungeon.dungeon) co_return;
    if (Puntos.chambers[Chamber::Queen].level < 2) co_return Alerts::ShowAlert(Lang::cantbreedsoldiers);
    if (MissingSoldiers() < 1) co_return Alerts::ShowAlert(Lang::maxsoldiers);
    const Press press(buyingwithgems);
    if (!press) co_return;
    // Soldiers may hatch or die while the player thinks it over. They never pay more than the price they were shown.
    const auto amount = [offered = MissingSoldiers()] { return std::min(offered, MissingSoldiers()); };
    const auto count = [amount](Till::Deal& deal) {
        deal.price = {{&Puntos.stock.gems, gemsPerSoldier * amount()}};
        return amount() > 0;
    };
    const GemShop::Offer soldiers{
        .type = GemShop::Soldiers, .price = gemsPerSoldier * amount(), .possible = count, .give = [this, amount] {
            BearSoldiers(amount());
        }};
    const Answer<bool> asked = GemShop::ConfirmationWindow(soldiers);
    const bool sold = co_await asked;
    if (sold) CheckIfCanLayEggsAfterSoldierIsBorn();
}

void QueenAnt::BearSoldiers(int amount) {
    StopAutoBreeding();
    for (; amount > 0 && EggBorner::Born("BlackSoldier", eggPlace->Position()); --amount) {
        ++Puntos.colony.antsoldierpop;
        Happened(Deed::SoldierHatched);
    }
    Outbox::Save(Writer::Supplies | Writer::Jobs);
}
