#pragma once

#include "units/station.h"

class Creature;

/// What a butterfly does: it roams widely in the air while it is awake, and comes down for the night (a moth: for the
/// day). On the ground it takes short, slow steps.
class Flutter : public Station {
public:
    explicit Flutter(const Creature& creature, Wander aloft);
    void Step(Body& body) override;
    void Resume() override { wander.Restart(); }

private:
    const Creature& creature;
    Wander wander;
};
