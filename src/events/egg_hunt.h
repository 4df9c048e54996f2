#pragma once

#include "platform/stage/single.h"

/// At Easter a painted egg lies on the meadow in place of the acorn: one at a time, ten a day.
class EggHunt : public Single<EggHunt> {
public:
    static constexpr int maxeggsperday = 10;

    void Created() override;
    void Started() override;
    /// Called when the ant has gathered the egg. While offline, the egg stays where it is.
    Handler GetEggRew();

private:
    void RespawnEgg();
    void Open();

    Ref<Object> egg;
};
