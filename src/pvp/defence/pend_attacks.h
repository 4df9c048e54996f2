#pragma once

#include "platform/stage/single.h"

/// Tells the player at the map's start who came while he was away: what all raids cost and what held defences earned is
/// settled at once, the three newest are listed, and their reports go.
class PendAttacks : public Single<PendAttacks> {
public:
    void Created() override;
    /// Opens the window, if any report can be believed. Only when there are reports.
    void UpdateResources();
    void CloseWin();
};
