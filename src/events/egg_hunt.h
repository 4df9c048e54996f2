#pragma once

#include "platform/stage/single.h"

/// At Easter painted eggs lie about in place of the acorn: one at a time, ten a day.
class EggHunt : public Single<EggHunt> {
public:
    static constexpr int maxeggsperday = 10;

    void Started() override;
    /// The ant has gathered one.
    Handler GetEggRew();
};
