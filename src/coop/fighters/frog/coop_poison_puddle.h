#pragma once

#include "platform/stage/component.h"

/// A puddle of the great frog's poison: a dull "stain" at first, and deadly once it is "live". While it is deadly its
/// object is called "Poison", which is how FrogDevices recognises it.
class CoopPoisonPuddle : public Component {
public:
    /// It appears, turns deadly after `warns` real seconds, and stays so for `kills` real seconds.
    void Lie(double warns, double kills);

private:
    Routine Live(double warns, double kills);
};
