#pragma once

#include "platform/stage/colour.h"
#include "platform/stage/single.h"
#include "platform/stage/vec.h"

/// An upright rectangle, by its middle and its whole size.
struct Area {
    Vec2 middle;
    Vec2 size;

    float Left() const { return middle.x - size.x / 2; }
    float Right() const { return middle.x + size.x / 2; }
    float Bottom() const { return middle.y - size.y / 2; }
    float Top() const { return middle.y + size.y / 2; }
    /// Where a place lies in the area, 0 to 1 from the lower left. At is the reverse.
    Vec2 ShareOf(Vec2 place) const { return {(place.x - Left()) / size.x, (place.y - Bottom()) / size.y}; }
    Vec2 At(Vec2 share) const { return middle + (share - Vec2{0.5f, 0.5f}) * size; }
    /// Grows just enough to hold the place.
    void Include(Vec2 place) {
        const Vec2 low{std::min(Left(), place.x), std::min(Bottom(), place.y)};
        const Vec2 high{std::max(Right(), place.x), std::max(Top(), place.y)};
        *this = {(low + high) / 2, high - low};
    }
    bool Has(Vec2 place) const {
        return place.x >= Left() && place.x <= Right() && place.y >= Bottom() && place.y <= Top();
    }
    bool Meets(const Area& other) const {
        return Left() < other.Right() && other.Left() < Right() && Bottom() < other.Top() && other.Bottom() < Top();
    }
};

/// Looks at the map from above; its object's place is the middle of the screen. A scene without one draws no map.
/// In layouts: `<camera at="50 36" size="5"/>`.
class Camera : public Single<Camera> {
public:
    /// Half the height that is seen, in map units.
    float size = 5;
    /// The colour where nothing is drawn.
    Colour background = Colour::Hex(0x2b1d14);

    /// The part of the map that is seen.
    Area View() const;

    // Screen places are pixels from the lower left, viewport places 0 to 1 (see Window).
    Vec2 ToScreen(Vec2 map) const;
    Vec2 FromScreen(Vec2 screen) const;
    Vec2 ToViewport(Vec2 map) const;
    Vec2 FromViewport(Vec2 viewport) const;
};
