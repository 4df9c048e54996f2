#pragma once

#include "platform/stage/component.h"

class Button;

/// The buttons that command the soldiers in a room of friends, and the number of soldiers. While their lock is open, a
/// tap on the map moves them.
class RoomOrders : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Handles a tap on the map. True if the ant must not react to it.
    static bool TakesTap();
};
