#pragma once

#include "platform/stage/component.h"

/// Harms whoever stays in it, in every physics step. It sits on an object with a trigger, below the one whose weapon it
/// is; show and hide that object.
class DeadlyArea : public Component {
public:
    int motive = 0;  ///< what the player reads who dies of it
    int damage = 1;  ///< of each step, where that costs hit points

    void OverlapBegin(const Touch& touch) override { OverlapStay(touch); }
    void OverlapStay(const Touch& touch) override;
};
