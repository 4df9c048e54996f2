#pragma once

#include <vector>

#include "platform/picture/decor_chance.h"
#include "platform/stage/single.h"

/// The meadow at Christmas: a frozen pond with a creature under the ice that watches the player's ant, a block of ice
/// in place of the spring, a wintry wood behind the tree, and lights on the tree that go on at night. `Daylight` adds
/// the snow. Without the Christmas event, none of this is loaded.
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
