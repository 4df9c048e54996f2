#pragma once

#include "units/fighter.h"

class Creature;
class LongBody;
class Warning;
struct Species;

/// The special abilities of single species (see Species), beyond what their whole family can do: glowing, hiding, or
/// spraying over the tail. They run by themselves, alongside the creature's Fight, until it falls or is captured.
///
/// Its object needs the children "tailcloud" (see Spray), "tailaim" (the Warning before that spray) and "glow".
class Abilities : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    bool Free() const;
    void Glow(bool glows);

    void Begin();
    void End();

    Routine Hide();
    Routine Flap(Fighter::State then, float alpha);
    Routine SprayOverTail();
    void AimTail();

    Ref<Creature> creature;
    Ref<LongBody> body;
    Ref<Warning> aim;
    Ref<Object> cloud, light;
    const Species* species = nullptr;
    bool glowing = false, paralysed = false, flapping = false;
    float aimed = 0;  // direction of the tail's cloud, in degrees
};
