#pragma once

#include "platform/stage/component.h"

/// The first arena grows dark, as a warning.
void DarkenGround();

/// One of eight leaves that carry ants through the great frog's flood. With two ants on it, it sinks, which can be seen
/// before the water comes.
class BearingLeaf : public Component {
public:
    int number = 0;  ///< 1 to 8

    void Created() override;
    void Frame() override;
};
