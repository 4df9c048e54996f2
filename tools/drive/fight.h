#pragma once

#include "tools/drive/script.h"

/// Plays as a decent player does who holds the joystick with one thumb and has the other one for the buttons. It sees
/// enemies and their blows only on the screen, and treats them all alike. It knows the walls, where water is, and what
/// Chores tells it of a place.
void Fight(const Step& step);
