#pragma once

#include <vector>

class Data;

/// Fills `Puntos` from the player's saved tree. The lists of lab upgrades and story quests must exist before, and the
/// server's time must be known.
///
/// Returns the codes of the sections that couldn't be read. If there are any, the home map must not open, and the saved
/// tree is left as it is; loading may be tried again in the same process. Otherwise the new day, if there is one, has
/// begun.
std::vector<int> LoadColony(const Data& tree);
