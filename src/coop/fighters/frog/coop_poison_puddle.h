#pragma once

#include "platform/stage/component.h"

/// A puddle of the great frog's poison: a dull "stain" at first, and deadly once it is "live". An ant that stands in it
/// dies as long as it is called "Poison".
class CoopPoisonPuddle : public Component {
public:
    /// It lies there, and kills after so many real seconds, for so many.
    void Lie(double warns, double kills);

private:
    Routine Live(double warns, double kills);
};
