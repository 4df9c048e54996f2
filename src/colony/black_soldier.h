#pragma once

#include "platform/stage/component.h"
#include "units/path.h"
#include "units/wander.h"

class Body;

/// A soldier ant: walks out of the nest after hatching and idles around the entrance.
class BlackSoldier : public Component {
public:
    int changedstatus = 0;
    bool dead = false;

    void Created() override;
    void Enabled() override;
    void Frame() override;

    /// After a change of weather or of a bonus.
    void SpeedUpdater();
    float GetSpeed(float base) const;

private:
    Ref<Body> body;
    Path path;
    Wander wander;
};
