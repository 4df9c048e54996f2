#pragma once

#include "platform/stage/component.h"

/// The buttons for the orders that soldiers can be given in a raid, and the number of soldiers. Calling and dismissing
/// them share one place on the screen, and so do attack and retreat, since only one of each pair is possible at a time.
class OrderButtons : public Component {
public:
    void Created() override;
    void Frame() override;
};
