/*
 * Decides whom a fighter may hunt, and looks up the caste and the blow that apply to it. PreyOf
 * returns spans of lists that outlive the call, with ants ahead of species, so whole groups are
 * left out by starting the span later. The order within these lists is therefore part of the
 * logic. Castes and blows come from constant tables, but the functions in them read the state of
 * colony, shop and raid whenever they are called. While the player's ant slips through a door,
 * both its hunters' prey and their blows change.
 */
#include "pvp/arena/raid_arena.h"
#include "pvp/combatants/move_player_pvp.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/species.h"
#include "units/blows.h"
#include "units/bonuses.h"
#include "units/caste.h"
#include "units/fighter.h"

// Who fights whom, and how ants strike.

namespace {

constexpr const Kind* player[] = {&Kind::Player};
constexpr const Kind* raiders[] = {&Kind::BlackSoldier, &Kind::SoldierArmy};
constexpr const Kind* army[] = {&Kind::Player, &Kind::BlackSoldier, &Kind::SoldierArmy};  // the player must stay first
constexpr const Kind* worker[] = {&Kind::RedWorker};
constexpr const Kind* soldier[] = {&Kind::RedSoldier};
constexpr const Kind* redAnts[] = {&Kind::RedSoldier, &Kind::RedWorker};
// Must begin with as many ants as redAnts has, because PreyOf skips that number in either list.
constexpr const Kind* redAntsAndQueen[] = {&Kind::RedSoldier, &Kind::RedWorker, &Kind::RedQueen};

/// These ants and all creatures.
std::vector<const Kind*> WithCreatures(std::span<const Kind* const> ants) {
    std::vector<const Kind*> all(ants.begin(), ants.end());
    for (const Species& species : allSpecies) all.push_back(&Kind::Of(species));
    return all;
}

/// Right after the player's ant has gone through a door, no red ant can hold it.
bool PlayerSlips() {
    const MovePlayerPVP* ant = MovePlayerPVP::The();
    return ant && ant->switchedpos;
}

// --- The defender's ants ---

float Raised(float value, float percent) { return value * percent / 100 + value; }

int DefendersHp() {
    const int hp = Puntos.colony.soldierhp[Puntos.raid.pvpsoldierslevel],
              bonus = Puntos.shops.hsshpbonus[Puntos.raid.currentenemyshp];
    // Rounds to the nearest whole number, halves to the even one by default: 30 hit points with a
    // bonus of 15 percent give 34.5, thus 34.
    return static_cast<int>(std::nearbyint(Raised(static_cast<float>(hp), static_cast<float>(bonus))));
}

// The bonus tables belong to the shop, but the levels that index them are the opponent's, kept
// with the raid.
const Caste castes[] = {
    {.kind = Kind::RedWorker,
     .every = 2,
     .sees = 8,
     .drops = 8,
     .listed = false,
     .quickened =
         [](float speed) { return Raised(speed, Puntos.shops.hswspeedbonus[Puntos.raid.currentenemywspeed]); }},
    {.kind = Kind::RedSoldier,
     .every = 1,
     .sees = 8,
     .drops = 8,
     .takes = Sight::Any,
     .listed = false,
     .hitpoints = DefendersHp,
     .heals = 8,
     .speed = 3.5f,
     .quickened =
         [](float speed) { return Raised(speed, Puntos.shops.hssspeedbonus[Puntos.raid.currentenemysspeed]); }},
};

// --- Blows ---

/// The factor by which flower and pet raise the damage of the player's soldiers.
float DamageMult() {
    // The bonuses are added, not multiplied: with the flower and a pet share of 0.2 the factor is
    // 1.7, not 1.8.
    const float flower = HasFlower(FlowerBonus::ExtraDamage) ? 1.5f : 1;
    return flower + Percent(PetLevelWith(PetStat::AttackRate));
}

// Any bonus, however small, gives the third hit.
int RaidersHits(const Fighter&) { return DamageMult() > 1 ? 3 : 2; }
int RaidersDamage(const Fighter&) {
    return static_cast<int>(std::nearbyint(DamageMult() * static_cast<float>(Puntos.chambers[Chamber::Queen].level)));
}
float RaidersPace(const Fighter&) { return Puntos.colony.soldierattackrate[Puntos.chambers[Chamber::Queen].level]; }
int DefendersDamage(const Fighter&) { return Puntos.raid.pvpsoldierslevel; }
/// Soldiers of level 0 do no damage, but they need a pace, too: without one they would strike in every frame.
float DefendersPace(const Fighter&) {
    return Puntos.colony.soldierattackrate[std::max(Puntos.raid.pvpsoldierslevel, 1)];
}
float PlayerDefends(const Fighter&) { return Puntos.shops.rsplatkbonus[Puntos.shops.rsplatklv]; }

// Creatures don't appear here as attackers. The rows without `whom` overlap the same attacker's
// rows for named opponents and stand below them.
const Blow blows[] = {
    {.who = raiders, .whom = worker, .seconds = 2, .ends = Blow::Kills},
    {.who = raiders, .whom = soldier, .seconds = 1, .hits = RaidersHits},
    {.who = raiders, .seconds = RaidersPace, .hits = 1, .damage = RaidersDamage},  // a target that the player chose
    {.who = worker, .whom = raiders, .seconds = 1, .hits = 1},
    {.who = worker, .whom = player, .seconds = 2, .ends = Blow::Duel, .defends = PlayerDefends},
    {.who = soldier, .whom = raiders, .seconds = 1, .hits = 2},
    {.who = soldier, .whom = player, .seconds = 2, .ends = Blow::Kills},
    {.who = soldier, .seconds = DefendersPace, .hits = 1, .damage = DefendersDamage},
    {.who = player, .whom = worker, .seconds = 0.2f, .longest = 6},
    {.who = player, .whom = soldier, .seconds = 1, .hits = 1, .longest = 6},
};

}  // namespace

