#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/path.h"
#include "units/wander.h"

class Body;

/// A soldier ant: walks out of the nest after hatching and idles around the entrance.
class BlackSoldier : public Component, public Mind {
public:
    int changedstatus = 0;

    void Created() override;
    void Enabled() override;
    void Frame() override;

    void Stop() override;
    void Fall(int motive) override;

    /// After a change of weather or of a bonus.
    void SpeedUpdater();
    float GetSpeed(float base) const;

private:
    Ref<Body> body;
    Ref<Fighter> fighter;
    Path path;
    Wander wander;
};
