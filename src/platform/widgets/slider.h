#pragma once

#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

/// A value between two limits, chosen by pulling a knob: `<slider name="workers" size="300 0" limits="0 20"/>`. It
/// moves in whole numbers.
class Slider : public Widget {
public:
    Callback<void(float value)> changed;

    float Value() const { return value; }
    /// Keeps to the limits; calls `changed` if it does change.
    void Set(float now);
    void SetSilently(float now) { value = Allowed(now); }
    float Least() const { return least; }
    float Most() const { return most; }
    /// Moves the value into the limits if needed, without calling `changed`.
    void SetLimits(float from, float to);

    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    bool Has(Vec2 inside, Vec2 full) const override;
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    /// The finger scrolls the list around it: takes back what it has changed.
    void TouchLost() override { Set(before); }

private:
    float Allowed(float wanted) const;
    float value = 0, least = 0, most = 1;
    float before = 0;  // when the finger came down
};
