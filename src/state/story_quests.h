#pragma once

#include <span>

#include "state/quests.h"
#include "texts/text.h"

/// A quest of the story as it is written; `Quest` is one that somebody is on.
struct StoryQuest {
    Text text;
    int quant;
    Quest::Reward rewardid;
    int rewardammount;
    int num = 0;  // for "$num" in the text
};

/// A quest's place here is its number, also in saved colonies.
extern const std::span<const StoryQuest> storyQuests;
