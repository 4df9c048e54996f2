#pragma once

#include "platform/stage/colour.h"

/// What is written on paper, what there needs attention or has gone well, and what is written on coloured buttons.
inline constexpr Colour inkColour = Colour::Hex(0x3d291b), alarmColour = Colour::Hex(0xe4572e),
                        wonColour = Colour::Hex(0x4f9a3c), paperColour = Colour::Hex(0xfff6e2);
