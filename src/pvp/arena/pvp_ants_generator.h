#pragma once

#include <vector>

#include "platform/stage/component.h"

/// Brings the defender's ants into the arena as soon as the raid begins, and gives each its day; the queen sits on her
/// throne from then on.
class PVPAntsGenerator : public Component {
public:
    void Frame() override;

    static void GenerateRedWorkers(int amount);
    static void GenerateRedSoldiers(int amount);

    /// What so many soldiers are told, in the codes of RivalSoldier: the opponent's three posts are filled first, and
    /// the others escort carriers.
    static std::vector<int> SoldiersDays(int soldiers);

private:
    bool initialized = false;
};
