#pragma once

#include "tools/drive/script.h"

/// Plays as a decent player does who holds the joystick with one thumb and has the other one for the buttons. It goes
/// by what is on the screen alone, and treats all enemies alike.
void Fight(const Step& step);
