#pragma once

#include "platform/stage/component.h"

class Button;
class CoopCannon;
class Fighter;
class Image;
class Label;
class Spitting;

/// The player's ant at one of the cannons around the great frog. The cannon charges while the ant stands there. Then an
/// arrow runs to and fro: the nearer it is to the middle when the player shoots, the harder the ball hits.
class Gunner : public Component {
public:
    void Created() override;
    void Started() override;
    void OverlapBegin(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    void CannonShot();
    /// Where the arrow is: -32 to 32, 0 in the middle.
    float Arrow() const { return arrow; }

private:
    Routine Charge();
    Routine ChargeAgain();
    void PutArrow(float place);
    void Show(bool shown) const;

    Ref<Fighter> fighter;
    Ref<Spitting> spitting;
    Ref<CoopCannon> curcannon;
    Ref<Object> chargeobj, arrowbar;
    Ref<Image> chargebar;
    Ref<Label> chargetx;
    Ref<Button> cannonbt;
    RoutineHandle charging;
    Vec2 from;                   // where it stood when it last shot
    float consecutiveshots = 0;  // added to the reported y, 0.1 more for each shot from there: no two reports are equal
    float arrow = 0;
};
