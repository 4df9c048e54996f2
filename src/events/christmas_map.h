#pragma once

#include "platform/stage/single.h"

/// The meadow at Christmas: snow, ice on the pond with somebody under it, lights on the tree by night.
class ChristmasMap : public Single<ChristmasMap> {
public:
    void Started() override;
};
