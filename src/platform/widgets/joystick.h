#pragma once

#include "platform/widgets/widget.h"

/// A ring on the screen with a knob to pull: `<joystick name="steer" anchor="left bottom" at="48 48"/>`
class Joystick : public Widget {
public:
    Joystick() { quick = true; }

    /// At most 1 long, and exactly 0 while nobody pulls.
    Vec2 Direction() const { return direction; }
    /// A finger is down on it, even if it doesn't pull.
    bool Held() const { return held; }

    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    bool Has(Vec2 inside, Vec2 full) const override { return shown && inside.Length() <= full.x / 2; }
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    void TouchEnded(Vec2) override { TouchLost(); }
    void TouchLost() override;
    void Disabled() override;

private:
    Vec2 direction;
    bool held = false;
};
