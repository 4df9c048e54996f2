#pragma once

#include <string>
#include <string_view>

#include "platform/stage/vec.h"

/// Shows for a moment what the player has won, over the place where it was won.
void ShowGain(Vec2 place, std::string_view icon, const std::string& text);
