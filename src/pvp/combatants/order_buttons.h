#pragma once

#include <array>

#include "platform/stage/component.h"

/// What the soldiers of a raid can be told now, and how many there are. Calling and dismissing them share a place, and
/// so do attack and retreat: only one of each can be meant.
class OrderButtons : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    /// When either place was pressed last: whoever taps twice does not mean the order that has just come there.
    std::array<double, 2> told{-1, -1};
};
