#pragma once

#include "platform/stage/colour.h"
#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

/// A colour, chosen with a finger: `<picker name="colour" size="320 240"/>`. In the field it gets stronger to the right
/// and brighter upwards; the strip beside it chooses the hue.
class Picker : public Widget {
public:
    Callback<void(const Colour& colour)> changed;

    Colour Value() const;
    /// Calls `changed` if it does change.
    void Set(const Colour& now);
    void SetSilently(const Colour& now);

    Vec2 OwnSize() const override { return {320, 240}; }
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    void TouchBegan(Vec2 place) override;
    void TouchMoved(Vec2 place) override;
    /// The finger scrolls the list around it: takes back what it has changed.
    void TouchLost() override { Choose(before); }

private:
    /// From 0 to 1. A grey has no hue, so the one that was chosen last is kept.
    struct Choice {
        float hue = 0, strength = 0, brightness = 1;
    };
    static Colour ColourOf(const Choice& choice);
    void Choose(const Choice& now);
    Area Field(Area full) const;
    Area Strip(Area full) const;

    Choice choice;
    Choice before;  // when the finger came down
    bool onStrip = false;
};
