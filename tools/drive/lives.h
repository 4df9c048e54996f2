#pragma once

#include "tools/drive/player.h"
#include "tools/drive/script.h"

/// Plays a whole script. Each life of the game, from its start to its end, has a process of its own. So `restart` and
/// `kill` are followed by a real start, and a crash is reported with the line of the script that caused it. Returns
/// whether all steps succeeded; failures are printed.
bool PlayScript(const Script& script, const Player::Options& options, Player::Memory& memory);
