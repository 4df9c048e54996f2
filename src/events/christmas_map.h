#pragma once

#include <vector>

#include "platform/picture/decor_chance.h"
#include "platform/stage/single.h"

/// The meadow at Christmas: ice on the pond with somebody under it who watches the player's ant, a block of ice for a
/// spring, winter in the wood behind the tree, and on the tree lights that wake at night. The snow is Daylight's.
/// Without the feast none of it is there.
class ChristmasMap : public Single<ChristmasMap> {
public:
    void Started() override;
    void Frame() override { MovePupils(); }

private:
    static void Freeze();
    void MovePupils();
    static Routine FloatObject(Ref<Object> object);
    Routine Twinkle();
    void ShowLights(bool lit);

    Ref<Object> eyes, garlands;
    DecorChance chance{24};
};
