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
    /// Credits what the chambers and the termites already stand at.
    static void QuestChecker();
    static std::string TextOf(int questindex);

    // --- Today ---
    /// When the home map opens, or a chamber: without the one for food nobody is given any.
    static void PrepareDailies();
    /// Draws four new ones and saves them; or goes on with those that were loaded.
    static void GenerateDailies(bool save);
    /// Counts for one of the seven, if it is among today's and not all four have been claimed.
    static void UpdateDaily(int questindex, int amm = 1);
    static std::string DailyTextOf(int questindex);
};
