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
    /// Whoever taps on does not mean the other order, which has just come under his finger.
    struct Last {
        const char* order = nullptr;  ///< that was given there
        double tap = -1;              ///< seconds
    };
    std::array<Last, 2> last;  // at either place
};
