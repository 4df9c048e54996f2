#pragma once

/// What a won room has brought the player.
struct RoomPrize {
    /// Judges today's limits, pays and saves, all in the frame in which this game learns of the victory: whoever leaves
    /// in the next one has all of it.
    static RoomPrize Book();

    bool paid = false;     ///< today's win was still open
    int amount = 0;        ///< of what the room pays in, as far as the chamber had place for it
    bool costume = false;  ///< very rarely
};
