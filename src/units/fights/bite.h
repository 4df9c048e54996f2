#pragma once

#include "platform/stage/ref.h"
#include "units/fight.h"

/// Runs at its prey, kills it at the first touch and stands over it for a while. An alert creature (see Habits) walks
/// on at once instead; but for the same time it charges at nobody, and at the end of it drops any prey that it has
/// chosen meanwhile.
class Bite : public Fight {
public:
    using Fight::Fight;
    void Begin() override { rest.Stop(); }
    Routine Attack() override;
    void Frame() override;
    void Touched(Fighter& other) override;

private:
    void RestLater();

    Ref<Fighter> chosen;  // the prey that it runs at
    RoutineHandle rest;
};
