#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What a colony needs before its player may go into a room of friends: a table of rooms, test and message. It serves
/// every way in, and the room's panel, which shows it.
class Requirements {
public:
    enum Group {
        Limit = 1,   ///< a win still pays today, and the maximum isn't reached
        Colony = 2,  ///< chambers and soldiers
        Price = 4,   ///< what is paid when the fight begins, with the chosen boosters
        All = Limit | Colony | Price
    };
    /// False if any requirement isn't met; the player is told the first of them.
    static bool Met(int room, int groups = All);

    /// A requirement, or a part of the price, as the panel shows it.
    struct Shown {
        std::string_view picture;
        int amount;
        bool met;
    };
    static std::vector<Shown> Of(int room);
    /// Today's win isn't used up, or the next run is one that needs none: practice or a trial.
    static bool PaysToday(int room);
    /// More wins still count. Only those against the Christmas crab have a maximum.
    static bool IsWanted(int room);
};
