#include "garden/harvest.h"

#include "economy/deeds.h"
#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/picture/particles.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/home_map.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "units/bonuses.h"

static const Behaviour known("Harvest", Behaviour::Adds<Harvest>);

namespace {

constexpr int ripe = 5, hour = 3600;

bool HasRoomFor(const GardenKind& kind) {
    const bool room = kind.Defends() ? Puntos.garden.myplants.size() < Harvest::mostPlants
                                     : Puntos.garden.flowerinv.size() < Harvest::mostFlowers;
    if (!room) Alerts::ShowAlert(Lang::invfull);
    return room;
}

bool PetIsBorn() {
    constexpr int chances = 36;
    const int lucky = HasFlower(FlowerBonus::LuckWithPets) ? 2 : 1;
    return Random::Whole(0, chances) < lucky && Puntos.garden.pets.size() < Harvest::mostPets;
}

}  // namespace

void Harvest::Created() {
    owner.Need<Button>("ok").pressed = [this] { owner.Need<GameWindow>("").Toggle(); };
}

Handler Harvest::Reap(std::shared_ptr<GardenPatch> plot) {
    const GardenKind* kind = FindGardenKind(plot->seedtype);
    if (plot->status != ripe || !kind || !HasRoomFor(*kind)) co_return;
    const auto possible = [plot, kind](auto&) { return plot->status == ripe && HasRoomFor(*kind); };
    const Answer<bool> reaped = Till::Close({.possible = possible, .give = [plot, kind] { Pick(*plot, *kind); }});
    co_await reaped;
}

void Harvest::Pick(GardenPatch& plot, const GardenKind& kind) {
    plot.status = 0;
    FlowerSeeds::ShowAlert(Lang::obtainedflower, kind.Icon());
    SoundFxs::Notice();
    Particles::Burst("scraps", plot.obj->Position());
    kind.Defends() ? GetNewDefPlant(kind.type - GardenKind::firstPlant + 1) : AddFlower(kind.type);
    if (PetIsBorn()) {
        Puntos.garden.pets.push_back(std::make_shared<Pet>(NewPet()));
        The()->Introduce(*Puntos.garden.pets.back());
    }
    ++Puntos.garden.totalharvested;
    Happened(Deed::PlotHarvested);
    FlowerSeeds::UpdateGarden();
    FlowerSeeds::ShowInv();
    FlowerSeeds::ShowDefPlantsInv();
    FlowerSeeds::ShowAphidInv();
    Outbox::Save(Writer::Garden);
}

// --- Flowers, plants and pets ---

void Harvest::AddFlower(int type) {
    const GardenKind& kind = *FindGardenKind(type);
    const auto stack = std::ranges::find(Puntos.garden.flowerinv, type, [](const auto& each) { return each->type; });
    if (kind.OneUse() && stack != Puntos.garden.flowerinv.end()) {
        ++(*stack)->duration;
        return;
    }
    const int lasts = kind.OneUse()                               ? 1
                      : kind.lasts == GardenKind::OneToThreeHours ? Random::Whole(1, 4) * hour
                                                                  : 6 * hour;
    Puntos.garden.flowerinv.push_back(std::make_shared<Flower>(Flower{
        .type = type, .subtype = kind.subtype, .oneuse = kind.OneUse(), .duration = lasts, .percent = kind.percent}));
}

void Harvest::GetNewDefPlant(int type) {
    const auto drawn = [] { return Random::Whole(1, 16); };
    Puntos.garden.myplants.push_back(std::make_shared<Defplant>(
        Defplant{.type = type, .dmg = drawn(), .atkrate = drawn(), .range = drawn(), .hp = drawn()}));
}

Pet Harvest::NewPet() {
    const std::string_view colour = Random::Of(std::span<const std::string_view>(petColours));
    const int first = Random::Whole(0, petStats), apart = Random::Whole(1, petStats);
    return {.color = std::string(colour), .stat1 = first + 1, .stat2 = (first + apart) % petStats + 1};
}

/// Waits until no other window is open: the server may have taken a while, and the player may be typing by now.
Handler Harvest::Introduce(Pet pet) {
    auto& window = owner.Need<GameWindow>("");
    while (Puntos.map.menuopen && !window.IsOpen()) {
        const Handler waited = AfterRealSeconds(0.1f);
        co_await waited;
    }
    owner.Need<Image>("pet").tint = TintOf(pet);
    window.Open();
}
