#pragma once

#include "platform/stage/single.h"

/// What the colony gets for a vinegaroon: insect parts, and a window that tells how many.
class VineReward : public Single<VineReward> {
public:
    void Created() override;

    /// Pays, and saves its death, as soon as the server answers; while offline, both wait. A player who leaves the map
    /// before that finds the vinegaroon alive.
    void Pay(Vec2 fellAt);

private:
    void Give(Vec2 fellAt);
};
