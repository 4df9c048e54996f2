#pragma once

#include <vector>

#include "platform/stage/component.h"
#include "units/sight.h"

class Animator;
class Collider;
class Fighter;
class FrogTongue;

/// The frog in the pond. It never leaves its pad: it turns to an ant that it sees, shoots its tongue at it, and pulls
/// in every ant that the tongue has met on its way. An ant with a rock isn't killed at once: if it drops the rock while
/// the tongue has hold of it, the frog swallows the rock instead, and is beaten until tomorrow. The log in the pond
/// beats it in the same way.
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
        Vec2 place;  // where the tongue has put it. An ant that is elsewhere lives again, and is free
    };
    std::vector<Caught> grabbed;
    Ref<Object> rock;       // the rock that the tongue has met; may also be the log
    Ref<Object> swallowed;  // the rock or log that the frog has to swallow
};
