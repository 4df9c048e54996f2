#pragma once

#include "platform/stage/single.h"
#include "pvp/battle/raid_results.h"
#include "pvp/battle/raid_score.h"
#include "texts/text.h"

/// One raid from its first second to the way home: its clock, its score, its end, and the display of all that.
///
/// One class, three files: `pvp_handler` (clock and ends), `raid_display`, `raid_ending` (saves the results and shows
/// them in a panel).
class PVPHandler : public Single<PVPHandler> {
public:
    void Created() override;
    void Frame() override;
    void QuitAsked() override;

    // --- Called by the arena and the player's ant ---
    /// Scores a kill, given as a RaidScore::Kill. Does nothing once the raid is over.
    void CountKill(int kill);
    /// Updates all numbers on the display. If the player has no units left, the raid is lost.
    void UpdateNumbers();
    /// Shows a message for a few seconds, while the fight goes on.
    void Tell(Text news);

    // --- The four ends: whichever comes first ---
    void Win();        ///< the queen has fallen
    void Lose();       ///< the player has no units left
    void TimeUP();     ///< after 180 seconds
    void CancelAtk();  ///< the player has confirmed giving up
    bool IsOver() const { return isover; }
    const RaidScore& Score() const { return score; }

    /// The player closes the results and returns home.
    void Continue();

private:
    void Initialize();
    static void Pay();
    Routine KeepInTouch() const;
    void End(Text why);

    void ShowPlayers() const;
    void ShowTime() const;
    void ShowNumbers() const;

    // Two rows tell what can be won: stars while the raid lasts, pheromones at its end.
    void ShowPrizes(const char* row) const;
    /// Shows that a prize is won, counted from 0. Does nothing if that is shown already.
    void PopUp(const char* row, int prize) const;

    /// Stops the game clock, saves the results and shows them.
    void CalculateResults();
    void ShowResults() const;
    void ShowLoot() const;
    Routine PopUpResult();

    RoutineHandle telling;
    RaidScore score;
    RaidResults results;
    double timer = 180;  // game seconds left
    int playerinitialunits = 0, enemyinitialunits = 0;
    bool initialized = false, isover = false, quits = false;
};
