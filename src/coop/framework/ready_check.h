#pragma once

#include "coop/framework/room_part.h"

/// From the first "Ready!" to the first blow: who is ready, the door that opens when all are, the countdown for those
/// who keep the others waiting, the price that everybody pays, and the clock.
///
/// The fight begins when the leader goes through the door. Whatever he writes then arrives at once on all screens:
/// first how strong the bosses are, then the mark that begins it.
class ReadyCheck : public OnlyPart<ReadyCheck> {
public:
    void Created() override;
    void Frame() override;
    void Entered() override;
    void Came(RoomMate& mate) override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void Left(RoomMate& mate) override;
    void Leaving() override;

    /// The button. Once pressed it stays so.
    void ClickRdy();
    bool Ready() const { return ready; }
    /// The door to the boss, open or shut, and the one that the first boss guards.
    static void ShowDoor(bool open);
    static void ShowSecondDoor(bool open);

    /// The player's ant is through the door. That of the leader begins the fight for all, as soon as the server
    /// answers. Again is harmless.
    void EnterTerKingNew();
    /// The fight has begun on another screen: price, music, boss and clock. Again is harmless.
    void BeginAsFollower();
    /// The player's ant is through the second door. The second boss appears when that of the leader comes,
    void EnterTerQueenRoom();
    /// and then on all other screens. Again is harmless.
    void ShowSecondBoss();

    bool Fights() const { return fights; }
    /// On the clock, in whole seconds.
    int SecondsLeft() const { return static_cast<int>(timer); }
    void StopClock() { clockRuns = false; }

private:
    void LookAtDoor(const RoomMate* gone = nullptr);
    Routine RdyIdle(int seconds);
    void ShowOwnMark() const;
    void ShowMark(const Object& row, bool isReady) const;

    Routine BeginOnceOnline();
    void BeginAsLeader();
    void Begin();
    void ShowTime() const;
    void TimeIsUp();

    bool ready = false, fights = false, second = false, clockRuns = false;
    double timer = 0;  // game seconds
    RoutineHandle countdown, beginning;
};
