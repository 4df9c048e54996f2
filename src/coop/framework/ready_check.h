#pragma once

#include "coop/framework/room_part.h"

/// What the player does himself for a run to begin: the button, the countdown when he keeps the others waiting, and the
/// price, which everybody pays as soon as the fight begins.
///
/// It begins when the leader goes through the door. Whatever he writes then arrives at once on all screens: first how
/// strong the bosses are, then the mark that begins it.
class ReadyCheck : public OnlyPart<ReadyCheck> {
public:
    void Created() override;
    void Entered() override;
    void Reported(RoomMate&, const Data&) override { LookWhoWaits(); }
    void PlayersChanged() override { LookWhoWaits(); }
    void Began() override;
    void Leaving() override;

    /// The button. Once pressed it stays so.
    void ClickRdy();
    bool Ready() const { return ready; }

    /// The player's ant is through the door. That of the leader begins the fight for all, as soon as the server
    /// answers. Again is harmless.
    void EnterTerKingNew();
    /// The player's ant is through the second door. The second boss appears when that of the leader comes.
    void EnterTerQueenRoom();

private:
    void LookWhoWaits();
    Routine RdyIdle(int seconds);
    /// Of the leader: sends away whose own game should have done so.
    Routine SendLateOnesAway();
    void ShowOwnMark() const;

    Routine BeginOnceOnline();
    void BeginAsLeader();

    bool ready = false, second = false;
    RoutineHandle countdown, patience, beginning;
};
