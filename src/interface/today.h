#pragma once

#include <string>

/// False after midnight, until the colony is loaded again: what starts again each day only does so then. The player is
/// told to restart the game. Ask before you sell what is cheaper on a new day.
bool LoadedToday();

/// Tells the player why nothing more is possible today, or after midnight, to restart the game.
void TellLimit(const std::string& limit);
