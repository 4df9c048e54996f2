#pragma once

#include <vector>

class Data;

/// Rebuilds `Puntos` from the saved tree of the player, read in one piece. The lab and the story must be filled, and
/// the server's time known.
///
/// Answers with the codes of the parts that could not be read. As long as there is one, the home map stays shut and the
/// tree is left as it is; loading may be tried again in the same process. Otherwise a new day has begun, if there is
/// one.
std::vector<int> LoadColony(const Data& tree);
