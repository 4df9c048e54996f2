#pragma once

#include <vector>

#include "platform/stage/component.h"

class Line;

/// How a frog's tongue is seen, from the frog's middle to this object, its tip. It is as thick as the tip's scale says.
///
/// Below the tip lies its "end", and beside it the "flash".
class FrogTongue : public Component {
public:
    void Created() override;
    void LateFrame() override;

    /// It has come out.
    bool out = false;
    /// Where the tip is: it has brought in what it should have left alone.
    void Flash();

private:
    struct Strand {
        Ref<Line> line;
        float aside;
    };
    std::vector<Strand> strands;
    Ref<Object> flash;
};
