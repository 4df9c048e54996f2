#pragma once

#include <string_view>

#include "units/warning.h"

/// Marks the way that something will take, with a round end where it sets off and where it arrives. It stays where it
/// was laid, whatever its boss does. Its object holds parts/lane.
class Lane : public Warning {
public:
    void Created() override;
    void LateFrame() override;
    void Lead(Vec2 from, Vec2 to, float halfWidth);
    /// Whoever takes it has come as far as this, also after the mark was hidden: behind him lies a furrow.
    void Plough(Vec2 place);
    /// What that is: particles, one for each step.
    std::string_view furrow = "ploughed";

private:
    Vec2 from, to;
    float ploughed = 0;  // of its length
};
