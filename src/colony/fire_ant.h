#pragma once

#include "colony/rival_soldier.h"

/// A soldier of the fire ants. They are all alike; what one is there for is its role, which whoever places it gives it
/// before it is switched on.
class FireAnt : public RivalSoldier {
public:
    /// A row for each.
    struct Role {
        /// Around which point it walks, up to 5 to each side, and how fast; none: it runs after its prey.
        Vec2 (*stays)();
        float share;  ///< of its speed
        bool looks;   ///< attacks whom it sees; else only whom it was sent after
        /// Who hears of its death.
        void (*fallen)();
    };
    static const Role Guard;           ///< of the aphids' farm: the last one to fall loses it
    static const Role Raider;          ///< sent after a worker of the convoy, and then after another one
    static const Role DungeonFighter;  ///< of a chamber in their own nest

    void Become(const Role& now) { role = &now; }
    const Role& What() const { return *role; }

    /// A raider's prey.
    void GetTarget(Object& worker);
    /// Away from here, to where it vanishes. Nobody hears of it.
    void GetDespawnSpot();

private:
    const Role* role = &Guard;
};
