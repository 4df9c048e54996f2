#pragma once

#include "colony/rival.h"
#include "units/guard.h"
#include "units/wander.h"

/// A soldier of another colony, of the kind `RedSoldier`, `TerSoldier` or `FireAnt`. It roams, escorts workers that
/// carry something, patrols its nest or guards its queen.
class RivalSoldier : public Rival {
public:
    enum Order {
        Idle = 0,
        Escort = 1,  ///< workers that carry leaves, or resin
        Patrol = 2,  ///< in its nest
        GuardQueen = 4,
        EscortSeeds = 6,
    };

    void Enabled() override;
    void ContactBegin(const Touch& touch) override;

protected:
    void SetOut() override;
    void Act() override;

    Wander wander;
    RoutineHandle search;  ///< runs while it waits before it looks for a carrier again

private:
    /// Where a kind of soldier roams, and which workers it escorts.
    struct Ways;

    /// In its nest it takes no orders.
    bool Obeys() const override { return !InsideNest(); }

    void Accompany();
    void FindCarrier();
    bool HasCarrier() const;
    bool Escorts() const { return status == Escort || status == EscortSeeds; }

    const Ways* ways = nullptr;
    Guard guard;
    /// How often it has looked in vain for either kind of carrier since it last found one. A new life doesn't reset
    /// this.
    int contadorleaf = 0, contadorseed = 0;
};
