#pragma once

#include "platform/stage/component.h"
#include "units/wander.h"

class Body;
struct Species;

/// The creature that roams the meadow, of which there is one at a time: it wanders around its home.
class WildCreature : public Component {
public:
    int hitpoints = 0, currenthitpoints = 0;
    bool dead = false;

    void Created() override;
    void Enabled() override;
    void Frame() override;

    /// Full of strength, as the queen's chamber makes it.
    void Restore();
    const Species& Kind() const;

private:
    Ref<Body> body;
    Wander wander;
};
