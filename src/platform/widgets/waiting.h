#pragma once

#include "platform/stage/colour.h"
#include "platform/widgets/widget.h"

/// A ring of dots that turns while something is on its way: `<waiting name="asking" size="48"/>`
class Waiting : public Widget {
public:
    Colour colour = Colour::Hex(0x3d291b);

    Vec2 OwnSize() const override { return {48, 48}; }
    void Draw(Canvas& canvas, const Stand& stand) const override { DrawRing(canvas, stand.Box(), colour); }

    /// The same on anything else, such as a pressed button.
    static void DrawRing(Canvas& canvas, const Area& area, Colour colour);
};
