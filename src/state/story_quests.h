#pragma once

#include <span>

#include "state/quests.h"
#include "texts/text.h"

/// What counts for a quest of the story: something that the colony does, or a chamber that reaches a level.
struct Goal {
    enum Feat {
        LeafBrought,
        WorkerBred,
        SoldierBred,
        CreatureDefeated,
        PartCollected,
        RaidWon,
        PheromoneCollected,
        CreatureAttracted,
        RedAntDefeated,
        CreatureCaptured,
        CreaturesFused,
        RedAnthillConquered,
        FireAntDefeated,
        FarmConquered,
        ConvoyProtected,
        ConvoyUnharmed,
        TermiteDefeated,
        PatchDug,
        FlowerHarvested,
        PetLevelled,
        ChamberBuilt,
    };
    Feat feat;
    int chamber = 0, level = 0;  ///< of `ChamberBuilt`

    constexpr Goal(Feat feat) : feat(feat) {}
    constexpr Goal(int chamber, int level) : feat(ChamberBuilt), chamber(chamber), level(level) {}
    constexpr bool operator==(const Goal&) const = default;
};

/// A quest of the story as the game defines it. `Quest` holds the player's progress in it.
struct StoryQuest {
    Text text;
    int quant;
    Quest::Reward rewardid;
    int rewardammount;
    Goal goal;  ///< each time it is reached, the quest counts one more
};

/// A quest's index here is its number, also in saved colonies: new ones go to the end.
extern const std::span<const StoryQuest> storyQuests;
