#pragma once

#include "server/access.h"

/// What players may write into the records of others whom they raid: a report, from which the server computes the
/// resulting changes. The server can't see how a raid went, so it only checks that the report is possible. Each raid
/// begins with a mark (`uat`). If the other player can be raided at that time, the raider may leave one report within a
/// day, whatever has changed since, unless somebody else wins first.
class RaiderRights {
public:
    // PVP/$id
    static bool LeaveReport(const Attempt& attempt);
    // Match/$id, of a colony that can be found
    static bool MarkRaid(const Attempt& attempt);
    /// Whether the player has a colony that others can raid. Only then can searches find the player, and only then is
    /// there a place on the leaderboard: accounts cost nothing.
    static bool HasRecord(const Attempt& attempt);

    // --- Resulting changes ---
    /// Applies a report, and corrects it where it goes too far, since its owner's game goes by it. A raid takes half of
    /// what is at stake at most, and the new rating is written everywhere. A defeat also gives the raided player a
    /// shield, and other raids that have begun can't be reported any more.
    static void Settle(const Attempt& attempt, Sequels& to);
    /// A player raids one colony at a time: a new mark ends the previous one, which a killed game may have left.
    static void KeepOneMark(const Attempt& attempt, Sequels& to);
    /// Searches find a player by the rating in the match record, which only stands there with a colony to raid. Older
    /// games send the rating first, so it is added when the colony comes.
    static void KeepFindable(const Attempt& attempt, Sequels& to);
    /// Notes the time when a player can't be raided any more because they came home or got a shield. A raid may still
    /// begin shortly afterwards.
    static void NoteRaidable(const Attempt& attempt, Sequels& to);

    /// Older versions listed the noted raids by raider: "Raids/$raider/$moment". Returns them listed by raided player,
    /// as they are noted now.
    static Data TurnRound(const Data& raids);
    /// Older versions also took entries for the search and the leaderboard from players without a colony. Returns the
    /// changes that remove them.
    static Sequels WithoutRecord(const Attempt& attempt);
};
