#pragma once

#include "tools/drive/script.h"

/// Plays as a decent player does who holds the joystick with one thumb and has the other one for the buttons. It sees
/// enemies and their blows only on the screen, and treats them all alike. It has been there before: it knows the walls,
/// where water is, and what friends have agreed on (see Chores).
void Fight(const Step& step);
