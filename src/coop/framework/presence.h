#pragma once

#include "coop/framework/room_part.h"
#include "server/data.h"

/// Who is still there. Everybody sends a heartbeat; the leader drops who has been silent for 42 seconds, and the others
/// outvote a leader whom more than half of them miss. Where only one friend is left, he decides alone.
class Presence : public OnlyPart<Presence> {
public:
    void Entered() override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void Leaving() override { StopRoutines(); }

    /// The leader has not been heard for 41 seconds.
    bool MissesLeader() const { return missesLeader; }
    /// Only the leader may, and only somebody who has fallen silent or keeps all others from the fight.
    Routine Drop(std::string id);

private:
    /// Every 15 real seconds.
    Routine StillOnline();
    /// The leader's own, more often.
    Routine LeadStillOnline();
    /// Reads all heartbeats once.
    Routine AfkPlayers();
    void DropSilent(const Data& online, int64_t now) const;
    static void DropEntry(const std::string& key);
    void LookForLeader(const Data& online, int64_t now);
    void CheckleadAfk() const;
    /// The player's own record is gone.
    static void WasDropped();

    bool missesLeader = false;
    int64_t leaderHeard = 0;  ///< milliseconds, by the world's clock
    Data before;              ///< all heartbeats at the last look
};
