#pragma once

/// What happens when the operator puts back a backup of the world while the game is open: the colony on the screen
/// doesn't exist there any more. The game goes back to the title, says why, and from there opens what the world has.
///
/// It never writes its own colony over that: the player may have played elsewhere since the backup.
class RestoredWorld {
public:
    /// Goes back to the title if that has happened. Called at the end of each frame, before anything is sent.
    static void LeaveColony();
    /// Whether the title has to say so. True once.
    static bool MustBeTold();
};
