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
    void OverlapEnd(const Touch& touch) override;

    /// How many soldiers would come along: all but those that guard a spot.
    static int Company();

    /// A run begins: the ant and its army stand in the first chamber.
    void Initialize();
    /// Puts the ant and its army into the next chamber.
    void ResetDungPos();
    /// Takes the ant home, whatever it is doing.
    void MoveOutDungeon();

    bool Dead() const;
    /// Flowers, a pet or a clan may have changed it meanwhile.
    void RecomputeSpeed();
    /// Soldiers in the army, up to the colony's limit. Any others come along uncounted.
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
    /// The meadow's rules, kept here during a run.
    struct {
        Steering::Rules steering;
        ArmyCommand::Rules army;
        Rebirth::Rules rebirth;
    } above;
    RoutineHandle choking;
    bool inGate = false;
    bool teleporting = false;  // the ant has stepped into the gate, and the server is asked
};
