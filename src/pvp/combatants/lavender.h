#pragma once

#include "platform/stage/component.h"

class Button;
class Fighter;
class Label;

/// Lavender from the honeydew shop: once in each raid, nobody can hold or kill the player's ant for some seconds. This
/// component sits on the ant.
class Lavender : public Component {
public:
    void Created() override;

    void PressInvinc();

private:
    Routine StayInvincible(int seconds);

    Ref<Fighter> fighter;
    Ref<Button> button;
    Ref<Label> left;
};
