#include "pvp/arena/raid_arena.h"
#include "state/shops.h"
#include "state/species.h"
#include "units/fighter.h"

// What weapons do to whom they hit.

namespace {

constexpr int spitHolds = 10;  // real seconds

/// Everything reaches units on the ground. Flying ones are reached only by the shots of the plant that hunts flyers.
bool InReach(const Weapon& weapon, const Fighter& victim) {
    const auto how = victim.How();
    return how == Fighter::State::Ground || (how == Fighter::State::Flying && weapon.way == Weapon::Shot);
}

Harm ToCreature(const Weapon& weapon, Side attackers, Family family) {
    const bool butterfly = family == Family::Butterfly;
    switch (weapon.way) {
        case Weapon::Spit:
            return {Harm::Paralysed, spitHolds};
        case Weapon::Pollen:
            return butterfly ? Harm{} : Harm{Harm::Paralysed, ShopState::hsppbonus[Puntos.shops.hspplv]};
        case Weapon::Spray: {
            // The defenders' sprays hurt the raider's creatures more, except the frog, whose skin is wet.
            const int more = attackers == Side::Rivals && family != Family::Frog ? 1 : 0;
            return {Harm::HitPoints, weapon.damage + more};
        }
        default:
            return {Harm::HitPoints, weapon.damage};
    }
}

Harm ToAnt(const Weapon& weapon, const Kind& ant) {
    const bool plant = &ant == &Kind::Venus || &ant == &Kind::PVPCannon;  // only soldiers can hurt these
    if (plant || weapon.way == Weapon::Spit || weapon.way == Weapon::Pollen) return {};
    if (&ant == &Kind::RedQueen) return RaidArena::QueenExposed() ? Harm{Harm::HitPoints, weapon.damage} : Harm{};
    return {weapon.way == Weapon::Spray ? Harm::DeathSoon : Harm::Death};
}

}  // namespace

Harm RaidArena::HarmBy(const Weapon& weapon, const Fighter& victim) const {
    const Side attackers = weapon.by ? weapon.by->Whose() : Side::Ours;  // `by` is null for the plant the player placed
    const Species* species = victim.What().species;
    if (!InReach(weapon, victim)) return {};
    if (weapon.way == Weapon::Healing) {
        const bool heals = attackers == victim.Whose() && species && species->family != Family::Butterfly;
        return {heals ? Harm::Healed : Harm::None};
    }
    if (attackers == victim.Whose()) return {};
    return species ? ToCreature(weapon, attackers, species->family) : ToAnt(weapon, victim.What());
}
