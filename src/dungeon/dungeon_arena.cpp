#include "dungeon/dungeon_arena.h"

#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "platform/stage/layout.h"
#include "state/shops.h"
#include "state/species.h"
#include "units/blows.h"
#include "units/body.h"
#include "units/bonuses.h"
#include "units/fighter.h"
#include "units/portals.h"

static const Behaviour known("DungeonArena", Behaviour::Adds<DungeonArena>);

namespace {

// Of several in reach, a creature takes the last one in its list.
constexpr const Kind* prey[] = {&Kind::Player, &Kind::SoldierArmy};
constexpr const Kind* preyOfScorpions[] = {&Kind::SoldierArmy, &Kind::Player};
constexpr const Kind* fireAnts[] = {&Kind::FireAnt};  // soldiers attack others only when told to

constexpr const Kind* soldier[] = {&Kind::SoldierArmy};

constexpr Blow atCreature{
    .who = soldier, .seconds = {[](const Fighter&) { return BiteRate(); }}, .hits = 1, .extra = Blow::EveryOther};

}  // namespace

bool DungeonArena::Holds(Vec2 place) const { return PlaceAt(place) == Place::Dungeon; }

std::span<const Kind* const> DungeonArena::PreyOf(const Fighter& hunter) const {
    if (hunter.Whose() == Side::Ours) return fireAnts;
    const Species* species = hunter.What().species;
    return species && species->family == Family::Scorpion ? preyOfScorpions : prey;
}

const Blow* DungeonArena::BlowOf(const Fighter& who, const Fighter& whom) const {
    const bool army = &who.What() == &Kind::SoldierArmy, fireAnt = &whom.What() == &Kind::FireAnt;
    return army && !fireAnt ? &atCreature : Meadow::BlowOf(who, whom);
}

Harm DungeonArena::HarmBy(const Weapon& weapon, const Fighter& victim) const {
    if (victim.Whose() != Side::Ours) {
        const bool paralyses = weapon.way == Weapon::Pollen && victim.What().species;
        return paralyses ? Harm{Harm::Paralysed, ShopState::hsppbonus[Puntos.shops.hspplv]} : Harm{};
    }
    switch (weapon.way) {
        case Weapon::Touch:
            return {Harm::Death};
        case Weapon::Spray:
            return {Harm::DeathSoon};
        case Weapon::Area:
            return &victim.What() == &Kind::Player ? Harm{Harm::Death} : Harm{Harm::HitPoints, 2};
        default:
            return {};
    }
}

void DungeonArena::Fallen(Fighter& fighter) {
    const Kind& kind = fighter.What();
    if (!kind.species) Meadow::Fallen(fighter);
    if (kind.species) {
        fighter.owner.Get<Body>()->Die();
        DungeonGenerator::The()->CreatureDie();
    }
    if (&kind == &Kind::FireAnt) DungeonGenerator::The()->FireAntDie();
    if (&kind == &Kind::SoldierArmy) DungMovePlayer::The()->ArmySoldierDie();
}
