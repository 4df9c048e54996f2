/*
 * Decides how the colony's ants and their rivals strike, and books what a death costs. Both halves
 * run on tables: BlowOf hands the blows to Blow::Find together with the two fighters, while
 * AntFallen looks up the dead ant's row of losses and changes the counters in Puntos that this row
 * points to. After the counters come the deed, the comrades and the display of resources, so those
 * steps already find the new numbers.
 */
#include "colony/def_point.h"
#include "colony/queen_ant.h"
#include "creatures/meadow.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "persistence/home_map_calls.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/shops.h"
#include "state/statistics.h"
#include "texts/creatures.h"
#include "texts/lang.h"
#include "units/army_command.h"
#include "units/blows.h"
#include "units/bonuses.h"
#include "units/fighter.h"

// Fights between ants: how they strike, and what a death costs.

namespace {

constexpr const Kind* player[] = {&Kind::Player};
constexpr const Kind* worker[] = {&Kind::BlackWorker};
constexpr const Kind* convoyWorker[] = {&Kind::AphidWorker};
constexpr const Kind* soldier[] = {&Kind::BlackSoldier, &Kind::SoldierArmy, &Kind::DefSoldier};
// Defenders are in the soldier list as well; this narrower list lets a row single them out.
constexpr const Kind* defender[] = {&Kind::DefSoldier};
constexpr const Kind* redWorker[] = {&Kind::RedWorker};
constexpr const Kind* redSoldier[] = {&Kind::RedSoldier};
constexpr const Kind* termiteWorker[] = {&Kind::TerWorker};
constexpr const Kind* termiteSoldier[] = {&Kind::TerSoldier};
constexpr const Kind* fireAnt[] = {&Kind::FireAnt};
constexpr const Kind* rivalWorker[] = {&Kind::RedWorker, &Kind::TerWorker};
constexpr const Kind* rivalSoldier[] = {&Kind::RedSoldier, &Kind::TerSoldier, &Kind::FireAnt};
// Without termite soldiers, so no row of blows lets a worker strike at one, though a termite
// soldier has a row against workers.
constexpr const Kind* soldierButTermite[] = {&Kind::RedSoldier, &Kind::FireAnt};
constexpr const Kind* boss[] = {&Kind::Vinegar};

// --- Blows ---

float SoldierBites(const Fighter&) { return BiteRate(); }
// A function rather than a number in the table, so that the bonus is read at the shop level of the
// moment when it is asked for.
float PlayerDefends(const Fighter&) { return Puntos.shops.rsplatkbonus[Puntos.shops.rsplatklv]; }

// The two directions of a fight have separate rows: a soldier's row against a rival worker says 2
// seconds and Kills, the worker's row against the soldier 1 second and 1 hit. The soldiers' row
// without a whom stands after those that name one; keep such a general row behind the special
// ones.
const Blow blows[] = {
    {.who = soldier, .whom = rivalWorker, .seconds = 2, .ends = Blow::Kills},
    {.who = soldier, .whom = rivalSoldier, .seconds = 1, .hits = 2, .extra = Blow::EachBlow},
    {.who = soldier, .whom = boss, .seconds = SoldierBites, .hits = 1, .extra = Blow::EveryOther},
    {.who = soldier, .seconds = SoldierBites, .hits = 1, .extra = Blow::EachBlow},
    {.who = termiteWorker, .whom = defender, .seconds = 1},  // it only gets in the soldier's way
    {.who = rivalWorker, .whom = soldier, .seconds = 1, .hits = 1},
    {.who = rivalWorker, .whom = worker, .seconds = 2, .ends = Blow::Duel},
    {.who = rivalWorker, .whom = player, .seconds = 2, .ends = Blow::Duel, .defends = PlayerDefends},
    {.who = rivalSoldier, .whom = soldier, .seconds = 1, .hits = 2},
    {.who = rivalSoldier, .whom = worker, .seconds = 2, .ends = Blow::Kills},
    {.who = rivalSoldier, .whom = player, .seconds = 2, .ends = Blow::Kills},
    {.who = fireAnt, .whom = convoyWorker, .seconds = 2, .ends = Blow::Kills},
    // Striking back at a rival worker does no damage, but holds it off: the worker's duel decides.
    {.who = worker, .whom = rivalWorker, .seconds = 0.5f},
    {.who = worker, .whom = soldierButTermite, .seconds = 1, .hits = 1, .longest = 3},
    {.who = player, .whom = rivalWorker, .seconds = 0.2f, .longest = 5},
    {.who = player, .whom = fireAnt, .seconds = 1, .hits = 1},
    {.who = player, .whom = rivalSoldier, .seconds = 1, .hits = 1, .longest = 5},
};

// --- Deaths ---

using Count = int*;

// The pointers lead straight into Puntos. An empty place in alive is null and is skipped, but dead
// is followed unchecked, so a row must have it.
struct Loss {
    std::span<const Kind* const> who;
    std::array<Count, 2> alive;  ///< each of these goes down by one
    Count dead;                  ///< and this goes up by one
    std::optional<Deed> deed = {};
};
// A dead red worker, for example, lowers both redantpop and redworkerpop by 1, raises
// redworkerskilled by 1 and reports RedAntDefeated. The colony's own dead carry no deed.
constexpr Loss losses[] = {
    {player, {}, &Puntos.statistics.playerdeaths},
    {worker, {&Puntos.colony.antworkerpop}, &Puntos.statistics.workerdeaths},
    {soldier, {&Puntos.colony.antsoldierpop}, &Puntos.statistics.soldierdeaths},
    {redWorker,
     {&Puntos.map.redantpop, &Puntos.map.redworkerpop},
     &Puntos.statistics.redworkerskilled,
     Deed::RedAntDefeated},
    {redSoldier,
     {&Puntos.map.redantpop, &Puntos.map.redsoldierpop},
     &Puntos.statistics.redsoldierskilled,
     Deed::RedAntDefeated},
    {termiteWorker, {&Puntos.map.terworpop}, &Puntos.statistics.termiteskilled, Deed::TermiteDefeated},
    {termiteSoldier, {&Puntos.map.tersolpop}, &Puntos.statistics.termiteskilled, Deed::TermiteDefeated},
    {fireAnt, {}, &Puntos.statistics.fireantskilled, Deed::FireAntDefeated},
};

// Kinds are compared by address, not by content: a copy of a Kind would not be found.
bool Among(std::span<const Kind* const> kinds, const Fighter& ant) {
    return std::ranges::find(kinds, &ant.What()) != kinds.end();
}

/// Tells the queen, the player, the army and the defence point, where it concerns them.
void TellComrades(const Kind& kind) {
    if (&kind == &Kind::BlackWorker) {
        if (QueenAnt* queen = QueenAnt::The()) queen->CheckIfCanLayEggs();
        Menus::ShowStatus(Lang::wunderattack);
    }
    if (&kind == &Kind::SoldierArmy && ArmyCommand::The()) ArmyCommand::The()->ArmySoldierDie();
    if (&kind == &Kind::DefSoldier && DefPoint::The()) DefPoint::The()->DieDef();
}

}  // namespace

const Blow* Meadow::BlowOf(const Fighter& who, const Fighter& whom) const { return Blow::Find(blows, who, whom); }

// Only the player's victories are announced. The rows that end in a duel against the player belong
// to red and termite workers, so a loser that is no termite is a red ant.
void Meadow::DuelWon(const Fighter& winner, const Fighter& loser) {
    if (&winner.What() != &Kind::Player) return;
    Alerts::ShowAlert(&loser.What() == &Kind::TerWorker ? Lang::termitekilled : Lang::redantkilled);
}

void Meadow::AntFallen(const Fighter& ant) {
    const auto loss = std::ranges::find_if(losses, [&](const Loss& row) { return Among(row.who, ant); });
    // A kind without a row, such as the convoy's worker, costs nothing and is reported to nobody.
    if (loss == std::end(losses)) return;
    for (const Count count : loss->alive) {
        // Ants that were bred since the last count are not in it, so it could fall below 0.
        if (count) *count = std::max(*count - 1, 0);
    }
    ++(*loss->dead);
    if (loss->deed) Happened(*loss->deed);
    TellComrades(ant.What());
    Menus::UpdateResources();
}
