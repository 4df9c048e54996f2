#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class Animator;
class HealthBar;
class Warning;

/// The fire ants' queen, in their last chamber. She never leaves her place. When she is struck she rears up and crushes
/// everybody around her, and does so again and again as long as she is struck between two of her blows. The weaker she
/// is, the more fire ants come to her aid. With her death the run is won.
///
/// Each time her object is switched on, she is unhurt.
class FireQueen : public Component, public Mind {
public:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    void Stop() override;
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

private:
    Routine Shoot();
    void CallForHelp();

    Ref<Fighter> fighter;
    Ref<Animator> anim;
    Ref<HealthBar> health;
    Ref<Warning> mark;
    Ref<Object> chatbubble, aoe, dash;
    RoutineHandle cycle;
    bool underattack = false;  // since her last blow
    size_t spawnedfa = 0;      // how often help has come
};
