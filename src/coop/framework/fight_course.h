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
    /// The clock has run out. The game may still have to hear of blows that fell before.
    bool IsOver() const { return fights && timer == 0; }
    /// A broken connection was just restored: what this game hears now was reported meanwhile.
    bool HearsOldNews() const;
    /// How many seconds ago the leader's game reported something, from the time on its clock. 0 unless this game hears
    /// of it only now because the connection was broken.
    int LateBy(int seconds);
    /// Sets the clock to the leader's time, for a game master who began to watch later.
    void SetClock(int seconds) { timer = seconds; }

private:
    void ShowTime() const;
    void TimeIsUp();

    bool fights = false, second = false, clockRuns = false;
    double timer = 0;      // real seconds
    double settled = 0;    // real time: by then, all that was missed in the last outage has arrived
    int clocksDiffer = 0;  // seconds that the leader's clock shows more than this one
};
