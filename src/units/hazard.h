#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "texts/text.h"
#include "units/arena.h"

/// What reaches whoever is in it, again and again: see Spray and DeadlyArea. It belongs to the fighter above it.
class Hazard : public Component {
public:
    Text motive = {};  ///< what the player reads who dies of it
    int damage = 1;    ///< each time, where that costs hit points

    void PhysicsStep() override;

protected:
    /// Everybody is reached once in so many physics steps, however many colliders he has in there.
    Hazard(Weapon::Way way, int every) : way(way), every(every) {}

    void Reach(const Collider& met);

    Weapon::Way way;

private:
    int every, steps = 0;
    std::vector<const Fighter*> reached;  // since they were counted anew
};
