#pragma once

#include "platform/stage/component.h"

class Animator;

/// Four launchers that shoot rocks and venom across the second arena. Each ant has to stop one ball of venom, and no
/// two the same one.
class SmokeBalls : public Component {
public:
    /// Such a ball can fly.
    static bool Exists(int ball);
    /// Somebody has stopped this ball: ten times its launcher, 1 to 4, and what it is made of, 1 rock, 2 and 3 venom.
    /// His ant is there no more when he has left meanwhile.
    void M3CollidewithSmoke(int ball, Object* ant);
    /// They were too many for the players: the poison spreads, and the frog does nothing more.
    void WipePoison();
};

/// One of them, with the ball that it has in the air.
class SmokeLauncher : public Component {
public:
    /// 1 to 4, also while they are hidden.
    static SmokeLauncher& Of(int number);

    void Created() override;
    void Enabled() override;

    /// What it will shoot, for a moment.
    void PatternAnimSequence(char made);
    void Charge(bool on);
    void Shoot(char made);
    /// Only this one: the next may be somebody else's.
    void StopBall(int ball, Vec2 place);
    /// What it has in the air; 0: nothing.
    int Ball() const { return ball; }

private:
    Routine Fly();
    void Burst(Vec2 place);

    Ref<Animator> anim;
    Ref<Object> pattern, flying;
    RoutineHandle flight;
    int number = 0, ball = 0;
};
