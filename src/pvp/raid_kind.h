#pragma once

#include <array>

/// The rules in which the kinds of raids differ: against another player, against Dr.Quorril's colony, and the test of
/// the player's own defence or of a clan mate's.
struct RaidKind {
    bool counts;    ///< it costs a battle token, and loot, pheromones and the loss of soldiers are permanent
    bool rated;     ///< both ratings, the battle statistics and the opponent's records change
    bool invented;  ///< a made-up colony without an owner: no clan, no record, and its ants are always blue
    /// Percentages of the colony destroyed that win a star and a pheromone each. Reaching the first one is a victory.
    std::array<float, 3> prizes;

    /// The kind of the current raid, or of the one that is about to begin.
    static const RaidKind& Now();
    int PrizesAt(float destroyed) const;
};
