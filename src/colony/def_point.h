#pragma once

#include "platform/stage/single.h"

/// The spot that free soldiers guard: a flag on the map, switched off while it stands nowhere. Once its soldiers are
/// released it takes ten seconds until it can be placed again.
class DefPoint : public Single<DefPoint> {
public:
    /// Soldiers who guard it.
    int armycount = 0;

    /// Whoever is free and out of the nest comes, up to as many as the upgrade allows. Right after it was placed, with
    /// the place where the player's ant is: they may have to go through a door first.
    void CallSoldiers(bool insideredanthill, bool uptree);
    /// One of them has died.
    void DieDef();
    /// The player takes it back, or nobody is left.
    void Release();

    /// It stands on the map.
    bool Placed() const;
    /// How far it is from being placed again: 0 when it was just taken back, 1 when it can be.
    float Ready() const { return cooling.Running() ? timer / coolDown : 1; }

    void Disabled() override;

private:
    static constexpr float coolDown = 10;  // real seconds

    Routine CoolDown();
    void Show(bool shown);

    float timer = 0;
    RoutineHandle cooling;
};
