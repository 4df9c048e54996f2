#pragma once

#include <vector>

#include "platform/stage/component.h"

/// Places the defender's ants in the arena as soon as the raid begins, and gives each its task. The queen appears on
/// her throne then, too.
class PVPAntsGenerator : public Component {
public:
    void Frame() override;

    static void GenerateRedWorkers(int amount);
    static void GenerateRedSoldiers(int amount);

    /// The tasks of this many soldiers, as RivalSoldier::Order: the opponent's three posts are filled first, and the
    /// other soldiers escort carriers.
    static std::vector<int> SoldiersJobs(int soldiers);

private:
    bool initialized = false;
};
