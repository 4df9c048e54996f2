#pragma once

#include "persistence/names.h"

/// What a player can do to the account itself.
class ColonyAccount {
public:
    static constexpr int renamePrice = 650;  // gems
    /// Takes a name that `Names::Check` found good, and pays for it. Without a text there was nothing to say.
    static Answer<Names::Verdict> Rename(std::string name);

    /// Saves, forgets who was signed in, and ends the game after three seconds.
    static void LogOut();

    /// Removes all that the account has, then ends the game after four seconds. False when the server did not answer:
    /// it may be asked again.
    static Answer<bool> ResetProgress();
};
