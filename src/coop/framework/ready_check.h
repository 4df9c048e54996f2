#pragma once

#include <vector>

#include "coop/framework/room_part.h"
#include "state/stocks.h"

/// What the player does for the fight to begin: the ready button, the countdown when they keep the others waiting, and
/// the price, which everybody who is ready pays as soon as the fight begins.
///
/// The fight begins when the leader goes through the door. What the leader's game writes then arrives together on all
/// other clients: first how strong the bosses are, then the mark that begins the fight.
class ReadyCheck : public OnlyPart<ReadyCheck> {
public:
    void Created() override;
    void Entered() override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void PlayersChanged() override { LookWhoWaits(); }
    void Began() override;
    void Leaving() override;

    /// The ready button was pressed. It can't be taken back.
    void ClickRdy();
    bool Ready() const { return ready; }
    /// The player has paid for the fight. Who hasn't wins nothing.
    bool HasPaid() const { return paid; }
    /// The run has ended, and not because the player has left. If it had only just begun and isn't won, the player gets
    /// the price back. Otherwise a modified game could lead one group after the other into a fight and end it, until
    /// nobody had anything left to play with.
    void CutShort();

    /// The player's ant has gone through the door. If the player leads, the fight begins for everybody as soon as the
    /// server answers. Calling this again is harmless.
    void EnterTerKingNew();
    /// The leader has gone through the door, and only waits for the server and for friends who came at the last moment.
    /// Who came now would be in a fight without having been ready, and win nothing.
    bool Begins() const;
    /// The player's ant has gone through the second door. The second boss appears when the leader's ant does.
    void EnterTerQueenRoom();

private:
    void LeaderIsThrough();
    void LookWhoWaits();
    Routine RdyIdle(int seconds);
    /// On the leader's side: drops late players whose own game should have sent them home.
    Routine SendLateOnesAway();
    void ShowOwnMark() const;

    Routine BeginOnceOnline();
    Routine Pay();
    void Charge(const std::vector<Goods>& price);
    static void SaveStocks();
    void BeginAsLeader();

    bool ready = false, paid = false, second = false;
    bool leaderIsThrough = false;  ///< the door to the first boss
    std::vector<Goods> spent;      ///< for this fight
    RoutineHandle countdown, beginning;
};
