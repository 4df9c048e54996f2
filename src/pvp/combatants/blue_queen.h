#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class HealthBar;

/// The queen of the colony that is raided. She only sits there; the first blow calls her soldiers, and her death wins
/// the raid.
class BlueQueen : public Component, public Mind {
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
