#pragma once

#include "platform/stage/component.h"

/// What the soldiers of a raid can be told now, and how many there are. Calling and dismissing them share a place, and
/// so do attack and retreat: only one of each can be meant.
class OrderButtons : public Component {
public:
    void Created() override;
    void Frame() override;
};
