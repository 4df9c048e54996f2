#pragma once

#include "units/fights/maul.h"

/// Holds its prey and raises its claws for a long time; then they harm every fighter in them, for as long as the
/// creature stares before an attack.
///
/// It carries a "leftclaw" and a "rightclaw" (see DeadlyArea), and the "grasp", a Warning that is shown only for the
/// rivals' creatures.
class Claws : public Maul {
public:
    using Maul::Maul;
    Routine Attack() override;
    void Stop() override;

private:
    void Open(bool open);
};
