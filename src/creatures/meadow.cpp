#include "creatures/meadow.h"

#include "creatures/defeat.h"
#include "economy/deeds.h"
#include "homemap/player_disguise.h"
#include "persistence/online.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/species.h"
#include "state/statistics.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/health_bar.h"

static const Behaviour known("Meadow", Behaviour::Adds<Meadow>);

namespace {

// Of several in reach, a creature takes the last one in its list; only the pond's frog takes the first.
constexpr const Kind* prey[] = {&Kind::BlackWorker, &Kind::BlackSoldier, &Kind::Player, &Kind::SoldierArmy,
                                &Kind::DefSoldier};
constexpr const Kind* preyOfSpiders[] = {&Kind::BlackWorker, &Kind::BlackSoldier, &Kind::Player, &Kind::DefSoldier,
                                         &Kind::SoldierArmy};
constexpr const Kind* thePlayer[] = {&Kind::Player};  // for the pond's frog, after a victory over the great frog
constexpr const Kind* strikers[] = {&Kind::BlackSoldier, &Kind::SoldierArmy};  // for a rhinoceros beetle
constexpr const Kind* colony[] = {&Kind::BlackWorker, &Kind::Player, &Kind::BlackSoldier, &Kind::SoldierArmy,
                                  &Kind::DefSoldier};  // for rivals and bees
constexpr const Kind* colonyButPlayer[] = {&Kind::BlackWorker, &Kind::BlackSoldier, &Kind::SoldierArmy,
                                           &Kind::DefSoldier};  // for bees while the player is disguised
constexpr const Kind* rivals[] = {&Kind::RedSoldier, &Kind::RedWorker, &Kind::TerWorker, &Kind::TerSoldier,
                                  &Kind::FireAnt};  // for the colony's soldiers

constexpr float settledSpeed = 1.2f;  // of a flyer that has come down for the night, or for the day

bool IsCreatureOfMap(const Fighter& fighter) { return Puntos.map.insectinmap == &fighter.owner; }

}  // namespace

Strength Meadow::StrengthOf(const Species& species) {
    const Habits& habits = Habits::InMeadow(species.family);
    return {.hitpoints = species.wildhp[Puntos.chambers[Chamber::Queen].level],
            .speed = species.wildspeed,
            .speedwalk = settledSpeed,
            .stares = habits.stares,
            .rests = habits.rests,
            .heals = std::clamp(Puntos.chambers[Chamber::Queen].level, 3, 10),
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
    if (&hunter.What() == &Kind::Bee && PlayerDisguise::On()) return colonyButPlayer;
    if (!species) return &hunter.What() == &Kind::Bee || hunter.Whose() == Side::Rivals ? colony : rivals;
    if (species->family == Family::Frog && Puntos.map.frogpond == 1) return thePlayer;
    if (species->family == Family::Spider || species->family == Family::Frog) return preyOfSpiders;
    if (species->family == Family::RhinoBeetle) return strikers;
    return prey;
}

Harm Meadow::HarmBy(const Weapon& weapon, const Fighter& victim) const {
    // Of the rivals, only red workers are harmed, and only by sprays.
    const bool ours = victim.Whose() == Side::Ours, redWorker = &victim.What() == &Kind::RedWorker;
    if (weapon.way == Weapon::Spray && (ours || redWorker)) return {Harm::DeathSoon};
    if (!ours || &victim.What() == &Kind::AphidWorker) return {};
    if (weapon.way == Weapon::Touch) return {Harm::Death};
    // An area: soldiers withstand it for a moment.
    const bool ordinary = &victim.What() == &Kind::Player || &victim.What() == &Kind::BlackWorker;
    return ordinary ? Harm{Harm::Death} : Harm{Harm::HitPoints, 2};
}

Answer<bool> Meadow::MayFall(const Fighter& fighter) {
    if (!fighter.What().species) return true;
    return Online::Check();
}

void Meadow::Struck(Fighter& fighter) {
    constexpr float peace = 5;  // seconds without a blow: its fight is over
    if (IsCreatureOfMap(fighter)) Puntos.map.insectinmaphp = fighter.currenthitpoints;
    if (fighter.What().species) fighter.owner.Need<HealthBar>("HpCanvas").HideAfter(peace);
}

void Meadow::Fallen(Fighter& fighter) {
    const Species* species = fighter.What().species;
    if (!species) return AntFallen(fighter);
    if (species->wildhp.Empty()) return;
    int skin = 0;
    if (IsCreatureOfMap(fighter)) {
        Puntos.map.insectinmap = nullptr;
        skin = std::exchange(Puntos.map.insectinmapskin, 0);
    }
    Defeat::The()->ShowAlertInsectWindow(fighter, skin);
}
