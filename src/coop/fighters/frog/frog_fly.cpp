/*
 * Moves a fly after one ant, a little slower in its turns than straight at it, and hums louder the
 * closer it gets if that ant is the player's own.
 */
#include "coop/fighters/frog/frog_fly.h"

#include "coop/fighters/frog/frog_boss.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "units/steering.h"

static const Behaviour known("FrogFly", Behaviour::Adds<FrogFly>);

void FrogFly::FlyFollowPlayer(Object& ant) {
    constexpr float farOff = 5;
    // Points from the great frog to the ant. Adding five units of it puts the fly on the far side
    // of the ant, facing back toward the frog.
    const Vec2 way = (ant.Position() - FrogBoss::The()->owner.Position()).Unit();
    prey = ant;
    buzzes = Steering::The() && &Steering::The()->owner == &ant;
    owner.SetPosition(ant.Position() + way * farOff);
    owner.SetTurn(TurnOf(-way));
    owner.SetActive(true);
}

void FrogFly::Frame() {
    constexpr float speed = 2, agility = 2, heard = 7;
    if (!prey) return owner.SetActive(false);
    const Vec2 way = prey->Position() - owner.Position();
    // Once the fly sits exactly on the ant there is no direction to turn to, so it keeps its old
    // one.
    if (way != Vec2{}) owner.SetTurn(LerpTurn(owner.Turn(), TurnOf(way), agility * Clock::Frame()));
    owner.SetPosition(StepToward(owner.Position(), prey->Position(), speed * Clock::Frame()));
    // At 3.5 units the loudness is 1 - 3.5 / 7 = 0.5, and it falls to zero at 7.
    if (buzzes) Sound::Loop("bees", 1 - way.Length() / heard);
}

void FrogFly::Disabled() {
    if (buzzes) Sound::Loop("bees", 0);
}
