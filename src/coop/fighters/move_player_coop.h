#pragma once

#include "platform/stage/single.h"

class Body;
class Fighter;
class Steering;
struct Portal;

/// The player's ant in a room of friends: it tells the others where it is, and goes through the doors to the bosses.
/// `Steering` leads it.
class MovePlayerCoop : public Single<MovePlayerCoop> {
public:
    void Created() override;
    void Started() override;

    /// Real seconds from one report to the next, while it walks.
    double delay = 4;

private:
    Routine JoyPos();
    void SendPos(int code);
    void HasPassed(const Portal& door);
    void Reborn();
    Routine Blink();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Steering> steering;
    Vec2 oldpos;
};
