#pragma once

#include "platform/widgets/widget.h"

/// A ring on the screen with a knob to pull: `<joystick name="steer" anchor="left bottom" at="48 48"/>`
class Joystick : public Widget {
public:
    /// Whether a touch elsewhere on the screen moves the joystick there.
    bool follows = true;

    /// At most 1 long, and exactly 0 while nobody pulls.
    Vec2 Direction() const { return direction; }

    /// Moves its middle to a place on the screen, but only so far that the whole joystick stays visible.
    void MoveTo(Vec2 screen);
    Vec2 ScreenPlace() const;

    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    bool Has(Vec2 inside, Vec2 full) const override { return shown && inside.Length() <= full.x / 2; }
    void TouchBegan(Vec2 place) override { TouchMoved(place); }
    void TouchMoved(Vec2 place) override;
    void TouchEnded(Vec2) override { direction = {}; }
    void TouchLost() override { direction = {}; }
    void Disabled() override;

private:
    Vec2 direction;
};
