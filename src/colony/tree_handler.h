#pragma once

#include "platform/stage/single.h"

/// The termites of the tree. They keep coming: to their nest, and to the foot of the trunk while the colony gathers
/// resin there. After a won battle they rest for a while.
class TreeHandler : public Single<TreeHandler> {
public:
    void Started() override;

    /// They are back, or the map opens.
    void EnableTermites();
    /// The resin chamber has grown: more soldiers.
    void RefreshMaxter();
    /// And soldiers with them, while there are few.
    void GenerateTerWorkers(int amount, Vec2 place);
    static void GenerateTerSoldiers(int amount, Vec2 place);
    static void RandomizeSoldiers();
    /// The colony has chosen a resin source,
    void ActivateDownSpawn();
    /// or used it up.
    void DeActivateDownSpawn();

private:
    /// Six more each time, unless they rest or game time stands still.
    Routine Breed(double every, std::string_view place);

    int maxter = 50;
    RoutineHandle breeding, breedingBelow;
};
