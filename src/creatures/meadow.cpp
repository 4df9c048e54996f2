#include "creatures/meadow.h"

#include "creatures/defeat.h"
#include "economy/deeds.h"
#include "persistence/online.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "state/species.h"
#include "units/creature.h"
#include "units/families.h"

static const Behaviour known("Meadow", Behaviour::Adds<Meadow>);

namespace {

// The last one in reach is taken.
constexpr const Kind* prey[] = {&Kind::BlackWorker, &Kind::BlackSoldier, &Kind::Player, &Kind::SoldierArmy,
                                &Kind::DefSoldier};
constexpr const Kind* preyOfSpiders[] = {&Kind::BlackWorker, &Kind::BlackSoldier, &Kind::Player, &Kind::DefSoldier,
                                         &Kind::SoldierArmy};
constexpr const Kind* thePlayer[] = {&Kind::Player};  // of a frog that friends have taught respect for ants
constexpr const Kind* soldiers[] = {&Kind::BlackSoldier, &Kind::SoldierArmy};  // those who strike a rhinoceros beetle

constexpr float settledSpeed = 1.2f;  // of a flyer that has come down for the night, or for the day

bool IsCreatureOfMap(const Fighter& fighter) { return Puntos.insectinmap == &fighter.owner; }

}  // namespace

Strength Meadow::StrengthOf(const Species& species) {
    const Habits& habits = Habits::InMeadow(species.family);
    return {.hitpoints = species.wildhp[Puntos.queenchamberlv],
            .speed = species.wildspeed,
            .speedwalk = settledSpeed,
            .stares = habits.stares,
            .rests = habits.rests,
            .heals = std::clamp(Puntos.queenchamberlv, 3, 10),
            .tough = true};
}

Creature* Meadow::Bring(const Species& species, int skin) {
    Object* object = species.wildhp.Empty() ? nullptr : Pool::Take("Creature");
    if (!object) return nullptr;
    auto& creature = *object->Get<Creature>();
    creature.Dress(species, Habits::InMeadow(species.family), StrengthOf(species));
    object->Below<Sprite>()->SetSkin(skin ? LowerCase(species.tag) + "_gold" : "");
    return &creature;
}

std::span<const Kind* const> Meadow::PreyOf(const Fighter& hunter) const {
    const Species* species = hunter.What().species;
    if (!species) return {};
    if (species->family == Family::Frog && Puntos.frogpond == 1) return thePlayer;
    if (species->family == Family::Spider || species->family == Family::Frog) return preyOfSpiders;
    if (species->family == Family::RhinoBeetle) return soldiers;
    return prey;
}

Harm Meadow::HarmBy(const Weapon& weapon, const Fighter& victim) const {
    if (victim.Whose() == Side::Wild) return {};
    if (weapon.way == Weapon::Touch) return {Harm::Death};
    if (weapon.way == Weapon::Spray) return {Harm::DeathSoon};
    // An area: whoever fights bears it for a moment. Rivals do not mind.
    if (victim.Whose() != Side::Ours) return {};
    const bool ordinary = &victim.What() == &Kind::Player || &victim.What() == &Kind::BlackWorker;
    return ordinary ? Harm{Harm::Death} : Harm{Harm::HitPoints, 2};
}

Answer<bool> Meadow::MayFall(const Fighter& fighter) {
    if (!fighter.What().species) return true;
    return Online::TestNew3();
}

void Meadow::Struck(Fighter& fighter) {
    if (IsCreatureOfMap(fighter)) Puntos.insectinmaphp = fighter.currenthitpoints;
}

void Meadow::Fallen(Fighter& fighter) {
    const Species* species = fighter.What().species;
    if (!species || species->wildhp.Empty()) return;
    int skin = 0;
    if (IsCreatureOfMap(fighter)) {
        Puntos.insectinmap = nullptr;
        skin = std::exchange(Puntos.insectinmapskin, 0);
    }
    Defeat::The()->ShowAlertInsectWindow(fighter, skin);
    ++Puntos.insectsdefeated;
    Happened(Deed::CreatureDefeated);
    Unbuilt("daily quests: creatures defeated");
}
