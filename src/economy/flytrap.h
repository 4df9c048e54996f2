#pragma once

#include "platform/stage/component.h"

/// The colony's own flytrap on the edge of the shop, from its first level on. Now and then it catches a fly.
class Flytrap : public Component {
public:
    void Frame() override;
};
