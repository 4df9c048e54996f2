#pragma once

#include <vector>

#include "platform/stage/component.h"

class Line;

/// Draws a frog's tongue, from the frog's middle to this object, its tip. The tip's scale sets its thickness.
///
/// The tip has a child "end", and a sibling "flash".
class FrogTongue : public Component {
public:
    void Created() override;
    void LateFrame() override;

    /// The tongue is out of the mouth, and drawn.
    bool out = false;
    /// A flash at the tip: the tongue has brought in something that hurts the frog.
    void Flash();

private:
    struct Strand {
        Ref<Line> line;
        float aside;
    };
    std::vector<Strand> strands;
    Ref<Object> flash;
};
