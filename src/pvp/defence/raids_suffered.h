#pragma once

#include <vector>

#include "state/raid.h"

/// The results of the raids against the colony while the player was away.
struct RaidsSuffered {
    struct Row {
        Attacks raid;
        bool earned = false;  ///< a pheromone, since the defence held
    };
    std::vector<Row> newest;  ///< three at most, the latest raid first; empty if no report was plausible

    /// Settles all of them at once: applies losses, rating and pheromones to `Puntos`, saves everything and deletes the
    /// reports.
    static RaidsSuffered Settle();
};
