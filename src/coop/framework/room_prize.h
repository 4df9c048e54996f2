#pragma once

/// What a won room has brought the player.
struct RoomPrize {
    /// Checks today's limits, pays and saves, all in the frame in which this game learns of the victory: a player who
    /// leaves in the next frame loses nothing.
    static RoomPrize Book();

    bool paid = false;     ///< today's win was still open
    int amount = 0;        ///< of the room's reward, as far as the chamber had space for it
    bool costume = false;  ///< very rarely
};
