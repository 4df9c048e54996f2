#include "coop/fighters/room_arena.h"

#include "coop/fighters/coop_soldier.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/statistics.h"
#include "units/blows.h"
#include "units/bonuses.h"
#include "units/fighter.h"

static const Behaviour known("RoomArena", Behaviour::Adds<RoomArena>);

namespace {

constexpr const Kind* soldiers[] = {&Kind::BlackSoldier};

/// Soldiers only bite the boss at which they were sent.
constexpr Blow bites[] = {{.who = soldiers,
                           .seconds = {[](const Fighter&) { return BiteRate(); }},
                           .hits = 1,
                           .extra = Blow::EveryOther,
                           .real = true}};

/// Grows with the level of the queen's chamber.
int SpitDamage() { return std::clamp(Puntos.chambers[Chamber::Queen].level, 2, 12); }

}  // namespace

const Blow* RoomArena::BlowOf(const Fighter& who, const Fighter& whom) const { return Blow::Find(bites, who, whom); }

/// A friend's spit has no fighter (`weapon.by`) here and does no harm: the friend's own game reports the damage.
Harm RoomArena::HarmBy(const Weapon& weapon, const Fighter& victim) const {
    if (!weapon.by || weapon.by->Whose() == victim.Whose()) return {};
    if (victim.Whose() != Side::Ours) {
        return weapon.way == Weapon::Spit ? Harm{Harm::HitPoints, SpitDamage()} : Harm{};
    }
    return {weapon.way == Weapon::Spray ? Harm::DeathSoon : Harm::Death};
}

/// The colony loses each soldier only once: those that were revived here have been paid for with gems.
void RoomArena::Fallen(Fighter& fighter) {
    if (&fighter.What() == &Kind::Player) ++Puntos.statistics.playerdeaths;
    const CoopSoldier* soldier = fighter.owner.Get<CoopSoldier>();
    if (!soldier || soldier->Revived()) return;
    Puntos.colony.antsoldierpop = std::max(Puntos.colony.antsoldierpop - 1, 0);
    ++Puntos.statistics.soldierdeaths;
    Outbox::Save(Writer::Supplies);
}
