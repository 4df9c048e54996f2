/*
 * Settles two things when the map opens: whether the termites on the tree still rest, and whether
 * a fight has left values behind. The second step depends on `returnfrompvp`, which is itself
 * among the marks that are reset, so the cleaning happens once for each return.
 */
#include "startup/homecoming.h"

#include "colony/tree_handler.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/dungeon.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/statistics.h"

static const Behaviour known("Homecoming", Behaviour::Adds<Homecoming>);

namespace {

/// After a victory over their queen, the termites on the tree rest from now on. If their rest has ended while the
/// player was away, they are back.
void LetTermitesRest() {
    if (!Puntos.map.termitesoff) return;
    // No beginning of the rest is recorded yet, so it is saved now and there is nothing to
    // compare.
    if (Puntos.map.tertimelast < 1) return SaveData::SaveTerOff(true);
    // Both sides are seconds: with a `tertimer` of 3600, termites sent off 3000 seconds ago go on
    // resting, and after 4000 seconds they return.
    if (SecondsSince(Puntos.map.tertimelast) < Puntos.map.tertimer) return;
    SaveData::SaveTerOff(false);
    // The saved state has changed already; the tree only has to be told if there is one at this
    // moment.
    if (TreeHandler::The()) TreeHandler::The()->EnableTermites();
}

// --- What only concerned the fight ---

constexpr bool* marks[] = {&Puntos.raid.botbattle,           &Puntos.raid.pvpfinishloading,
                           &Puntos.raid.returnfrompvp,       &Puntos.raid.pvpfinishpopulating,
                           &Puntos.raid.pvpqueenunderattack, &Puntos.dungeon.dungeon,
                           &Puntos.account.alreadysaved,     &Puntos.raid.currentenemyinactive,
                           &Puntos.events.xcrabcoop,         &Puntos.coop.frogpractice};
// A field listed here is set to 0 after a fight. Fields with another resting value, such as -1 or
// "temp", are reset one by one in `ForgetTheFight`.
constexpr int* numbers[] = {
    &Puntos.raid.playerarmy,         &Puntos.raid.pvpenemyflytrap,  &Puntos.raid.playerunits,
    &Puntos.raid.pvpenemyunits,      &Puntos.raid.pvpworkers,       &Puntos.raid.pvpsoldiers,
    &Puntos.skins.enemyskinselected, &Puntos.raid.currentenemyvhp,  &Puntos.raid.currentenemyvatk,
    &Puntos.raid.currentenemyvrange, &Puntos.raid.gottenfungus,     &Puntos.raid.gottenleaf,
    &Puntos.raid.gottenseed,         &Puntos.raid.gotteninsectpart, &Puntos.coop.coopdmg,
    &Puntos.coop.coopmode,           &Puntos.coop.cooprank,         &Puntos.account.whereisplayer};
// Kept apart from `marks` because they are looked at once more before they are cleared.
constexpr bool* boosters[] = {&Puntos.coop.boostspit,    &Puntos.coop.boostspeed,  &Puntos.coop.boostextra,
                              &Puntos.coop.boostplsp,    &Puntos.coop.boostcannon, &Puntos.coop.boostaphid,
                              &Puntos.coop.frogentergems};

void ForgetTheFight() {
    for (const auto mark : marks) *mark = false;
    for (const auto number : numbers) *number = 0;
    Puntos.skins.enemyskin2selected = -1;
    Puntos.raid.enemymejoras.clear();
    Puntos.raid.pvpinsects.clear();
    Puntos.raid.pendattacks.clear();
    Puntos.raid.enemyplants.clear();
    Puntos.coop.coopname = Puntos.coop.coopleaderid = Puntos.coop.coopclanleaderid = "temp";
    Puntos.coop.coopcolor = "000000";
    // Must come before the loop that clears the boosters. It counts fights, not boosters: three
    // used in one fight still add 1.
    if (std::ranges::any_of(boosters, [](auto booster) { return *booster; })) ++Puntos.statistics.coopboosts;
    for (const auto booster : boosters) *booster = false;
    Puntos.coop.boostaccgems = 0;
}

}  // namespace

void Homecoming::Started() {
    LetTermitesRest();
    // When the map opens without a fight before it, the lists and numbers stay as they are.
    if (Puntos.raid.returnfrompvp) ForgetTheFight();
}
