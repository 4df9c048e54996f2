#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/picture/drawn.h"

class Ribbon;

/// A way drawn along points as a smooth ribbon with round ends: a sand trail, a strip of undergrowth.
///
///     <trail points="0 0, 6 2, 12 1" width="3" style="sand"/>
///
/// Trails with the same order join where they meet, since all their edges lie below all their floors. A trail that
/// branches off in a curve rounds the corner between the two. `straight="yes"` keeps the corners at the points.
class Trail : public Drawn {
public:
    /// Points are relative to the object. Styles: "sand", "undergrowth".
    void Lay(std::string_view style, std::vector<Vec2> points, float width, bool smooth = true);

    Area Bounds() const override;
    void Prepare(const Area& near) const override;
    int Passes() const override { return static_cast<int>(bands.size()); }
    void Draw(Painter& painter, int pass) const override;

private:
    struct Band {
        Colour colour;
        std::shared_ptr<const Ribbon> ribbon;  // copies of a trail share it
    };
    std::vector<Band> bands;  // from the lowest up
};
