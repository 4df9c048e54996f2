#pragma once

#include "server/sockets.h"

class World;

/// Opens a world to clients on the network and returns the port. Web browsers get `worldMarker` at "/" and their own
/// address at "/address". Call `Network::Stop` before the world is destroyed.
uint16_t Host(World& world, Network::Door door);

/// The text of the page at "/", by which a game recognises the server of a world.
inline constexpr const char* worldMarker = "A colony lives here";
