#pragma once

#include "platform/stage/colour.h"

/// What is written on paper, and what there needs the player's attention.
inline constexpr Colour inkColour = Colour::Hex(0x3d291b), alarmColour = Colour::Hex(0xe4572e);
