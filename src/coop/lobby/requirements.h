#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What a colony needs before its player may go into a room of friends: a table of rooms, test and message. The same
/// for every way in, and for the room's panel, which shows it.
class Requirements {
public:
    enum Group {
        Limit = 1,   ///< a win still pays today, and is wanted
        Colony = 2,  ///< chambers and soldiers
        Price = 4,   ///< what everybody pays when the fight begins
        All = Limit | Colony | Price
    };
    /// False when one is not met. The first of those tells the player which.
    static bool Met(int room, int groups = All);

    /// One of them, or a part of the price, as it is shown.
    struct Shown {
        std::string_view picture;
        int amount;
        bool met;
    };
    static std::vector<Shown> Of(int room);
    /// The player can win something there.
    static bool PaysToday(int room);
    /// Enough wins are enough: only at Christmas there is an end to them.
    static bool IsWanted(int room);
};
