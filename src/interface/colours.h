#pragma once

#include "platform/stage/colour.h"

/// What is written on paper, what there needs attention, and what is written on coloured buttons.
inline constexpr Colour inkColour = Colour::Hex(0x3d291b), alarmColour = Colour::Hex(0xe4572e),
                        paperColour = Colour::Hex(0xfff6e2);
