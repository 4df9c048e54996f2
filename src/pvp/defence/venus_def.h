#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

/// The body of the defender's flytrap: as strong as the opponent has made it, and it can be struck down.
class VenusDef : public Component, public Mind {
public:
    void Enabled() override;

    void Stop() override;
    void Fall(int motive) override;
};
