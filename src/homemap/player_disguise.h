#pragma once

#include "platform/stage/single.h"

class Sprite;

/// A costume that makes bees take the player's ant for one of theirs. `Timers` counts down its time.
class PlayerDisguise : public Single<PlayerDisguise> {
public:
    /// The ant wears the disguise. Without it, the hive's door stays closed.
    bool beeinvi = false;
    static bool On() { return The() && The()->beeinvi; }
    /// Whether the player can buy a disguise: the last one must be over, and the ant outside the hive.
    static bool MayBeBought();

    void Created() override;
    void LateFrame() override;
    void ContactBegin(const Touch& touch) override;

    /// Puts the disguise on: a new one, or one with time left.
    void StartBeeMode();
    /// Called when its time is over.
    void EndBeeMode();
    /// Takes ten seconds off its time, since the ant has touched a wall of wax.
    void LoseStealth();

private:
    Routine BeeModeDelay();
    void ShowCostume(bool shown);

    Ref<Sprite> ant, beecostume;
    Ref<Object> bloodhoney;  // shown for a second when time was lost
    RoutineHandle dressing;
};
