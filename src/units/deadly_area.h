#pragma once

#include "units/hazard.h"

/// Harms every fighter in it, in every physics step. It sits on an object with a trigger, below the fighter whose
/// weapon it is; show and hide that object.
class DeadlyArea : public Hazard {
public:
    DeadlyArea() : Hazard(Weapon::Area, 1) {}

    void OverlapBegin(const Touch& touch) override { OverlapStay(touch); }
    void OverlapStay(const Touch& touch) override { Reach(touch.otherCollider); }
};
