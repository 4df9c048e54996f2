#pragma once

#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

/// A switch: `<toggle name="music" on="yes"/>`
class Toggle : public Widget {
public:
    Callback<void(bool on)> changed;

    bool On() const { return on; }
    /// Calls `changed` if it does change.
    void Set(bool now);
    void SetSilently(bool now) { on = now; }

    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    bool Has(Vec2 inside, Vec2 full) const override;
    void TouchBegan(Vec2) override { touched = true; }
    void TouchEnded(Vec2 place) override;
    void TouchLost() override { touched = false; }

private:
    bool on = false, touched = false;
};
