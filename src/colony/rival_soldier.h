#pragma once

#include "colony/rival.h"
#include "units/guard.h"
#include "units/path.h"
#include "units/wander.h"

/// A soldier of another colony. It roams, escorts carriers, patrols its nest or guards its queen. Its kind is its row:
/// `RedSoldier`, `TerSoldier`, `FireAnt`.
class RivalSoldier : public Rival {
public:
    enum Order {
        Idle = 0,
        Escort = 1,  ///< who carries leaves, or resin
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
    RoutineHandle search;  ///< runs while it waits for the next look for a carrier

private:
    /// Where one of its kind roams, and whom it escorts.
    struct Ways;

    /// In the nest only a fight makes it change its mind.
    bool Obeys() const override { return !InsideNest(); }

    void WalkOut();
    void Accompany();
    void FindCarrier();
    bool HasCarrier() const;
    bool Escorts() const { return status == Escort || status == EscortSeeds; }

    const Ways* ways = nullptr;
    Guard guard;
    Path path;
    /// In vain, for either kind of carrier, since the last success. It remembers them all its lives.
    int contadorleaf = 0, contadorseed = 0;
};
