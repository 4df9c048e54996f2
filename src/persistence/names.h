#pragma once

#include <optional>
#include <string>

#include "platform/services/database.h"
#include "texts/text.h"

/// The names of all players. A name belongs to whoever entered it last, for 300 days; signing in renews that.
class Names {
public:
    struct Verdict {
        bool good = false;
        Text text;  ///< for the player
    };

    /// A cleaned name: its letters, its words, and whether somebody else has it.
    static Answer<Verdict> Check(std::string name);

    /// Whether an entry keeps the name from this player today.
    static bool Taken(const Data& entry, int today);

    /// The id of who has a name, empty when nobody has. None when the registry did not answer.
    static Answer<std::optional<std::string>> Holder(std::string name);

    /// Enters the name for the player. Refused when somebody else was quicker.
    static Answer<Ended> Claim(std::string name);

    /// The first name of a new account, with the database that will keep its colony.
    static Answer<Verdict> TakeFirst(std::string name);

    /// A returning player keeps the name for another 300 days; should it belong to somebody else by now, it gets a "_"
    /// more until it is free. False when the registry did not answer.
    static Answer<bool> Renew();
};
