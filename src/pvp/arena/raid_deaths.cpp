#include "persistence/outbox.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/battle/pvp_handler.h"
#include "pvp/battle/raid_score.h"
#include "pvp/combatants/move_player_pvp.h"
#include "pvp/raid_kind.h"
#include "state/colony.h"
#include "state/raid.h"
#include "state/species.h"
#include "state/statistics.h"
#include "units/fighter.h"

// What each death changes, and who is told of it.

namespace {

using Count = int*;

void RaiderFallen() {
    if (MovePlayerPVP* ant = MovePlayerPVP::The()) ant->ArmySoldierDie();
}

/// Her workers and soldiers fall with her, and are scored; then the raid is won.
void QueenFallen() {
    const std::vector<Fighter*> colony(Fighter::All().begin(), Fighter::All().end());
    for (const Kind* kind : {&Kind::RedWorker, &Kind::RedSoldier}) {
        for (Fighter* ant : colony) {
            if (&ant->What() == kind) ant->Die();
        }
    }
    if (PVPHandler* battle = PVPHandler::The()) battle->Win();
}

struct Loss {
    std::array<Count, 3> alive;      ///< counters that each go down by one
    std::array<Count, 2> kept = {};  ///< saved with the colony: one counter goes down, the other up
    int kill = 0;                    ///< a RaidScore::Kill; 0 if it scores nothing
    bool shownFirst = false;         ///< the display is updated, which cuts the percentage, before the kill is scored
    void (*then)() = nullptr;
    void (*first)() = nullptr;  ///< called before the display is updated
};

constexpr Loss player{{}, {nullptr, &Puntos.statistics.playerdeaths}};
constexpr Loss soldier{.alive = {&Puntos.raid.playerunits},
                       .kept = {&Puntos.colony.antsoldierpop, &Puntos.statistics.soldierdeaths},
                       .first = RaiderFallen};
constexpr Loss lentSoldier{.first = RaiderFallen};  // a player who has no soldiers is lent one
constexpr Loss creature{{&Puntos.raid.playerunits}};

constexpr Loss redWorker{{&Puntos.raid.pvpworkers, &Puntos.raid.pvpenemyunits}, {}, RaidScore::Worker};
constexpr Loss redSoldier{{&Puntos.raid.pvpsoldiers, &Puntos.raid.pvpenemyunits}, {}, RaidScore::Soldier, true};
constexpr Loss defender{{&Puntos.raid.pvpenemytargets, &Puntos.raid.pvpenemyunits}, {}, RaidScore::Creature};
constexpr Loss slowDefender{{&Puntos.raid.pvpenemytargets, &Puntos.raid.pvpenemyunits}, {}, RaidScore::Creature, true};
constexpr Loss butterfly{{&Puntos.raid.pvpenemyunits}};
constexpr Loss flytrap{{&Puntos.raid.pvpenemyflytrap, &Puntos.raid.pvpenemytargets, &Puntos.raid.pvpenemyunits},
                       {},
                       RaidScore::Creature,
                       true};
constexpr Loss plant{{&Puntos.raid.pvpenemyfcannons}};
constexpr Loss queen{{&Puntos.raid.pvpenemyunits}, {}, 0, true, QueenFallen};

constexpr std::pair<const Kind*, const Loss*> losses[] = {
    {&Kind::Player, &player},       {&Kind::BlackSoldier, &soldier},  {&Kind::SoldierArmy, &soldier},
    {&Kind::RedWorker, &redWorker}, {&Kind::RedSoldier, &redSoldier}, {&Kind::Venus, &flytrap},
    {&Kind::PVPCannon, &plant},     {&Kind::RedQueen, &queen},
};

const Loss* LossOf(const Fighter& fighter) {
    if (const Species* species = fighter.What().species) {
        if (fighter.Whose() == Side::Ours) return &creature;
        switch (species->family) {
            case Family::Butterfly:
                return &butterfly;
            case Family::Spider:
            case Family::Mantis:
            case Family::Scorpion:
            case Family::Crab:
            case Family::Frog:
                return &slowDefender;
            default:
                return &defender;
        }
    }
    const auto loss = std::ranges::find(losses, &fighter.What(), &std::pair<const Kind*, const Loss*>::first);
    if (loss == std::end(losses)) return nullptr;
    return loss->second == &soldier && Puntos.colony.antsoldierpop < 1 ? &lentSoldier : loss->second;
}

}  // namespace

void RaidArena::Fallen(Fighter& fighter) {
    const Loss* loss = LossOf(fighter);
    PVPHandler* battle = PVPHandler::The();
    // After the end the results are already saved, so a unit that was still dying counts as a survivor.
    if (!loss || (battle && battle->IsOver())) return;
    for (const Count count : loss->alive) {
        if (count) --(*count);
    }
    if (RaidKind::Now().counts) {
        const auto [owned, died] = loss->kept;
        if (owned) *owned = std::max(*owned - 1, 0);
        if (died) ++(*died);
        if (owned) Outbox::Save(Writer::Supplies);  // so the dead stay dead if the game is closed now
    }
    if (loss->first) loss->first();
    if (battle) {
        if (loss->shownFirst) battle->UpdateNumbers();
        if (loss->kill) battle->CountKill(loss->kill);
        if (!loss->shownFirst) battle->UpdateNumbers();
    }
    if (loss->then) loss->then();
}
