#include "economy/deeds.h"

#include "economy/quests.h"
#include "startup/tutorial.h"
#include "state/puntos.h"

namespace {

constexpr int any = -1, none = -1;

/// Somebody who waits for a deed. What is left out does not matter to them.
struct Listener {
    Deed deed;
    int which = any;
    bool (*provided)() = nullptr;
    int step = none;                 ///< of the guide: it goes on when it stands here
    int passes = 0;                  ///< further steps that are done by this, too
    std::array<int, 5> quests = {};  ///< story quests that count one more; 0, which is a chamber's, stands for none
};

const Listener listeners[] = {
    {.deed = Deed::ChamberBegun, .which = Chamber::Food, .step = 0},
    {.deed = Deed::LeftNest, .step = 1},
    {.deed = Deed::LeafCarriedHome, .step = 2},
    {.deed = Deed::LeafStored, .provided = [] { return Puntos.tutindexcompleted == 3; }, .step = 3, .quests = {1}},
    {.deed = Deed::WorkerHatched, .step = 4, .quests = {2, 5, 8, 22, 48}},
    {.deed = Deed::JobsOpened, .step = 5},
    {.deed = Deed::LeavesForFungus, .provided = [] { return bool(Puntos.sourceleaf); }, .step = 6, .passes = 1},
    {.deed = Deed::LeavesForFungus, .step = 6},
    {.deed = Deed::LeafSourceChosen, .step = 7},
    {.deed = Deed::ChamberBuilt,
     .which = Chamber::Queen,
     .provided = [] { return Puntos.queenchamberlv == 2; },
     .step = 9},
    {.deed = Deed::SoldierHatched, .step = 10, .quests = {10, 11, 29, 46}},
    {.deed = Deed::SoldierHatched, .provided = [] { return Puntos.antsoldierpop > 5; }, .step = 11},
    {.deed = Deed::ChamberBuilt, .which = Chamber::Parts, .step = 15},
    {.deed = Deed::BodyPartStored, .step = 16, .quests = {14}},
    {.deed = Deed::ChamberBuilt, .which = Chamber::Creatures, .step = 21},
    // Whoever defeats one early has no need of more soldiers.
    {.deed = Deed::CreatureDefeated, .step = 11, .passes = 2, .quests = {12, 20}},
    {.deed = Deed::CreatureDefeated, .step = 12, .passes = 1},
    {.deed = Deed::CreatureDefeated, .step = 13},
    {.deed = Deed::CreatureTamed, .quests = {27, 34, 54}},
};

}  // namespace

void Happened(Deed deed, int which) {
    // One deed is one step: what it leads to waits for the next one.
    const int step = Puntos.tutindexcompleted;
    for (const Listener& listener : listeners) {
        if (listener.deed != deed || (listener.which != any && listener.which != which)) continue;
        if (listener.provided && !listener.provided()) continue;
        for (int quest : listener.quests) {
            if (quest) Quests::UpdateQuest(quest);
        }
        if (listener.step != step || Puntos.tutindexcompleted != step) continue;
        Puntos.tutindexcompleted += listener.passes;
        Tutorial::TriggerNextTut();
    }
    if (deed == Deed::ChamberBuilt) Quests::UpdateQuest(Quests::QuestOfChamber(which, Puntos.ChamberLevel(which)));
}
