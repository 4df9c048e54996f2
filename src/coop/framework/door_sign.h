#pragma once

#include "platform/stage/component.h"

/// Tells wherever the player's ant stands whether the door to the next boss is shut or open, and then where it is,
/// until it can be seen.
class DoorSign : public Component {
public:
    void Frame() override;

private:
    void Show(const char* face) const;
};
