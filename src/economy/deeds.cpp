#include "economy/deeds.h"

#include "economy/quests.h"
#include "events/activity_bar.h"
#include "garden/convoy.h"
#include "startup/tutorial.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "units/army_command.h"

namespace {

constexpr int any = -1, none = -1;

/// What a deed counts for, and under which conditions. Conditions that are left out are always met.
struct Listener {
    Deed deed;
    int which = any;
    bool (*provided)() = nullptr;
    int step = none;                ///< the tutorial goes on if it is at this step
    int passes = 0;                 ///< how many of the next steps are skipped as well
    std::optional<Goal> goal = {};  ///< of the story quests that count it
    int daily = none;               ///< the one of the seven daily quests that counts it
};

const Listener listeners[] = {
    {.deed = Deed::ChamberBegun, .which = Chamber::Food, .step = 0},
    {.deed = Deed::LeftNest, .step = 1},
    {.deed = Deed::LeafCarriedHome, .step = 2},
    {.deed = Deed::FungusStored,
     .provided = [] { return Puntos.quests.tutindexcompleted == 3; },
     .step = 3,
     .goal = Goal::LeafBrought},
    {.deed = Deed::LeafStored, .goal = Goal::LeafBrought},
    {.deed = Deed::WorkerHatched, .step = 4, .goal = Goal::WorkerBred},
    {.deed = Deed::JobsOpened, .step = 5},
    {.deed = Deed::LeavesForFungus, .provided = [] { return bool(Puntos.map.sourceleaf); }, .step = 6, .passes = 1},
    {.deed = Deed::LeavesForFungus, .step = 6},
    {.deed = Deed::LeafSourceChosen, .step = 7},
    {.deed = Deed::ChamberBuilt,
     .which = Chamber::Queen,
     .provided = [] { return Puntos.chambers[Chamber::Queen].level == 2; },
     .step = 9},
    {.deed = Deed::SoldierHatched, .step = 10, .goal = Goal::SoldierBred},
    {.deed = Deed::SoldierHatched, .provided = [] { return Puntos.colony.antsoldierpop > 5; }, .step = 11},
    {.deed = Deed::ArmyCalled, .provided = [] { return ArmyCommand::The()->currentarmy > 5; }, .step = 12},
    {.deed = Deed::ChamberBuilt, .which = Chamber::Parts, .step = 15},
    {.deed = Deed::BodyPartStored, .step = 16, .goal = Goal::PartCollected},
    // A player who already has the chamber for creatures isn't told to build it.
    {.deed = Deed::CreatureAttracted,
     .provided = [] { return Puntos.chambers[Chamber::Creatures].level > 0; },
     .step = 20,
     .passes = 1},
    {.deed = Deed::CreatureAttracted, .step = 20, .goal = Goal::CreatureAttracted},
    {.deed = Deed::ChamberBuilt, .which = Chamber::Creatures, .step = 21},
    // A player who defeats a creature early doesn't need more soldiers, so those steps are skipped.
    {.deed = Deed::CreatureDefeated, .step = 11, .passes = 2, .goal = Goal::CreatureDefeated},
    {.deed = Deed::CreatureDefeated, .step = 12, .passes = 1},
    {.deed = Deed::CreatureDefeated, .step = 13},
    {.deed = Deed::CreatureTamed, .goal = Goal::CreatureCaptured},
    {.deed = Deed::CreaturesFused, .step = 22, .goal = Goal::CreaturesFused},
    {.deed = Deed::RedAntDefeated, .goal = Goal::RedAntDefeated},
    {.deed = Deed::RedColonyDefeated, .goal = Goal::PheromoneCollected},
    {.deed = Deed::RedColonyDefeated, .goal = Goal::RedAnthillConquered},
    {.deed = Deed::TermiteDefeated, .goal = Goal::TermiteDefeated},
    {.deed = Deed::FireAntDefeated, .goal = Goal::FireAntDefeated},
    {.deed = Deed::FarmConquered, .goal = Goal::FarmConquered},
    {.deed = Deed::ConvoyOver,
     .provided = [] { return Puntos.map.aphidworkersarrived > 0; },
     .goal = Goal::ConvoyProtected},
    {.deed = Deed::ConvoyOver,
     .provided = [] { return Puntos.map.aphidworkersarrived == Convoy::workers; },
     .goal = Goal::ConvoyUnharmed},
    {.deed = Deed::RaidWon, .step = 17, .goal = Goal::RaidWon},
    {.deed = Deed::PheromoneWon, .goal = Goal::PheromoneCollected},
    {.deed = Deed::DefenceSeen, .step = 18},
    {.deed = Deed::DefendersAssigned, .step = 19},
    {.deed = Deed::SeedDug, .goal = Goal::PatchDug},
    {.deed = Deed::PlotHarvested, .goal = Goal::FlowerHarvested},
    {.deed = Deed::PetLevelled, .goal = Goal::PetLevelled},
    {.deed = Deed::CreatureDefeated, .daily = 0},
    {.deed = Deed::RaidPaid, .daily = 1},
    {.deed = Deed::AdvertWatched, .daily = 2},
    {.deed = Deed::TermiteDefeated, .daily = 3},
    {.deed = Deed::RedColonyDefeated, .daily = 4},
    {.deed = Deed::ConvoyOver, .daily = 5},
    {.deed = Deed::FireAntDefeated, .daily = 6},
};

}  // namespace

void Happened(Deed deed, int which) {
    ActivityBar::RaiseActivity(deed);
    // A deed completes only the current step: the step after it waits for another deed.
    const int step = Puntos.quests.tutindexcompleted;
    for (const Listener& listener : listeners) {
        if (listener.deed != deed || (listener.which != any && listener.which != which)) continue;
        if (listener.provided && !listener.provided()) continue;
        if (listener.goal) Quests::Reached(*listener.goal);
        if (listener.daily != none) Quests::UpdateDaily(listener.daily);
        if (listener.step != step || Puntos.quests.tutindexcompleted != step) continue;
        Puntos.quests.tutindexcompleted += listener.passes;
        Tutorial::TriggerNextTut();
    }
    if (deed != Deed::ChamberBuilt) return;
    // A level that no quest asks for counts as a leaf.
    if (!Quests::Reached({which, Puntos.chambers[which].level})) Quests::Reached(Goal::LeafBrought);
    Quests::PrepareDailies();
}
