#pragma once

#include "platform/stage/single.h"

/// The egg from which the player's ant hatches, at first and after a death. It always takes 3 seconds.
class PlayerEggBorner : public Single<PlayerEggBorner> {
public:
    void Enabled() override;

private:
    Routine Hatch();
};
