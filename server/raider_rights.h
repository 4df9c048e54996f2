#pragma once

#include "server/access.h"

/// What players may write into the records of others whom they have raided: a report, and the world reckons what
/// follows from it. Nobody can tell how a raid went, so a report keeps within what a raid does. Each raid begins with a
/// mark, at which the world looks whether the other one could be raided: that allows one report within a day, whatever
/// is true by then, unless somebody else wins first.
class RaiderRights {
public:
    // PVP/$id
    static bool LeaveReport(const Attempt& attempt);
    // Match/$id, of a colony that can be found
    static bool MarkRaid(const Attempt& attempt);

    // --- What follows ---
    /// Who was raided loses no more than is there, and has the same rating everywhere. After a defeat he has a shield,
    /// and no earlier raid counts any more.
    static void Settle(const Attempt& attempt, Sequels& to);
    /// A player raids one colony at a time: his earlier mark ends, as after a killed game.
    static void KeepOneMark(const Attempt& attempt, Sequels& to);
    /// Somebody comes home or gets a shield, and could still be raided a moment ago.
    static void NoteRaidable(const Attempt& attempt, Sequels& to);

    /// Older worlds have noted raids by who raids: "Raids/$raider/$moment". The notes of now, by who is raided.
    static Data TurnRound(const Data& raids);
};
