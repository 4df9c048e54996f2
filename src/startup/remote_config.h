#pragma once

#include <optional>

#include "platform/stage/answer.h"

class Data;

/// The settings by which the operators steer all running games.
class RemoteConfig {
public:
    /// Whether this version of the game may be played now.
    enum Gate { Open, UpdateNeeded, Maintained };
    /// Reads the node "MyVars" into `Puntos`. If anything in it is missing or malformed, `Puntos` stays unchanged and
    /// the result is empty.
    static std::optional<Gate> Take(const Data& myVars);
    /// The same for only those settings that concern rooms where friends fight. False if `Puntos` stays unchanged.
    static bool TakeRooms(const Data& myVars);
    /// The same for the perks of clans.
    static bool TakePerks(const Data& myVars);

    /// The node "Pub", which is read before anybody has signed in.
    struct Pub {
        bool known = false;
        /// Whether to point players to the makers' other game.
        bool pbad = false;
    };
    /// Reads how the first scenes look in this season into `Puntos.account.customscreen`.
    static Answer<Pub> ReadPub();
};
