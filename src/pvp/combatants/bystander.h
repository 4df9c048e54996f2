#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

/// The mind of one who has none yet: he stands where he was put, and falls when he is struck.
class Bystander : public Component, public Mind {
public:
    void Enabled() override;

    void Stop() override {}
    void Fall(int motive) override;
};
