#pragma once

#include <string_view>

#include "units/warning.h"

/// Marks the way along which a boss will rush, with a round end at its start and at its goal. It stays where it was
/// laid, wherever the boss goes. Its object holds parts/lane.
class Lane : public Warning {
public:
    void Created() override;
    void LateFrame() override;
    void Lead(Vec2 from, Vec2 to, float halfWidth);
    /// Draws the furrow behind the boss, who has come as far as `place`. Also works after the mark was hidden.
    void Plough(Vec2 place);
    /// The particles that the furrow is made of, one for each step.
    std::string_view furrow = "ploughed";

private:
    Vec2 from, to;
    float ploughed = 0;  // map units from the start that are ploughed already
};
