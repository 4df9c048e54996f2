#pragma once

#include "units/fight.h"

/// Runs at its prey, kills it at the first touch and stands over it for a while.
class Bite : public Fight {
public:
    using Fight::Fight;
    Routine Attack() override;
    void Touched(Fighter& other) override;
    void Stop() override;
};
