#pragma once

#include "platform/stage/colour.h"

/// Text colours: `paperColour` on coloured buttons, the others on paper. `alarmColour` is for what needs attention,
/// `wonColour` for what has gone well.
inline constexpr Colour inkColour = Colour::Hex(0x3d291b), alarmColour = Colour::Hex(0xe4572e),
                        wonColour = Colour::Hex(0x4f9a3c), paperColour = Colour::Hex(0xfff6e2);
