/*
 * Keeps a table of ants and copies a row of it into an ant's Fighter, Body and Sight. Of finds the
 * row by kind, unless the arena where the ant is supplies another; Raise then writes its values.
 * Hit points are functions and not numbers, because they depend on the queen's level and other
 * state at the moment of the call.
 */
#include "units/caste.h"

#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "texts/map.h"
#include "units/arena.h"
#include "units/bonuses.h"
#include "units/fighter.h"

namespace {

int BaseHp() { return Puntos.colony.soldierhp[Puntos.chambers[Chamber::Queen].level]; }

constexpr float slowly = 8;

// What a row leaves out keeps the default from Caste: the two workers have no `hitpoints`, so
// Raise gives them 1, and they never heal.
const Caste castes[] = {
    {.kind = Kind::BlackSoldier,
     .every = 1,
     .sees = 10,
     .drops = 10,
     .takes = Sight::Any,
     .listed = false,
     .hitpoints = SoldierHp,
     .heals = slowly,
     .speed = 3.5f,
     .death = {.spins = 0, .turns = 0, .lies = 15}},
    {.kind = Kind::RedWorker, .every = 2, .sees = 8, .drops = 8, .motive = Lang::killedbyredant},
    {.kind = Kind::TerWorker, .every = 2.5f, .sees = 8, .drops = 8, .motive = Lang::killedbytermite},
    {.kind = Kind::RedSoldier,
     .every = 2,
     .sees = 8,
     .drops = 8,
     .hitpoints = [] { return Puntos.map.redsoldierhp + Puntos.statistics.redqueenskilled; },
     .heals = slowly,
     .motive = Lang::killedbyredant},
    {.kind = Kind::TerSoldier,
     .every = 2,
     .sees = 8,
     .drops = 8,
     .hitpoints = [] { return static_cast<int>(std::nearbyint(static_cast<float>(BaseHp()) * 0.7f)); },
     .speed = 3.5f,
     .motive = Lang::killedbytermite},
    {.kind = Kind::FireAnt,
     .every = 1.5f,
     .sees = 12,
     .drops = 15,
     .hitpoints = [] { return BaseHp() - 5; },
     .heals = slowly,
     .motive = Lang::killedbyfireant,
     .death = {.spins = 2, .turns = 40, .lies = 4}},
    {.kind = Kind::Bee, .every = 1.5f, .sees = 80, .drops = 80, .speed = 9, .motive = Lang::killedbybee},
};

}  // namespace

const Caste& Caste::Of(const Kind& kind) {
    const bool soldier = &kind == &Kind::SoldierArmy || &kind == &Kind::DefSoldier;
    const Kind* row = soldier ? &Kind::BlackSoldier : &kind;
    // Kinds are compared by address, so a copy of a Kind finds no row and ends in the exception
    // below.
    const auto found = std::ranges::find(castes, row, [](const Caste& caste) { return &caste.kind; });
    if (found == std::end(castes)) throw std::invalid_argument("no caste of " + std::string(kind.word));
    return *found;
}

const Caste& Caste::Of(const Fighter& ant) {
    const Caste* there = ant.Where() ? ant.Where()->CasteOf(ant) : nullptr;
    return there ? *there : Of(ant.What());
}

Text Caste::MotiveOf(const Fighter& killer) {
    // Looks for the killer's own kind, without the arena or the step that turns army soldiers into
    // BlackSoldier.
    const auto found = std::ranges::find(castes, &killer.What(), [](const Caste& caste) { return &caste.kind; });
    return found == std::end(castes) ? Text() : found->motive;
}

void Caste::Raise(Fighter& fighter, Body& body, Sight& sight) const {
    fighter.unhurt = hitpoints;
    fighter.heals = heals;
    // Never below 1: with a base of 4, the fire ant's function returns -1, and the ant still
    // starts with 1.
    fighter.hitpoints = fighter.currenthitpoints = hitpoints ? std::max(hitpoints(), 1) : 1;
    body.speed = SpeedFrom(speed);
    body.death = death;
    sight.every = every;
    sight.sees = sees;
    sight.drops = drops;
    sight.takes = takes;
    sight.listed = listed;
    // Comes last, so that sight begins with the values of this row.
    sight.Begin();
}
