#pragma once

#include "coop/framework/room_part.h"
#include "server/data.h"

/// Finds out who is still there. Everybody sends heartbeats. The leader drops players who have been silent for 42
/// seconds. The others end the run if more than half of all players miss the leader. If only one of them is left, the
/// run ends at once, unless the last boss has lost half of its hit points by then.
class Presence : public OnlyPart<Presence> {
public:
    void Entered() override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void Leaving() override { StopRoutines(); }

    /// The leader has not been heard for 41 seconds.
    bool MissesLeader() const { return missesLeader; }
    /// Removes a player from the room. Only the leader may, and only a player who has fallen silent or keeps the others
    /// from beginning the fight.
    Routine Drop(std::string id);

private:
    /// Sends a heartbeat every 15 real seconds, and looks for the others'.
    Routine StillOnline();
    /// Sends the leader's extra heartbeats, which are more frequent.
    Routine LeadStillOnline();
    /// Reads all heartbeats once.
    Routine AfkPlayers();
    void DropSilent(int64_t now) const;
    static void DropEntry(const std::string& key);
    void LookForLeader(int64_t now);
    /// Tells the others whether this player misses the leader.
    Routine Vote(bool misses);
    void CheckleadAfk() const;
    /// The player's own data is gone from the room.
    static void WasDropped();

    bool missesLeader = false;
    bool finishes = false;    ///< may finish the run without the leader, if no other friend is left
    int64_t leaderHeard = 0;  ///< the leader's last known heartbeat: milliseconds, by the server's clock
    Data heard;               ///< all heartbeats at the last look
};
