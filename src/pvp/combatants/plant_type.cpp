/*
 * Holds the table of shooting plants and answers two questions about a row: which number it has,
 * and whether its shots hit a given unit. Plants keep a pointer to their row, so rows are shared
 * and constant.
 */
#include "pvp/combatants/plant_type.h"

#include "pvp/arena/raid_arena.h"
#include "state/raid.h"
#include "state/species.h"
#include "units/fighter.h"

namespace {

constexpr float normalHp = RaidState::pvpcnormalhp, highHp = RaidState::pvpchighhp;
constexpr float normalDamage = RaidState::pvpcnormaldmg, lowDamage = RaidState::pvpclowdmg;
constexpr float normalRange = RaidState::pvpcnormalrange, highRange = RaidState::pvpchighrange;

constexpr PlantType types[] = {
    // hit points, damage, pace, range, blind, speed, aims at, meets
    {normalHp, normalDamage, 1, normalRange, 0, 6, RaidArena::PlayerUnits, PlantType::AntsAndCreatures},
    {normalHp, lowDamage, 1 / 3.0f, normalRange, 0, 6, RaidArena::PlayerCreatures, PlantType::Creatures},
    {highHp, normalDamage + 10, 5, highRange, 40, 3, RaidArena::PlayerUnits, PlantType::AntsAndCreatures},
    {normalHp, normalDamage, 1, normalRange, 0, 6, RaidArena::PlayerFlyUnits, PlantType::Flyers},
    {normalHp, 0, 1, normalRange, 0, 6, RaidArena::PlayerCreatures, PlantType::Creatures},
};

}  // namespace

const PlantType* PlantType::Of(int type) {
    // Numbers start at 1 and rows at 0: 1 gives the first row, 5 the last, 0 and 6 give null.
    return type >= 1 && type <= static_cast<int>(std::size(types)) ? &types[type - 1] : nullptr;
}

// Found from the address within the table, so this works only on a row that `Of` returned, not on
// a copy.
int PlantType::Number() const { return static_cast<int>(this - types) + 1; }

bool PlantType::Hits(const Fighter& unit) const {
    using State = Fighter::State;
    if (unit.Whose() != Side::Ours || unit.dead) return false;
    const Species* species = unit.What().species;
    const bool flyer = species && (species->family == Family::Dragonfly || species->family == Family::Butterfly);
    if (meets == Flyers) return flyer && (unit.How() == State::Ground || unit.How() == State::Flying);
    // Units without a species, such as ants, are hit only by types that meet ants as well.
    return !flyer && unit.How() == State::Ground && (species || meets == AntsAndCreatures);
}
