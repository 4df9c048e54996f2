#pragma once

#include "platform/stage/single.h"
#include "pvp/battle/raid_results.h"
#include "pvp/battle/raid_score.h"
#include "texts/text.h"

/// One raid from its first second to the way home: its clock, its score, the one way in which it ends, and what is
/// shown of all that.
///
/// One class, three files: `pvp_handler` (clock and ends), `raid_display`, `raid_ending` (what is kept, and the panel
/// that tells it).
class PVPHandler : public Single<PVPHandler> {
public:
    void Created() override;
    void Frame() override;
    void QuitAsked() override;

    // --- Told by the arena ---
    /// Somebody has fallen: RaidScore::Kill. After the end nothing counts any more.
    void CountKill(int kill);
    /// Writes all numbers anew. Without a unit left, the player has lost.
    void UpdateNumbers();
    /// A line that stands there for a moment, while the fight goes on.
    void Tell(Text news);

    // --- The four ends: whichever comes first ---
    void Win();        ///< the queen has fallen
    void Lose();       ///< nobody is left to attack
    void TimeUP();     ///< after 180 seconds
    void CancelAtk();  ///< the player has confirmed that he gives up
    bool IsOver() const { return isover; }
    const RaidScore& Score() const { return score; }

    /// The player closes the results: home.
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
    /// One of them is won, from 0 on. Again is harmless.
    void PopUp(const char* row, int prize) const;

    /// Everything stands still, and what the raid has come to is kept.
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
