#pragma once

#include "platform/stage/component.h"

class Animator;

/// Four launchers that shoot rocks and venom across the second arena. Each ant has to stop one ball of venom, and no
/// two ants the same one.
class SmokeBalls : public Component {
public:
    /// Whether there can be a ball with this number: ten times its launcher, 1 to 4, plus what it is made of: 1 rock, 2
    /// and 3 venom.
    static bool Exists(int ball);
    /// A player has stopped this ball. `ant` is null if that player has left meanwhile.
    void M3CollidewithSmoke(int ball, Object* ant);
    /// The players have failed: the poison spreads, and the frog does nothing more.
    void WipePoison();
};

/// One of the launchers, with its ball in the air.
class SmokeLauncher : public Component {
public:
    /// 1 to 4, also while they are hidden.
    static SmokeLauncher& Of(int number);

    void Created() override;
    void Enabled() override;

    /// Shows for a moment what it will shoot.
    void PatternAnimSequence(char made);
    void Charge(bool on);
    void Shoot(char made);
    /// Does nothing if another ball is in the air by now: that one is for somebody else to stop.
    void StopBall(int ball, Vec2 place);
    /// The number of the ball in the air; 0: none.
    int Ball() const { return ball; }

private:
    Routine Fly();
    void Burst(Vec2 place);

    Ref<Animator> anim;
    Ref<Object> pattern, flying;
    RoutineHandle flight;
    int number = 0, ball = 0;
};
