#pragma once

#include <optional>

#include "platform/stage/answer.h"

class Data;

/// The settings by which the operators steer all running games.
class RemoteConfig {
public:
    /// What they say about this version of the game.
    enum Gate { Open, UpdateNeeded, Maintained };
    /// Takes the node "MyVars" into `Puntos`. None, and nothing is taken, when anything in it is missing or malformed.
    static std::optional<Gate> Take(const Data& myVars);
    /// Only what is said there about rooms of friends. False in the same cases.
    static bool TakeRooms(const Data& myVars);

    /// The node "Pub", which is read before anybody has signed in.
    struct Pub {
        bool known = false;
        /// Whether to point players to the makers' other game.
        bool pbad = false;
    };
    /// Takes the season's look of the first scenes into `Puntos.account.customscreen`.
    static Answer<Pub> ReadPub();
};
