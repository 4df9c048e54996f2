#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "units/sight.h"

class Animator;
class Collider;
class Fighter;
class FrogTongue;

/// The frog in the pond. It never leaves its pad: it turns to whom it sees, shoots its tongue at him, and pulls in
/// whoever the tongue has met on its way. An ant that brings a rock lives on for a moment; if it lets go of the rock
/// while the tongue has hold of it, the frog swallows that instead, and is beaten until tomorrow. So it is by the log.
///
/// This sits on the tip of the tongue, below the frog.
class FrogPond : public Component {
public:
    void Created() override;
    void Enabled() override;
    void LateFrame() override;
    void OverlapBegin(const Touch& touch) override;

private:
    Routine Hunt();
    Routine Shoot();
    Routine Hold();
    Routine Retract();
    Routine Swallow();
    Routine Shake();

    /// Turns to its prey; true when it has done so for long enough.
    bool Aim();
    void Meet(const Collider& other);
    void Catch(Object& who);
    void PullAtRock();
    void GetRewards();
    void FadeAway();

    Ref<Object> frog, picture, alarm;
    Ref<Fighter> fighter;
    Ref<Animator> animator;
    Ref<FrogTongue> strands;

    Sight sight;
    Vec2 target;      // where its prey was last seen
    float aimed = 0;  // seconds
    enum : uint8_t { Resting, Flying, Holding } tongue = Resting;
    struct Caught {
        Ref<Object> who;
        Vec2 place;  // where it lies. Whoever has left that lives again, and is free
    };
    std::vector<Caught> grabbed;
    Ref<Object> rock;       // which the tongue has met; the log is one, too
    Ref<Object> swallowed;  // one that it could not hold back
};
