#pragma once

#include <span>
#include <vector>

#include "platform/picture/painter.h"

/// A band along points with soft edges and round ends, made of four-cornered pieces.
class Ribbon {
public:
    /// Everything laid from now on shows this picture, repeated along the way and `height` high.
    void String(const Picture& repeated, float height);
    /// `soft` is the width of the fading edge.
    void Lay(std::span<const Vec2> points, float width, float soft);

    /// Draws what can be seen, moved by `shift`.
    void Draw(Painter& painter, Vec2 shift, const Colour& colour) const;
    Area Bounds() const { return bounds; }
    const Picture& Shown() const { return *picture; }

private:
    // A place on the band, and its direction there: the band's own coordinates run along and across it.
    struct Spot {
        Vec2 place, along;
        float at, wide;
    };
    // A corner of a round end's rim, in the coordinates of a spot.
    struct Rim {
        Vec2 place, outward;
    };
    Painter::Corner At(const Spot& spot, Vec2 local, bool covered) const;
    void Strip(const Spot& a, const Spot& b, float from, float to, bool fromCovered, bool toCovered);
    void Fan(const Spot& middle, std::span<const Rim> rim, float soft);

    std::vector<Painter::Corner> corners;  // colour: 0 where the edge has faded
    const Picture* picture = &Pictures::White();
    Vec2 onPicture{0, 0};  // how much of the picture one unit along and across takes
    Area bounds;
};

/// A smooth curve through all points, in steps of about `step`.
std::vector<Vec2> Smooth(std::span<const Vec2> points, float step);
