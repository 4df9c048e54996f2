#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/wander.h"

class Body;
class HealthBar;
class Lane;
class Warning;

/// The vinegaroon, a boss that comes at weekends. It walks about in peace until it is struck. From then on it attacks
/// every six seconds: it sprays all around, rushes off or swings its whip. If nobody harms it for a while, it is calm
/// again.
class Vinegaroon : public Component, public Mind {
public:
    /// The nearest point of the area that it never leaves.
    static Vec2 Within(Vec2 place);

    void Created() override;
    void Enabled() override;
    void Frame() override;
    void OverlapBegin(const Touch& touch) override { OverlapStay(touch); }
    void OverlapStay(const Touch& touch) override;

    void Stop() override;
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

private:
    Routine Fight();
    Routine SprayAround();
    Routine Rush();
    Routine Swing();
    Routine WindUp(Ref<Warning> mark);

    void CalmDown();
    void HideWeapons();
    /// 0 for a healthy one, 1 when a fifth of its hit points is gone.
    float Fury() const;

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<HealthBar> healthBar;
    Ref<Object> alarm, spray, whip, area;
    Ref<Warning> wide, near;  // they mark how far the spray reaches, and the whip
    Ref<Lane> lane;           // marks the way that it will rush along

    Wander wander;
    RoutineHandle fight;
    enum : uint8_t { Peaceful, Attacking, Rushing, Resting } phase = Peaceful;
    float rest = 0;       // after an attack
    float unharmed = 0;   // seconds since the last blow
    double struckAt = 0;  // real time of its last attack, from which the next ones are counted
};
