#pragma once

#include "platform/stage/component.h"

/// What the player brings home when the map opens again: the rewards of won rooms and raids. What only concerned the
/// fight is forgotten.
class Homecoming : public Component {
public:
    void Started() override;
};
