#pragma once

#include <string>

#include "economy/skin_manager.h"
#include "platform/widgets/widget.h"

/// Shows in a window how an ant looks in a colour or a costume. The ant is centred on its place:
///
///     <ant name="queen" of="queen" size="260 140" unit="80" walks="yes"/>
///
/// `unit` is how many points a map unit measures, and `wears="123"` is a costume.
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
