#pragma once

#include "platform/stage/component.h"

/// A background that follows the camera for a part of its way, so that it seems to lie far behind.
class Parallax : public Component {
public:
    /// Shares of the camera's way, upward and sideward.
    float parallaxfx = 0.5f, parallaxfxside = 0.5f;

    void Activate(bool now) { init = now; }

    void Started() override;
    void LateFrame() override;

private:
    Vec2 start;
    bool init = false;
};
