#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "texts/text.h"
#include "units/arena.h"

/// Hits every fighter in it again and again: see Spray and DeadlyArea. It belongs to the fighter above it.
class Hazard : public Component {
public:
    Text motive = {};  ///< the message for a player killed by it
    int damage = 1;    ///< of each hit, in hit points; some arenas ignore it

    void PhysicsStep() override;

protected:
    /// Each fighter is hit once in `every` physics steps, however many of its colliders are in there.
    Hazard(Weapon::Way way, int every) : way(way), every(every) {}

    void Reach(const Collider& met);

    Weapon::Way way;

private:
    int every, steps = 0;
    std::vector<const Fighter*> reached;  // already hit in the current interval
};
