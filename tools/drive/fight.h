#pragma once

#include "tools/drive/script.h"

/// Fights like a decent player, with one thumb on the joystick and the other one for the buttons. It only knows the
/// enemies and blows that are on the screen, and treats them all alike. But it knows the map with its walls and
/// puddles, and what friends have agreed on (see Chores).
void Fight(const Step& step);
