#pragma once

#include "units/fights/maul.h"

/// Holds its prey and raises its claws for long; then it harms whoever is in them, for as long as it has stared before.
///
/// It carries a "leftclaw" and a "rightclaw" (see DeadlyArea), and the "grasp" that warns our ants of a foreign one's.
class Claws : public Maul {
public:
    using Maul::Maul;
    Routine Attack() override;
    void Stop() override;

private:
    void Open(bool open);
};
