#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class HealthBar;

/// The red queen. She only sits there: her soldiers fight for her.
class RedQueen : public Component, public Mind {
public:
    void Created() override;
    void Enabled() override;

    void Stop() override {}
    void Fall(Text motive) override;
    void Struck(Fighter* by) override;

private:
    Ref<Fighter> fighter;
    Ref<HealthBar> healthBar;
};
