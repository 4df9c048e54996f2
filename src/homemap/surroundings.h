#pragma once

#include "platform/picture/decor_chance.h"
#include "platform/stage/component.h"

class MovePlayer;

/// The sounds around the player's ant: rain and thunder outdoors, bees near their hive, its own steps. It sits on the
/// camera, beside `Daylight`, which shows the weather.
class Surroundings : public Component {
public:
    void Created() override;
    void Started() override;
    void LateFrame() override;
    void Disabled() override;

private:
    Routine Thunder();
    void HearFeet(const MovePlayer& player);

    Ref<Object> hive;
    bool storm = false;  // it rains where the ant is
    Vec2 before;         // where the ant was in the last frame
    float way = 0;       // walked since its last step was heard
    DecorChance chance{3};
};
