#pragma once

#include "platform/stage/component.h"

/// Cleans up when the map opens again after a raid or a fight with friends. What was won there has been booked already;
/// what only concerned the fight is reset.
class Homecoming : public Component {
public:
    void Started() override;
};
