#pragma once

#include "platform/services/database.h"

/// What other players meet when they raid this colony, and what raiders and those who were raided tell each other.
class RaidRecord {
public:
    /// Brings the picture of the colony up to date, with the values by which opponents and leaderboards find it.
    static void Save();

    // --- A raid of the player's own ---
    /// For the next minutes nobody else is sent to the same opponent.
    static void MarkOpponent();
    /// What the raid has changed in `Puntos`: ants, stocks, pheromones and, if it was `rated`, the rating. The time
    /// that the workers gathered meanwhile stays to be paid on the home map.
    static void SaveOutcome(bool rated);
    /// Leaves a report with the opponent, who has lost the loot that `Puntos` names, and has the opponent's rating,
    /// stakes and shield follow it. `Puntos` is read at once. Nobody has to wait: it goes on without the raid's scene,
    /// and while the line is cut.
    static Handler Report(float destroyed, int elochange);

    // --- Raids suffered ---
    /// Reads those of the player's absence into `Puntos`: at most 25, and none that no raid can have come to. False
    /// when the read failed.
    static Answer<bool> ReadRaids();
    /// They were shown and paid for: those that were read go, later ones stay for the next time.
    static void ForgetRaids();
};
