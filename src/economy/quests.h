#pragma once

#include <string>

#include "platform/stage/single.h"

/// Progress of the story quests, and today's four out of seven daily ones. Counting needs neither a window nor a scene.
/// One class, two files: `quests` (the story), `dailies`.
class Quests : public Single<Quests> {
public:
    void Created() override;
    void Started() override;

    // --- The story ---
    /// Counts one event for the story quest with this index.
    static void UpdateQuest(int questindex);
    /// Completes a termite quest when enough termites have fallen.
    static void UpdateTermiteQuest(int questindex);
    /// The quest that a chamber's new level completes; levels without one of their own credit quest 1.
    static int QuestOfChamber(int chamber, int level);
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
