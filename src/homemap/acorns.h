#pragma once

#include "platform/stage/single.h"

/// The acorn that lies somewhere new each time it is found, up to ten times a day.
class Acorns : public Single<Acorns> {
public:
    int maxeggsperday = 10;
    float mult = 7;  ///< the reward, in percent of the chamber's capacity

    void Created() override;
    void Started() override;
    /// Called when the ant has gathered the acorn, which holds fungus, leaves or seeds.
    void Gathered();

private:
    void Dress();
    void RespawnEgg();
    Ref<Object> acorn;
};
