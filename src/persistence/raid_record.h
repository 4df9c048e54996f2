#pragma once

#include "platform/services/database.h"

/// What other players meet when they raid this colony, and what they leave behind.
class RaidRecord {
public:
    /// Brings the picture of the colony up to date, with the values by which opponents and leaderboards find it.
    static void Save();

    /// Reads the raids suffered while the player was away into `Puntos`. False when the read failed.
    static Answer<bool> ReadRaids();
    /// They were shown and paid for: those that were read go, later ones stay for the next time.
    static void ForgetRaids();
};
