#pragma once

#include "platform/stage/component.h"
#include "units/bonuses.h"

class Button;

/// The button of a flower that helps in raids, while the garden has one at work: it makes the soldiers invincible,
/// once, or lets the ant spit every twenty seconds.
class RaidFlower : public Component {
public:
    void Created() override;
    void PressFbonus6();

private:
    void Spit();
    Routine SpitCD();

    Ref<Button> fbonusbt;
    FlowerBonus bonus{};
};
