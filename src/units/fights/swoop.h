#pragma once

#include "units/fights/bite.h"

/// A bite from the air. It lands on its prey and stays there while it rests: only then can those on foot strike it.
class Swoop : public Bite {
public:
    using Bite::Bite;
    void Touched(Fighter& other) override;
    void Stop() override;
};
