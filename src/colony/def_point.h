#pragma once

#include "platform/stage/single.h"

/// The defence point: a flag on the map that soldiers guard, switched off while it isn't placed. After its soldiers
/// were released, it takes ten seconds until it can be placed again.
class DefPoint : public Single<DefPoint> {
public:
    /// Soldiers who guard it.
    int armycount = 0;

    /// Calls free soldiers from outside the nest, as many as the upgrade allows. Call it right after placing the point.
    /// The arguments tell where the player's ant is, since the soldiers may have to go through a door first.
    void CallSoldiers(bool insideredanthill, bool uptree);
    /// One of its soldiers has died.
    void DieDef();
    /// The player takes the point back, or its last soldier has died.
    void Release();

    /// It stands on the map.
    bool Placed() const;
    /// Rises from 0, when it was just taken back, to 1, when it can be placed again.
    float Ready() const { return cooling.Running() ? timer / coolDown : 1; }

    void Disabled() override;

private:
    static constexpr float coolDown = 10;  // real seconds

    Routine CoolDown();
    void Show(bool shown);

    float timer = 0;
    RoutineHandle cooling;
};
