/*
 * Ripens an egg in four stages and replaces it with an ant from the pool. Enabling it starts
 * Hatch, which waits, frees the spot in `Puntos.colony`, calls BornWorker or BornSoldier by the
 * egg's tag, and switches the egg off. Both take the egg off the shared counters before they try
 * to get an ant, so it is gone from them even if none comes out.
 */
#include "colony/egg_borner.h"

#include <numbers>

#include "colony/queen_ant.h"
#include "economy/deeds.h"
#include "interface/menus.h"
#include "interface/resource_display.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/tween.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/shops.h"
#include "units/bonuses.h"

static const Behaviour known("EggBorner", Behaviour::Adds<EggBorner>);

void EggBorner::Enabled() {
    eggposindex = 0;  // the queen sets the real one right afterwards
    Start(Hatch(owner.Tag() == "SoldierEgg"));
}

float EggBorner::GetTime(float base) {
    if (HasFlower(FlowerBonus::QuickEggs)) return 0.4f;
    // A base of 60 with a bonus of 25 percent gives 60 - 15 = 45 seconds, or four stages of 11.25.
    return std::clamp(base - base * Percent(Puntos.shops.hseggbonus[Puntos.shops.hsegglv]), 1.0f, 999.0f);
}

void EggBorner::Tremble(Object& egg, float seconds) {
    // A whole number of swings, so that the sine is back at 0 when the tween ends and the egg
    // stands upright: 11.25 seconds give 56.25, rounded to 56.
    const float full = 2 * std::numbers::pi_v<float> * std::round(seconds * 5);
    Tweens::Value(egg, "tremble", 0, 1, seconds,
                  [&egg, full](float share) { egg.SetTurn(8 * share * std::sin(full * share)); });
}

// The egg grows in four pictures, each for a quarter of its time, and an ant climbs out.
Routine EggBorner::Hatch(bool soldier) {
    const float quarter = GetTime(soldier ? Puntos.colony.bornSoldierEggTimer : Puntos.colony.bornEggTimer) / 4;
    const std::string picture = soldier ? "egg/soldier" : "egg/worker";
    for (int stage = 1; stage <= 4; ++stage) {
        owner.Get<Sprite>()->Show(picture + std::to_string(stage));
        if (stage == 4) Tremble(owner, quarter);
        co_await Seconds(quarter);
    }
    Puntos.colony.eggposfilled[eggposindex] = 0;
    // The flag is cleared as it is read, because Enabled doesn't reset it for the egg's next life.
    if (std::exchange(queeneggposoccuped, false)) Puntos.colony.eggposfilled[0] = 0;
    soldier ? BornSoldier() : BornWorker();
    owner.SetActive(false);
}

void EggBorner::BornWorker() {
    // Taken off first so that this egg doesn't count against itself: at a limit of 20, 17 workers
    // and 3 eggs give 17 + 2 = 19, and it hatches.
    --Puntos.colony.eggsinmap;
    // At the colony's limit no worker hatches, and the egg simply disappears.
    if (Puntos.colony.antworkerpop + Puntos.colony.eggsinmap >=
        Puntos.chambers.maxantlimit[Puntos.chambers[Chamber::Food].level])
        return;
    if (!Born("BlackWorker", owner.Position())) return;
    ++Puntos.colony.antworkerpop;
    Happened(Deed::WorkerHatched);
    ++Puntos.colony.idleants;
    if (QueenAnt* queen = QueenAnt::The()) queen->CheckIfCanLayEggs();
    Outbox::Save(Writer::Supplies | Writer::Jobs);
    Menus::UpdateResources();
}

void EggBorner::BornSoldier() {
    --Puntos.colony.eggssoldierinmap;
    --Puntos.colony.soldiersbreeding;
    if (!Born("BlackSoldier", owner.Position())) return;
    ++Puntos.colony.antsoldierpop;
    Happened(Deed::SoldierHatched);
    if (QueenAnt* queen = QueenAnt::The()) queen->CheckIfCanLayEggsAfterSoldierIsBorn();
    Outbox::Save(Writer::Supplies | Writer::Jobs);
    Menus::UpdateResources();
}

Object* EggBorner::Born(const char* tag, Vec2 place) {
    Object* ant = Pool::TakeByTag(tag);
    if (!ant) return nullptr;
    SoundFxs::From(place, "hatch");
    Particles::Burst("shells", place);
    ResourceDisplay::Fly(place, Pictures::Get("icon/ant"));
    // Set before the ant is switched on: a worker's Enabled takes its position in the nest as the
    // centre to wander around.
    ant->SetPosition(place);
    ant->SetActive(true);
    return ant;
}
