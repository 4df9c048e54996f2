#pragma once

#include <string_view>
#include <vector>

#include "platform/stage/component.h"

class Image;

/// Marks on the small map: nest, sources, the wild creature, the vinegaroon, the aphids' farm, the defence point and
/// the player. It belongs to the map's widget.
class MapMarks : public Component {
public:
    void Frame() override;

private:
    void Mark(std::string_view picture, float size, Vec2 place, float turn = 0);

    std::vector<Ref<Image>> marks;
    size_t used = 0;
};
