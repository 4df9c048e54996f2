#pragma once

#include "platform/stage/single.h"

/// The red colony: its ants appear when the map opens, get their jobs, multiply slowly, and die with their queen. It
/// sits beside `Menus`, not on the queen: `KillQueen` works without her object, and even without an open map.
class RedAntRandomizator : public Single<RedAntRandomizator> {
public:
    void Started() override;

    /// They appear in front of the red nest. This doesn't change the colony's population.
    static void GenerateRedWorkers(int amount);
    /// The same for soldiers. Soon afterwards, all red workers and soldiers get random jobs.
    void GenerateRedSoldiers(int amount);
    /// One ant is born and gets a random job. The population grows.
    static void GenerateOneRedAnt();
    static void GenerateOneRedSoldier();
    static void RandomizeWorkers();
    static void RandomizeSoldiers();

    /// Shows or hides the queen, and the things that are in her nest only while she lives.
    static void ShowThrone(bool shown);
    /// Call it when the queen is dead and the server has answered: her colony dies, and the player gets the reward.
    static void KillQueen();

private:
    Routine DelayActivity();
    Routine AutoBornRedAnt();
};
