#pragma once

#include "platform/stage/component.h"

/// A fly that is after one ant: it kills the player's own where it touches it, and the small frogs want it. See
/// FrogBossColor.
class FrogFly : public Component {
public:
    /// Comes from behind the ant, as the frog sees it.
    void FlyFollowPlayer(Object& ant);
    void Frame() override;
    void Disabled() override;

    bool dark = false;

private:
    Ref<Object> prey;
    bool buzzes = false;  // only the player's own is heard
};
