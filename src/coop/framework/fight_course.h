#pragma once

#include "coop/framework/room_part.h"

/// How far a run has come, on every screen: who is ready, the doors, the bosses and the clock. What the player has to
/// do for the fight to begin is in ReadyCheck.
class FightCourse : public OnlyPart<FightCourse> {
public:
    void Frame() override;
    void Entered() override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void PlayersChanged() override { LookAtDoor(); }
    void Leaving() override;

    /// How many players aren't ready yet.
    int WaitedFor() const;
    /// The door to the boss opens when all are here and ready.
    void LookAtDoor() const;
    /// Marks a player in the list as ready. During the fight, their share of the damage is shown there instead.
    void ShowMark(const Object& row, bool isReady) const;
    /// The door to the boss, open or shut, and the one that the first boss guards.
    static void ShowDoor(bool open);
    static void ShowSecondDoor(bool open);

    /// The first boss appears, with his music and the clock. Calling this again is harmless.
    void Begin();
    /// The second boss appears. Calling this again is harmless.
    void ShowSecondBoss();

    bool Fights() const { return fights; }
    /// On the clock, in whole seconds.
    int SecondsLeft() const { return static_cast<int>(timer); }
    bool ClockRuns() const { return clockRuns; }
    void StopClock() { clockRuns = false; }
    /// Sets the clock to the leader's time, for a game master who began to watch later.
    void SetClock(int seconds) { timer = seconds; }

private:
    void ShowTime() const;
    void TimeIsUp();

    bool fights = false, second = false, clockRuns = false;
    double timer = 0;  // game seconds
};
