#pragma once

#include "platform/stage/component.h"

/// Tells the player whether the door to the next boss is shut or open, and where the open one is. Hidden while the door
/// itself can be seen.
class DoorSign : public Component {
public:
    void Frame() override;

private:
    void Show(const char* face) const;
};
