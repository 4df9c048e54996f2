#pragma once

#include "platform/stage/single.h"

/// What the colony gets for a vinegaroon: insect parts, and a window that tells how many.
class VineReward : public Single<VineReward> {
public:
    void Created() override;

    /// Once the server has heard of its death. Without a line there is no reward, and the vinegaroon is back when the
    /// map opens again.
    Handler Pay(Vec2 fellAt);
};
