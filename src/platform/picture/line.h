#pragma once

#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// A line between points that move: a tongue, a thread, a rope. The points are places on the map, or objects that the
/// line follows; objects that were deleted are left out.
class Line : public Drawn {
public:
    float width = 0.2f;
    /// Repeats a picture along the line, instead of a plain colour.
    void Show(std::string_view strung) { picture = &Pictures::Repeated(strung); }

    void SetPoints(std::vector<Vec2> points);
    void Between(std::vector<Ref<Object>> objects);

    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;

private:
    std::vector<Vec2> Points() const;

    const Picture* picture = nullptr;
    std::vector<Vec2> places;
    std::vector<Ref<Object>> objects;
};
