#pragma once

#include "platform/stage/ref.h"
#include "units/fight.h"

/// Runs at its prey, kills it at the first touch and stands over it for a while. An alert creature walks on at once
/// instead; but it runs at nobody until that while is over, and then loses whomever it has chosen meanwhile.
class Bite : public Fight {
public:
    using Fight::Fight;
    void Begin() override { rest.Stop(); }
    Routine Attack() override;
    void Frame() override;
    void Touched(Fighter& other) override;
    void Stop() override;

private:
    void RestLater(bool stings);

    Ref<Fighter> chosen;  // whom it runs at
    RoutineHandle rest;
};
