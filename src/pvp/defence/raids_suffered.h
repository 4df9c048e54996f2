#pragma once

#include <vector>

#include "state/raid.h"

/// What has come of the raids that were suffered while the player was away.
struct RaidsSuffered {
    struct Row {
        Attacks raid;
        bool earned = false;  ///< a pheromone, since the defence held
    };
    std::vector<Row> newest;  ///< three at most, the last raid first; none when no report could be believed

    /// Settles all of them at once: losses, rating and pheromones are in `Puntos`, everything is saved, and the reports
    /// go.
    static RaidsSuffered Settle();
};
