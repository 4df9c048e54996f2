#pragma once

#include "persistence/names.h"

/// What players can do with the account itself.
class ColonyAccount {
public:
    // --- Changing the name: the new one is claimed first, then paid for and adopted in one frame ---
    /// Reserves a name that `Names::Check` has approved. The player keeps the current one, too.
    static Answer<Names::Verdict> ClaimName(std::string name);
    /// Gives back a claimed name that the player doesn't take after all.
    static void ReleaseName(const std::string& name);
    static void MoveToName(const std::string& name);

    /// Saves, and three seconds later signs out and ends the game.
    static void LogOut();

    // --- Resetting the account. Once a reset has begun, nothing else is saved ---
    /// Removes all of the account's data, then ends the game after four seconds. What the server hasn't removed by then
    /// is removed at the next start. False if the reset hasn't begun because the server didn't answer: try again.
    static Answer<bool> ResetProgress();
    /// Whether a colony's "pInfo" says that its reset was interrupted.
    static bool ResetBegan(const Data& info);
    /// Removes what an interrupted reset has left. False if the server didn't answer.
    static Answer<bool> FinishReset();
};
