#pragma once

#include <optional>
#include <string>

#include "platform/services/database.h"
#include "texts/text.h"

/// The registry of all players' names. A name belongs for 300 days to the player who entered it last; signing in renews
/// that.
class Names {
public:
    struct Verdict {
        bool good = false;
        Text text;  ///< for the player
    };

    /// Checks a cleaned name: its length, forbidden words, and whether another player has it.
    static Answer<Verdict> Check(std::string name);

    /// Whether a registry entry reserves the name for another player today.
    static bool Taken(const Data& entry, int today);

    /// The id of the player who has a name, empty if nobody has it. `std::nullopt` if the registry didn't answer.
    static Answer<std::optional<std::string>> Holder(std::string name);

    /// Enters the name for the player. Refused if another player was quicker.
    static Answer<Ended> Claim(std::string name);

    /// Enters the first name of a new account, and the database that will keep its colony.
    static Answer<Verdict> TakeFirst(std::string name);

    /// Reserves a returning player's name for another 300 days. If it belongs to another player by now, "_" is appended
    /// until the name is free. False if the registry didn't answer.
    static Answer<bool> Renew();
};
