#pragma once

#include <span>

#include "state/quests.h"
#include "texts/text.h"

/// A quest of the story as the game defines it. `Quest` holds the player's progress in it.
struct StoryQuest {
    Text text;
    int quant;
    Quest::Reward rewardid;
    int rewardammount;
    int num = 0;  // replaces "$num" in the text
};

/// A quest's index here is its number, also in saved colonies.
extern const std::span<const StoryQuest> storyQuests;
