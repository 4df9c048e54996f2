#pragma once

#include "platform/stage/vec.h"

class Widget;

/// Where the player has put a control for the thumbs. This device remembers it as a share of the screen, which is the
/// same place in a window of any size.
struct ChosenPlace {
    Vec2& share;        // from the lower left; (0, 0) if the player has never moved the control
    const char *x, *y;  // names of the settings

    /// False if the player has never moved it, or if an earlier version has saved another kind of place.
    bool Known() const;
    /// On the canvas, where the middle of the control belongs. `start` is its place in the layout, which counts until
    /// the player moves it.
    Vec2 MiddleOf(const Widget& control, Vec2 start) const;
    void Choose(Vec2 middle) const;
};
