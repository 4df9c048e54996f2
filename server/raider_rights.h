#pragma once

#include "server/access.h"

/// What players may write into the records of others whom they have raided. Nobody can tell how a raid went, so all of
/// it keeps within what a raid does, and writing it again gains nothing. Each begins with a mark, at which the world
/// looks whether the other one could be raided: that allows one report within a day, whatever is true by then.
class RaiderRights {
public:
    // PVP/$id
    static bool LeaveReport(const Attempt& attempt);
    static bool ChangeRating(const Attempt& attempt);
    static bool TakeStakes(const Attempt& attempt);
    // Match/$id, of a colony that can be found
    static bool CopyRating(const Attempt& attempt);
    static bool BeginShield(const Attempt& attempt);
    static bool LeaveShieldAsUsual(const Attempt& attempt);
    static bool MarkRaid(const Attempt& attempt);
    // Ranking/$name
    static bool CopyRatingToBoard(const Attempt& attempt);

    // --- What follows ---
    static void UseUpRaid(const Attempt& attempt, Sequels& to);  ///< with the report
    /// A player raids one colony at a time: his earlier mark ends, as after a killed game.
    static void KeepOneMark(const Attempt& attempt, Sequels& to);
    /// Somebody comes home or gets a shield, and could still be raided a moment ago.
    static void NoteRaidable(const Attempt& attempt, Sequels& to);
};
