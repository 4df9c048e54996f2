/*
 * Finds units by going through all fighters anew at each call, so no list has to be kept up to
 * date when someone appears, hides or dies. Side and state filter them, and an order number sorts
 * them and drops the unlisted. The results are snapshots: they don't follow later changes, and the
 * pointers in them aren't owned.
 */
#include "platform/stage/object.h"
#include "pvp/arena/raid_arena.h"
#include "state/raid.h"
#include "state/species.h"
#include "units/fighter.h"

namespace {

using State = Fighter::State;

constexpr float surface = -70;  // below it nobody is healed

struct AntsPlace {
    const Kind* kind;
    int order;
};
constexpr AntsPlace ants[] = {{&Kind::BlackSoldier, 2}, {&Kind::Player, 3}, {&Kind::SoldierArmy, 37}};

/// The unit's place in its side's lists; 0 for units that aren't listed, such as plants.
int OrderOf(const Fighter& fighter) {
    // A species has a separate order number for each side.
    const Kind& kind = fighter.What();
    if (kind.species) return fighter.Whose() == Side::Ours ? kind.species->playerorder : kind.species->enemyorder;
    const auto ant = std::ranges::find(ants, &kind, &AntsPlace::kind);
    return ant == std::end(ants) ? 0 : ant->order;
}

std::vector<Fighter*> All(Side side, State state, bool onlyCreatures = false) {
    std::vector<std::pair<int, Fighter*>> found;
    for (Fighter* fighter : Fighter::All()) {
        if (fighter->Whose() != side || fighter->How() != state) continue;
        if (onlyCreatures && !fighter->What().species) continue;
        if (const int order = OrderOf(*fighter)) found.emplace_back(order, fighter);
    }
    // Stable, so units with equal numbers stay in the order of Fighter::All(): two black soldiers
    // (2) keep their sequence, ahead of the player's ant (3).
    std::ranges::stable_sort(found, {}, &std::pair<int, Fighter*>::first);
    std::vector<Fighter*> units(found.size());
    std::ranges::transform(found, units.begin(), &std::pair<int, Fighter*>::second);
    return units;
}

}  // namespace

std::vector<Fighter*> RaidArena::PlayerUnits() { return All(Side::Ours, State::Ground); }
std::vector<Fighter*> RaidArena::PlayerCreatures() { return All(Side::Ours, State::Ground, true); }
std::vector<Fighter*> RaidArena::PlayerFlyUnits() { return All(Side::Ours, State::Flying); }
std::vector<Fighter*> RaidArena::EnemyCreatures() { return All(Side::Rivals, State::Ground, true); }

// Workers and butterflies don't protect her, as neither is counted in these two numbers.
bool RaidArena::QueenExposed() { return Puntos.raid.pvpsoldiers + Puntos.raid.pvpenemytargets == 0; }

Fighter* RaidArena::ToHeal(Vec2 place) {
    auto wounded = EnemyCreatures();
    // EnemyCreatures lists only units with a species, so it can be read here without a null check.
    std::erase_if(wounded, [](const Fighter* each) {
        return each->What().species->family == Family::Butterfly || each->owner.Position().y <= surface ||
               each->currenthitpoints >= each->hitpoints;
    });
    const auto nearest = std::ranges::min_element(
        wounded, {}, [place](const Fighter* each) { return SquaredDistance(each->owner.Position(), place); });
    return nearest == wounded.end() ? nullptr : *nearest;
}
