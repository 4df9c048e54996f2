#pragma once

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

    // --- Today ---
    /// Draws four new ones and saves them; or goes on with those that were loaded.
    static void GenerateDailies(bool save);

private:
    static void PrepareDailies();
};
