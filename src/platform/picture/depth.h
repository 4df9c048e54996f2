#pragma once

#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// A picture of what lies far below the ground and is seen past its edges. The picture is drawn at the object's place,
/// which may move partly with the camera, so that it seems far away. Only the `gaps` in the ground are drawn, which
/// saves work; each is given as left, bottom, right, top:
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
