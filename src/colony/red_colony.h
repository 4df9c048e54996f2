#pragma once

#include "platform/stage/single.h"

/// The red colony's life: its ants appear when the map opens, are given their days, multiply slowly, and fall with
/// their queen. It belongs beside `Menus` and needs neither her object nor an open map for her death.
class RedAntRandomizator : public Single<RedAntRandomizator> {
public:
    void Started() override;

    /// They appear in front of the red nest; nobody counts them here.
    static void GenerateRedWorkers(int amount);
    /// The same, and soon everybody is given something to do.
    void GenerateRedSoldiers(int amount);
    /// A birth, with a day of its own.
    static void GenerateOneRedAnt();
    static void GenerateOneRedSoldier();
    static void RandomizeWorkers();
    static void RandomizeSoldiers();

    /// The queen, and what is in her nest while she lives.
    static void ShowThrone(bool shown);
    /// She has fallen and the server answers: her colony falls with her, and the player is paid.
    static void KillQueen();

private:
    Routine DelayActivity();
    Routine AutoBornRedAnt();
};
