#pragma once

#include "platform/stage/single.h"

class ArmyCommand;
class Body;
class Fighter;
class Spitting;
class Steering;
struct Portal;

/// The player's ant in a room of friends: it reports to the others where it is, goes through the doors to the bosses,
/// and sends its soldiers at them. `Steering` moves it, `ArmyCommand` commands its soldiers, `Rebirth` handles its
/// death, and `Spitting` its own attack.
class MovePlayerCoop : public Single<MovePlayerCoop> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// Real seconds from one report to the next, while it walks.
    double delay = 4;

    // --- Its soldiers ---
    /// Makes all soldiers follow it. To be called when they have appeared, and when they have come back to life.
    void CallSoldiers();
    void AttackBt();
    void CancelAttack();
    void ArmySoldierDie();

private:
    void Dress();
    void TakeCommand();
    void TellOrder();
    void PrepareForDeath();

    Routine JoyPos();
    void SendPos(int code);
    void HasPassed(const Portal& door);
    void Reborn();
    Routine Blink();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Steering> steering;
    Ref<ArmyCommand> army;
    Ref<Spitting> spitting;
    Vec2 oldpos;
    int room = 0;       // 1 or 2: behind the first or the second door
    bool sent = false;  // the others have heard that its soldiers attack
};
