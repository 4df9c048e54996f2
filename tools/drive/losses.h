#pragma once

#include <set>

class Fighter;

/// Prints which fighters on the player's side have died, and what probably killed them.
class Losses {
public:
    /// Call this in every frame.
    void Watch();

private:
    std::set<const Fighter*> fallen;
};
