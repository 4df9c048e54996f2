#pragma once

#include "platform/stage/component.h"

/// The map opens again after a raid or a room of friends. Whatever was won there is booked already; what only concerned
/// the fight is forgotten.
class Homecoming : public Component {
public:
    void Started() override;
};
