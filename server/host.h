#pragma once

#include "server/sockets.h"

class World;

/// Lets others into a world: its guests come over the network. Browsers that ask for "/" read who answers here, and
/// under "/address" the address that they come from. Answers with the port. Stop the network before the world ends.
uint16_t Host(World& world, Network::Door door);

/// What the page at "/" holds, so that a game can tell a world from any other server.
inline constexpr const char* worldMarker = "A colony lives here";
