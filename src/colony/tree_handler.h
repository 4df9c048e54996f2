#pragma once

#include "platform/stage/single.h"

/// The termites of the tree. New ones keep coming: at their nest, and at the foot of the trunk while the colony gathers
/// resin. When the player has beaten them in a co-op room, they rest for a while.
class TreeHandler : public Single<TreeHandler> {
public:
    void Started() override;

    /// Called when the map opens, and when their rest is over.
    void EnableTermites();
    /// Call it when the resin chamber has grown, which allows more soldiers.
    void RefreshMaxter();
    /// Soldiers come with them, as long as there are few.
    void GenerateTerWorkers(int amount, Vec2 place);
    static void GenerateTerSoldiers(int amount, Vec2 place);
    static void RandomizeSoldiers();
    /// Call it when the player has chosen a resin source,
    void ActivateDownSpawn();
    /// and when that is used up.
    void DeActivateDownSpawn();

private:
    /// Every so many real seconds, six more workers come, unless they rest or game time stands still.
    Routine Breed(double every, std::string_view place);

    int maxter = 50;
    RoutineHandle breeding, breedingBelow;
};
