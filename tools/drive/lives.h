#pragma once

#include "tools/drive/player.h"
#include "tools/drive/script.h"

/// Plays a whole script, each life of the game in a process of its own: after `restart` and `kill` nothing is left over
/// that a real start would not find, and a crash is told with the line that brought it about. Answers whether
/// everything held; what did not is printed.
bool PlayScript(const Script& script, const Player::Options& options, Player::Memory& memory);
