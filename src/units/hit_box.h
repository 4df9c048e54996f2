#pragma once

#include "platform/stage/component.h"

/// Where a creature can be reached by sprays, on the layer of its side. It sits on a trigger below the creature.
class HitBox : public Component {
public:
    void Enabled() override;
};
