#pragma once

#include "persistence/names.h"

/// What a player can do to the account itself.
class ColonyAccount {
public:
    // --- Another name: claimed first, then paid for and moved to in one frame ---
    /// Enters a name that `Names::Check` found good for the player, beside the one they have.
    static Answer<Names::Verdict> ClaimName(std::string name);
    /// A claimed one that the player does not take after all.
    static void ReleaseName(const std::string& name);
    static void MoveToName(const std::string& name);

    /// Saves, forgets who was signed in, and ends the game after three seconds.
    static void LogOut();

    // --- Beginning anew. Once that has begun, nothing else is written any more ---
    /// Removes all that the account has, then ends the game after four seconds; what the server did not take by then
    /// goes when the colony is loaded. False when it has not begun, since nobody answered: it may be asked again.
    static Answer<bool> ResetProgress();
    /// Whether a colony is only there because its reset was cut off, as its "pInfo" tells.
    static bool ResetBegan(const Data& info);
    /// Removes the rest of it. False when the server did not answer.
    static Answer<bool> FinishReset();
};
