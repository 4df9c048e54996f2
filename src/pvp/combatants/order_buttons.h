#pragma once

#include <array>

#include "platform/stage/component.h"

/// The buttons for the orders that soldiers can be given in a raid, and the number of soldiers. Calling and dismissing
/// them share one place on the screen, and so do attack and retreat, since only one of each pair is possible at a time.
class OrderButtons : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    /// The last tap at a place. A player who keeps tapping doesn't mean the other order, whose button has just appeared
    /// under their finger.
    struct Last {
        const char* order = nullptr;  ///< the name of the button
        double tap = -1;              ///< seconds
    };
    std::array<Last, 2> last;  // one for each place
};
