#pragma once

#include <array>

/// What sets the kinds of raids apart: against another player, against Dr.Quorril's colony, and the test of one's own
/// defence or of a clan mate's.
struct RaidKind {
    bool counts;    ///< it costs a battle token; loot, pheromones and the soldiers that were lost are kept
    bool rated;     ///< both ratings, the battle statistics and the opponent's records change
    bool invented;  ///< nobody's colony: it has no clan, no record, and its ants are always blue
    /// So many percent of the colony win a star and a pheromone each. The first is the victory.
    std::array<float, 3> prizes;

    /// The one that runs, or is about to begin.
    static const RaidKind& Now();
    int PrizesAt(float destroyed) const;
};
