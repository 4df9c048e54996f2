#pragma once

#include "platform/stage/single.h"
#include "units/army_command.h"
#include "units/rebirth.h"
#include "units/steering.h"

class Body;

/// The player's ant in the fire ants' nest: how it comes in and goes out, its way through the gates, its death, and the
/// army that follows it. It sits on the ant beside `MovePlayer`, whose rules for `Steering`, `ArmyCommand` and
/// `Rebirth` it replaces with its own for the length of a run.
class DungMovePlayer : public Single<DungMovePlayer> {
public:
    void Created() override;
    void Frame() override;
    void OverlapBegin(const Touch& touch) override;

    /// Soldiers who would come along: all but those who guard a spot.
    static int Company();

    /// A run begins: the ant and its army stand in the first chamber.
    void Initialize();
    /// The same in the next one.
    void ResetDungPos();
    /// Home, whatever it is doing.
    void MoveOutDungeon();

    bool Dead() const;
    /// Flowers, a pet or a clan may have changed it meanwhile.
    void RecomputeSpeed();
    /// Soldiers in the army. Those beyond the largest one come along uncounted.
    int currentarmy = 0;
    /// One of the army has fallen. With the last one the run is lost.
    void ArmySoldierDie();

private:
    void TakeOver();
    void Appear();
    void Reborn();
    Routine Choke();
    void ShowArmy() const;
    Handler TakeGate();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Steering> steering;
    Ref<ArmyCommand> army;
    Ref<Rebirth> rebirth;
    /// How things are done in the meadow, while it is here.
    struct {
        Steering::Rules steering;
        ArmyCommand::Rules army;
        Rebirth::Rules rebirth;
    } above;
    RoutineHandle choking;
    bool teleporting = false;  // it stands in the gate, and the server is asked
};
