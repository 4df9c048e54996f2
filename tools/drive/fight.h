#pragma once

#include "tools/drive/script.h"

/// Plays as a decent player does who holds the joystick with one thumb and has the other one for the buttons. It sees
/// enemies, their blows and water only on the screen, and treats all enemies alike. It has been there before: it knows
/// the walls, and what friends have agreed on (see Chores).
void Fight(const Step& step);
