#pragma once

#include "platform/stage/single.h"

/// When the map opens, tells the player who raided the colony while they were away. The losses from all raids and the
/// pheromones for successful defences are settled at once, the three newest raids are listed, and the reports are
/// deleted.
class PendAttacks : public Single<PendAttacks> {
public:
    void Created() override;
    /// Settles the raids, and opens the window if any report is plausible. Call this only if there are reports.
    void UpdateResources();
    void CloseWin();
};
