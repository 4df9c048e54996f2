#pragma once

#include "platform/stage/single.h"
#include "pvp/battle/raid_score.h"

/// One raid from its first second to the way home: its clock, its score, the one way in which it ends, and what is
/// shown of all that.
///
/// One class, three files: `pvp_handler` (clock and ends), `raid_display`, `raid_ending` (what is kept, and the panel
/// that tells it).
class PVPHandler : public Single<PVPHandler> {
public:
    void Frame() override;

    // --- Told by the arena ---
    /// Somebody has fallen: RaidScore::Kill. After the end nothing counts any more.
    void CalculatefromScripts(int kill);
    /// Writes all numbers anew. Without a unit left, the player has lost.
    void UpdateNumbers();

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
    RaidScore score;
    bool initialized = false, isover = false;
};
