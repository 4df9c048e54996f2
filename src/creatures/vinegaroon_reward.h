#pragma once

#include "platform/stage/single.h"

/// What the colony gets for a vinegaroon: insect parts, and a window that tells how many.
class VineReward : public Single<VineReward> {
public:
    void Created() override;

    /// Once the server has heard of its death: without a connection the reward waits. Who leaves the map before finds
    /// the vinegaroon alive.
    void Pay(Vec2 fellAt);

private:
    void Give(Vec2 fellAt);
};
