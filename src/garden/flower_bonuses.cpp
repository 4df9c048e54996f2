#include "garden/flower_bonuses.h"

#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "garden/inventory.h"
#include "homemap/day_night.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/account.h"
#include "state/colony.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/moments.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("FlowerBonuses", Behaviour::Adds<FlowerBonuses>);

namespace {

constexpr int slots[] = {1, 2};

void TameAtOnce(bool on) {
    const CreatureState ordinary;
    for (const Species& species : allSpecies) {
        if (const auto timer = species.tamingtimer) Puntos.creatures.*timer = on ? 1 : ordinary.*timer;
    }
}

void BreedAtOnce(bool on) { Puntos.colony.queenEggTimer = on ? 0.1f : ColonyState().queenEggTimer; }

/// To be called after the flower was put into its slot, or taken out.
void TurnEffect(const Flower& flower, bool on) {
    switch (FindGardenKind(flower.type)->effect) {
        case GardenKind::QuickTaming:
            return TameAtOnce(on);
        case GardenKind::QuickBreeding:
            return BreedAtOnce(on);
        case GardenKind::AntSpeed:
            return DayNight::UpdateWorkersSoldiersSpeed();
        case GardenKind::None:
            break;
    }
}

/// A taming that is already running isn't sped up.
bool TamesTooLate(const Flower& flower) {
    return FindGardenKind(flower.type)->effect == GardenKind::QuickTaming && Puntos.creatures.tamingspecies;
}

/// Seconds that it still works, by the server's clock, which also goes on while the game is closed or stands still. If
/// it ended meanwhile, it works for one more second.
double Rest(Flower& flower) {
    return std::clamp<double>(static_cast<double>(flower.duration - SecondsSince(flower.starttime)), 1,
                              flower.duration);
}

/// Whether the flower may be started. If a rule forbids it, the player is told which.
bool Possible(const std::shared_ptr<Flower>& flower) {
    if (std::ranges::count(Puntos.garden.flowerinv, flower) == 0) return false;
    const auto same = [&](int slot) {
        const auto& working = FlowerBonuses::In(slot);
        return working && working->subtype == flower->subtype;
    };
    const Text reason = Puntos.garden.fbonus1 && Puntos.garden.fbonus2 ? Lang::maxbonuses
                        : std::ranges::any_of(slots, same)             ? Lang::samebonus
                        : flower->oneuse                               ? Lang::cantactivate
                        : TamesTooLate(*flower)                        ? Lang::slavefull
                                                                       : Text();
    if (reason) Alerts::ShowAlert(reason);
    return !reason;
}

}  // namespace

std::shared_ptr<Flower>& FlowerBonuses::In(int slot) {
    return slot == 1 ? Puntos.garden.fbonus1 : Puntos.garden.fbonus2;
}

double FlowerBonuses::Left(int slot) {
    return The() && In(slot) ? std::max(The()->btimer.at(static_cast<size_t>(slot - 1)), 0.0) : 0;
}

void FlowerBonuses::Started() {
    for (const int slot : slots) {
        const std::shared_ptr<Flower> flower = In(slot);
        if (!flower || flower->starttime == 0) continue;
        TurnEffect(*flower, true);
        btimer.at(static_cast<size_t>(slot - 1)) = Rest(*flower);
    }
}

/// While the map loads, the workers' harvest of the absence still counts on the flowers that ended in it.
void FlowerBonuses::Frame() {
    if (!Puntos.account.guest && !SaveData::AtHome()) return;
    for (const int slot : slots) {
        const auto& flower = In(slot);
        if (!flower) continue;
        double& left = btimer.at(static_cast<size_t>(slot - 1));
        left -= Clock::Frame();
        if (flower->starttime) left = std::min(left, Rest(*flower));
        if (left <= 0) DisableFlowerBonus(slot);
    }
}

Handler FlowerBonuses::Activate(std::shared_ptr<Flower> flower) {
    SoundFxs::MenuClick();
    if (!The() || !Possible(flower)) co_return;
    const Answer<bool> begun = Till::Close(
        {.possible = [flower](auto&) { return Possible(flower); }, .give = [flower] { The()->Begin(flower); }});
    co_await begun;
}

void FlowerBonuses::Begin(const std::shared_ptr<Flower>& flower) {
    const int slot = Puntos.garden.fbonus1 ? 2 : 1;
    const auto working = In(slot) = std::make_shared<Flower>(*flower);
    working->starttime = ServerSecond();
    btimer.at(static_cast<size_t>(slot - 1)) = working->duration;
    std::erase(Puntos.garden.flowerinv, flower);
    TurnEffect(*working, true);
    Outbox::Save(Writer::Garden);
    FlowerSeeds::ShowInv();
}

void FlowerBonuses::DisableFlowerBonus(int slot) {
    Tell(homeMap.gather, 0);
    if (const auto ended = std::exchange(In(slot), nullptr)) TurnEffect(*ended, false);
    Outbox::Save(Writer::Garden);
    if (Inventory* bag = Inventory::The(); bag && bag->owner.InScene()) bag->ShowBonuses();
}
