#pragma once

#include "units/fighter.h"

class Creature;
class LongBody;
class Warning;
struct Species;

/// What a species does that its family does not (see Species) and that goes on by itself, beside its way to fight,
/// until it falls or is captured: it glows, hides, or sprays over its tail.
///
/// Who sprays carries the "tailcloud" (see Spray) and the "tailaim", the Warning before it; who glows its "glow".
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
    float aimed = 0;  // where its tail's cloud goes
};
