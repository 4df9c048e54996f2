#pragma once

#include <set>

class Fighter;

/// Prints who of ours has fallen in a fight, and to what.
class Losses {
public:
    /// Once a frame.
    void Watch();

private:
    std::set<const Fighter*> fallen;
};
