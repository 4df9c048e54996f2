#pragma once

#include "platform/services/database.h"

/// The colony as other players find it when they raid it, and the reports that raiders leave.
class RaidRecord {
public:
    /// Updates what raiders find, and the values for the search for opponents and the leaderboards.
    static void Save();

    // --- A raid of the player's own ---
    /// For the next few minutes, the search sends nobody else to the same opponent.
    static void MarkOpponent();
    /// Saves what the raid has changed in `Puntos`: ants, stocks, pheromones and, if it was `rated`, the rating. The
    /// player's absence goes on: what the workers gathered during it is paid on the home map.
    static void SaveOutcome(bool rated);
    /// Leaves a report for the opponent, with the loot that `Puntos` has, and changes the opponent's rating, stakes and
    /// shield accordingly. `Puntos` is read at once. There is no need to wait for this: it continues after the raid's
    /// scene, and after a broken connection.
    static Handler Report(float destroyed, int elochange);

    // --- Raids suffered ---
    /// Reads the reports of raids during the player's absence into `Puntos`: at most 25, and only possible ones. False
    /// if they couldn't be read.
    static Answer<bool> ReadRaids();
    /// The player has seen and paid for them: removes those that were read. Later ones stay for the next time.
    static void ForgetRaids();
};
