#pragma once

#include "units/hazard.h"

/// Harms whoever stays in it, in every physics step. It sits on an object with a trigger, below the one whose weapon it
/// is; show and hide that object.
class DeadlyArea : public Hazard {
public:
    DeadlyArea() : Hazard(Weapon::Area, 1) {}

    void OverlapBegin(const Touch& touch) override { OverlapStay(touch); }
    void OverlapStay(const Touch& touch) override { Reach(touch.otherCollider); }
};
