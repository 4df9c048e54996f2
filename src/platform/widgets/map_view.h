#pragma once

#include "platform/widgets/widget.h"

/// A part of the map, small, with its marks (see DrawLayer::Map): `<map name="map" size="360 300" middle="31 40"
/// reach="70"/>`
class MapView : public Widget {
public:
    /// The place on the map that is in the middle, and how far it is from there to the upper edge.
    Vec2 middle;
    float reach = 50;

    void Draw(Canvas& canvas, const Stand& stand) const override;
};
