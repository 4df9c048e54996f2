#pragma once

#include "platform/stage/component.h"

/// A background that moves only partly with the camera, so that it seems to be far away.
class Parallax : public Component {
public:
    /// How much of the camera's movement it follows, vertically and horizontally.
    float parallaxfx = 0.5f, parallaxfxside = 0.5f;

    void Activate(bool now) { init = now; }

    void Started() override;
    void LateFrame() override;

private:
    Vec2 start;
    bool init = false;
};
