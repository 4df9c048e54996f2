#pragma once

#include <string>

#include "platform/stage/single.h"
#include "state/story_quests.h"

/// Progress of the story quests, and today's four out of seven daily ones. Counting needs neither a window nor a scene.
/// One class, two files: `quests` (the story), `dailies`.
class Quests : public Single<Quests> {
public:
    void Created() override;
    void Started() override;

    // --- The story ---
    /// Counts one event for the story quest with this index.
    static void UpdateQuest(int questindex);
    /// Counts one more for all story quests with this goal. False if there are none.
    static bool Reached(const Goal& goal);
    /// Credits the levels that chambers already have, and the termites that were defeated so far.
    static void QuestChecker();
    static std::string TextOf(int questindex);

    // --- Today ---
    /// Call it when the home map opens and when a chamber is built: there are no daily quests before the chamber for
    /// food.
    static void PrepareDailies();
    /// Draws four new quests and saves them. Without `save`, continues with the loaded ones if there are any.
    static void GenerateDailies(bool save);
    /// Counts for one of the seven, if it is among today's and not all four have been claimed.
    static void UpdateDaily(int questindex, int amm = 1);
    static std::string DailyTextOf(int questindex);
};
