#pragma once

#include "platform/stage/single.h"

class Sprite;

/// What the player's ant wears: the costume in which bees take it for one of theirs, and the skin below it. `Timers`
/// counts the costume's time.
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
    /// Shows the chosen skin, or hides it.
    void SetSkin(bool assign);

private:
    Routine BeeModeDelay();

    Ref<Sprite> ant, beecostume;
    Ref<Object> skin, bloodhoney;  // the latter tells that time was lost, for a second
    RoutineHandle dressing;
};
