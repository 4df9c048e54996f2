#pragma once

#include "units/fighter.h"

class Creature;
class LongBody;
class Warning;
struct Species;

/// What a single species does that its family does not: a row for each that there is.
struct Ability {
    int species = 0;
    bool glows = false;      ///< at night; its pictures then are those of "emp_glow"
    bool nocturnal = false;  ///< a butterfly that flies at night and settles by day
    bool creeps = false;     ///< towards its prey while it stares, and never turns back sharply
    bool hides = false;
    bool sprays = false;  ///< over its tail, prey or not

    /// Most have none.
    static const Ability& Of(const Species& species);
};

/// Those abilities that go on by themselves, beside a creature's way to fight, until it falls or is captured.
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
    Ability ability;
    bool glowing = false, paralysed = false, flapping = false;
    float aimed = 0;  // where its tail's cloud goes
};
