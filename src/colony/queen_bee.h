#pragma once

#include <array>

#include "platform/stage/single.h"

class Animator;
class Bee;

/// The queen bee, who keeps the hive's treasures. If the player's ant takes one while she is awake and walks away with
/// it, she sends her guards. The scent of a geranium puts her to sleep.
class QueenBee : public Single<QueenBee> {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void Disabled() override;

    /// The player's ant has picked up a treasure in the hive, or put one down.
    void PlayerPickup(bool carried);
    /// Sends her four guards after the player's ant.
    void TriggerAlert();

private:
    Routine Watch();
    void SetSleeping(bool asleep);
    void TurnHead();
    void ShowMood();

    Ref<Animator> qbee, head;
    Ref<Object> chatbubble, posts, gera;
    std::array<Ref<Bee>, 4> guards;
    bool playernear = false, sleeping = false, alerted = false;
};
