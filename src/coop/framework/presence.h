#pragma once

#include "coop/framework/room_part.h"
#include "server/data.h"

/// Finds out who is still there. Everybody sends heartbeats. The leader drops players who have been silent for 42
/// seconds. The others end the run if more than half of all players miss the leader; if only one of them is left, that
/// one decides alone.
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
    void DropSilent(const Data& online, int64_t now) const;
    bool LookedLately(int64_t now) const;
    static void DropEntry(const std::string& key);
    void LookForLeader(const Data& online, int64_t now);
    void CheckleadAfk() const;
    /// The player's own data is gone from the room.
    static void WasDropped();

    bool missesLeader = false;
    int64_t leaderHeard = 0;  ///< milliseconds, by the server's clock
    Data before;              ///< all heartbeats at the last look
};
