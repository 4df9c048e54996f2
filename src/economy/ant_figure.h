#pragma once

#include <string>

#include "economy/skin_manager.h"
#include "platform/widgets/widget.h"

/// An ant as it would look in a colour or a costume, on a window. It stands on the middle of its place:
///
///     <ant name="queen" of="queen" size="260 140" unit="80" walks="yes"/>     so many points to a map unit
/// `wears="123"` is a costume.
class AntFigure : public Widget {
public:
    Outfit outfit;

    void Draw(Canvas& canvas, const Stand& stand) const override;

private:
    friend struct AntElement;
    void Lay(Canvas& canvas, const Stand& stand, const Picture& piece, bool shadow) const;

    std::string ant = "ant";
    float unit = 75;
    bool walks = false;
};
