#pragma once

#include <string_view>

#include "platform/picture/canvas.h"
#include "platform/widgets/widget.h"

/// A picture of the interface, whole or filled to a share: icons, bars, countdowns.
///
/// The picture keeps its proportions and fits into `size`; with `covers` it fills all of it and may extend beyond it.
/// Only pictures that are made for it are stretched.
///
///     <image name="icon" picture="icon/leaf" size="32"/>
///     <bar name="progress" size="620 18"/>      a groove that fills from the left; `colour="red"`, "honey" or "blue"
class Image : public Widget {
public:
    /// Null shows nothing.
    const Picture* picture = nullptr;
    /// Drawn behind it, and always whole: the groove of a bar.
    const Picture* groove = nullptr;
    Colour tint;
    /// How much of it shows, 0 to 1: from the left, or clockwise.
    float fill = 1;
    bool clockwise = false;
    bool flip = false;

    void Show(std::string_view name) { picture = name.empty() ? nullptr : &Pictures::Get(name); }

    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
};
