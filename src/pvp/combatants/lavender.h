#pragma once

#include "platform/stage/component.h"

class Button;
class Fighter;
class Label;
class Sprite;

/// Lavender from the honeydew shop: once a raid, nobody can hold or kill the player's ant for some seconds. It sits on
/// the ant.
class Lavender : public Component {
public:
    void Created() override;
    void LateFrame() override;

    void PressInvinc();

private:
    Routine Invinc(int seconds);

    Ref<Fighter> fighter;
    Ref<Sprite> ant, white;  // the one lies over the other
    Ref<Object> inviflower;
    Ref<Button> button;
    Ref<Label> left;
};
