#pragma once

#include "platform/stage/single.h"

/// The acorn that lies somewhere new each time it is found, up to ten times a day.
class Acorns : public Single<Acorns> {
public:
    int maxeggsperday = 10;
    float mult = 7;  ///< the reward, in percent of what the chamber holds

    void Created() override;
    void Started() override;
    /// The ant has gathered it: fungus, leaves or seeds.
    void GetEggRew();

private:
    void Dress();
    void RespawnEgg();
    Ref<Object> acorn;
};
