#include "garden/digging.h"

#include "economy/deeds.h"
#include "economy/gem_shop.h"
#include "economy/rewarded_ads.h"
#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "homemap/free_spot.h"
#include "interface/alerts.h"
#include "interface/today.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "state/chambers.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/map.h"

static const Behaviour known("Digging", Behaviour::Adds<Digging>);

namespace {

bool KeepsAway(const Object& object) {
    const std::string& tag = object.Tag();
    return tag == "Acorn" || tag == "EaEgg" || tag == "Leaves" || tag == "SeedSource" || tag == "WaterSource" ||
           object.NameHas("GPatch") || object.NameHas("anthill") || object.NameHas("Entrance");
}

}  // namespace

// --- What a dig brings up ---

int Digging::Draw(int digmode) {
    constexpr int anyPlant = 20;  // one dig in this many brings up the seed of a defence plant
    const auto finest = static_cast<Rarity>(std::clamp(digmode, 1, 3) - 1);
    const bool plant = Random::Whole(1, anyPlant + 1) == anyPlant;
    std::vector<int> types;
    for (const GardenKind& kind : gardenKinds) {
        if (kind.Defends() == plant && kind.rarity <= finest) types.push_back(kind.type);
    }
    return Random::Of(std::span<const int>(types));
}

Handler Digging::Dug(int digmode) {
    // The ant may dig here again before the answer comes.
    const auto possible = [this, place = owner.Position()](auto&) {
        return owner.Position() == place && Puntos.garden.dailydigs > 0;
    };
    const Answer<bool> dug = Till::Close({.possible = possible, .give = [this, digmode] { BringUp(Draw(digmode)); }});
    co_await dug;
}

void Digging::BringUp(int type) {
    const auto stack = std::ranges::find(Puntos.garden.seedinv, type, [](const auto& each) { return each->type; });
    const bool full = stack != Puntos.garden.seedinv.end() && (*stack)->amount >= mostOfAKind;
    FlowerSeeds::ShowAlert(full ? Lang::invfull : Lang::obtainedseed, FindGardenKind(type)->SeedPicture());
    if (!full) {
        --Puntos.garden.dailydigs;
        Add(type, 1);
        ++Puntos.garden.totaldigs;
        Happened(Deed::SeedDug);
    }
    FlowerSeeds::ShowInv();
    RespawnPatch();
    Outbox::Save(Writer::Garden);
}

bool Digging::HasChamber() {
    if (Puntos.chambers[Chamber::Water].level > 0) return true;
    Alerts::ShowAlert(Fill(Lang::buildwater, {{"$chamber", Lang::waterchamber}}));
    return false;
}

void Digging::MoreDailyBT() {
    if (Till::TurnsAwayGuest()) return;
    if (!Puntos.garden.alreadygotdigwithad) {
        if (RewardedAds* ads = RewardedAds::The()) ads->UserChoseToWatchAd(RewardedAds::Dig);
        return;
    }
    if (!LoadedToday() || !HasChamber()) return;
    const int price = Puntos.garden.diggemprice;
    GemShop::ConfirmationWindow({.type = GemShop::Dig,
                                 .ammount = 1,
                                 .price = price,
                                 .possible = [price](auto&) { return Puntos.garden.diggemprice == price; },
                                 .give =
                                     [] {
                                         Puntos.garden.diggemprice *= 2;
                                         ++Puntos.garden.diggemmed;
                                         ++Puntos.garden.dailydigs;
                                         FlowerSeeds::UpdateGemOpt();
                                         Outbox::Save(Writer::Garden);
                                     }});
}

void Digging::RespawnPatch() {
    owner.SetPosition(FreeSpot{.avoid = {owner.Position()}, .room = 6, .keepsAway = KeepsAway, .self = &owner}.Find());
}

void Digging::Add(int type, int amount) {
    const auto stack = std::ranges::find(Puntos.garden.seedinv, type, [](const auto& each) { return each->type; });
    if (stack != Puntos.garden.seedinv.end()) {
        (*stack)->amount += amount;
    } else {
        Puntos.garden.seedinv.push_back(std::make_shared<Seed>(Seed{type, amount}));
    }
}

void Digging::AddRedSageSeed(int cant, bool winalert, bool save) {
    constexpr int redSage = 5;
    if (winalert) FlowerSeeds::ShowAlert(Lang::obtainedseed, FindGardenKind(redSage)->SeedPicture());
    Add(redSage, cant);
    if (save) Outbox::Save(Writer::Seeds);
}
