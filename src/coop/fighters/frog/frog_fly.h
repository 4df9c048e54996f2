#pragma once

#include "platform/stage/component.h"

/// A fly that follows one ant. It kills the player's own ant by touching it, and the small frogs want to eat it: see
/// FrogBossColor.
class FrogFly : public Component {
public:
    /// Appears behind the ant, seen from the great frog, and follows it.
    void FlyFollowPlayer(Object& ant);
    void Frame() override;
    void Disabled() override;

    bool dark = false;

private:
    Ref<Object> prey;
    bool buzzes = false;  // only the fly that follows the player's own ant is heard
};
