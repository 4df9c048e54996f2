#pragma once

#include "platform/stage/single.h"

class ArmyCommand;
class Body;
class Fighter;
class Rebirth;
class Steering;
struct Portal;

/// The player's ant in a raid: its way into the raided nest and out again, its death, and the orders to its soldiers.
/// `Steering` moves it, `ArmyCommand` commands its soldiers, `Rebirth` handles its fights and deaths, and `Lavender`
/// shields it.
class MovePlayerPVP : public Single<MovePlayerPVP> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    // --- What others ask ---
    bool Dead() const;
    /// It has just gone through the nest's door: no red ant can hold it.
    bool switchedpos = false;

    // --- The army bar writes these ---
    /// The next tap on the map places what is selected in the bar.
    bool deploymode = false;
    /// Taps and drags steer the ant.
    bool movemode = true;

    // --- Its army ---
    /// Calls all soldiers, wherever they are.
    void CallSoldiers();
    void AttackBt();
    void CancelAttack();
    void ReleaseArmy();
    /// A soldier has died, whether or not it was following the ant.
    void ArmySoldierDie();

private:
    // Doors.
    const Portal* DoorOf(const Object& area) const;
    void HasPassed(const Portal& door);
    void Appear(Vec2 place) const;
    void PointToNest();
    bool InNest() const;

    void TakeCommand();
    /// Whether a tap does something other than steering: in deploy mode, or while the buttons may be moved.
    bool TakesTap(Vec2 point);
    void PrepareForDeath();
    void Reborn();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Steering> steering;
    Ref<ArmyCommand> army;
    Ref<Rebirth> rebirth;
    Ref<Object> antarrow;
    RoutineHandle grace;  // after a door
    bool initialized = false;
};
