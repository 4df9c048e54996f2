#pragma once

struct Attempt;

/// What players may write into the records of others whom they have raided. Nobody can tell whether there was a raid,
/// so all of it keeps within what a raid does, and writing it again gains nothing.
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
};