std::span<const Kind* const> RaidArena::PreyOf(const Fighter& hunter) const {
    // Static, since the returned spans point into these vectors and would dangle if they were
    // built for each call.
    static const auto raidersUnits = WithCreatures(army), defenders = WithCreatures(redAnts),
                      lastDefenders = WithCreatures(redAntsAndQueen);
    const bool ant = !hunter.What().species;
    const bool crab = !ant && hunter.What().species->family == Family::Crab;  // looks for no ants
    if (hunter.Whose() == Side::Ours) {
        // Soldiers never seek the queen or creatures by themselves; those are left to targets that
        // the player chooses.
        if (ant) return redAnts;
        // Asked again at each call, so creatures start to hunt the queen as soon as she is
        // exposed.
        const std::span<const Kind* const> all = QueenExposed() ? lastDefenders : defenders;
        // Two entries are skipped in both lists, so once the queen is exposed, a crab's prey
        // starts with her, followed by the species.
        return crab ? all.subspan(std::size(redAnts)) : all;
    }
    std::span<const Kind* const> prey = raidersUnits;
    // Red workers hunt no creatures.
    if (&hunter.What() == &Kind::RedWorker) prey = army;
    if (crab) return prey.subspan(std::size(army));
    // Both lists start with the player, so skipping one entry drops just that ant: a worker's
    // three kinds of prey become the two kinds of soldier.
    return ant && PlayerSlips() ? prey.subspan(1) : prey;
}

const Caste* RaidArena::CasteOf(const Fighter& ant) const {
    const auto caste = std::ranges::find(castes, &ant.What(), [](const Caste& row) { return &row.kind; });
    return caste == std::end(castes) ? nullptr : caste;
}

const Blow* RaidArena::BlowOf(const Fighter& who, const Fighter& whom) const {
    // This also stops an attacker that had chosen the player's ant before it slipped away.
    return &whom.What() == &Kind::Player && PlayerSlips() ? nullptr : Blow::Find(blows, who, whom);
}
