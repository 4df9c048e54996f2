#pragma once

#include "platform/stage/single.h"

class Sprite;

/// The costume in which bees take the player's ant for one of theirs, over whatever it wears. `Timers` counts its time.
class PlayerDisguise : public Single<PlayerDisguise> {
public:
    /// The disguise is on. Only in it does the hive's door open.
    bool beeinvi = false;
    static bool On() { return The() && The()->beeinvi; }
    /// Another one can be bought: not before the last one is over, and the ant out of the hive.
    static bool MayBeBought();

    void Created() override;
    void LateFrame() override;
    void ContactBegin(const Touch& touch) override;

    /// Bought: it is put on.
    void StartBeeMode();
    /// Its time is over.
    void EndBeeMode();
    /// The ant has touched the wax: ten seconds less.
    void LoseStealth();

private:
    Routine BeeModeDelay();
    void ShowCostume(bool shown);

    Ref<Sprite> ant, beecostume;
    Ref<Object> bloodhoney;  // tells that time was lost, for a second
    RoutineHandle dressing;
};
