#pragma once

#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// What lies far below and shows past the edges of the ground. Its picture stands on the object, which may follow the
/// camera for a part of its way; to paint nothing in vain, only `gaps` are drawn, each as left, low, right, high:
///
///     <depth picture="tree/depth" gaps="-40 140 -12 270, 3 140 80 226"/>
class Depth : public Drawn {
public:
    void Show(std::string_view picture);
    void Open(Vec2 low, Vec2 high);

    Area Bounds() const override { return bounds; }
    void Prepare(const Area& near) const override;
    void Draw(Painter& painter, int pass) const override;
    bool OnSmallMap() const override { return false; }

private:
    const Picture* picture = &Pictures::White();
    std::vector<Area> gaps;
    Area bounds;
};
