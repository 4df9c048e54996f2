#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

class Ribbon;

/// One of the strips that a trail is made of, from the lowest up.
struct TrailBand {
    float wider = 0;  ///< than the trail, on both sides together
    Colour colour;
    float soft = 0.025f;  ///< width of the fading edge
    std::string picture;  ///< strung along the trail and repeated, instead of a plain colour
    float shown = 1;      ///< share of the trail's width, from the middle
};

/// A way drawn along points as a smooth ribbon with round ends: a sand trail, a brook.
///
///     <trail points="0 0, 6 2, 12 1" width="3" style="water"/>
///     <trail points="0 0, 6 2, 12 1" width="2 1" picture="trail/pebbles"/>      narrower at its end
///     <trail oval="8.8 7.2" style="chamber"/>
///
/// Trails with the same order join where they meet, since all their outlines lie below all their floors. A trail that
/// branches off in a curve rounds the corner between the two. `straight="yes"` keeps the corners at the points.
class Trail : public Drawn {
public:
    /// Points are relative to the object. Styles: "sand", "chamber", "undergrowth", "water", or the name of a picture.
    void Lay(std::string_view style, std::vector<Vec2> points, float width, bool smooth = true, float growth = 1);
    void LayOval(std::string_view style, Vec2 size);

    Area Bounds() const override;
    void Prepare(const Area& near) const override;
    int Passes() const override { return static_cast<int>(bands.size()); }
    void Draw(Painter& painter, int pass) const override;

private:
    struct Band {
        Colour colour;
        std::shared_ptr<const Ribbon> ribbon;  // copies of a trail share it
    };
    std::vector<Band> bands;
};
