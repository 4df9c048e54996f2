#pragma once

#include <cstdint>

#include "platform/services/database.h"

struct RoomRules;

/// Where rooms of friends are kept in the database. Rooms for practice and for the Christmas crab are kept apart, so
/// that players who look for an ordinary room don't find them.
class RoomAddress {
public:
    /// Numbers of private rooms: those that a search doesn't find, and those that were opened to everybody later.
    static constexpr int hidden = 0, listedForAll = 99;

    /// The records of all rooms of a kind with this number (see RoomListing).
    static DataNode Records(const RoomRules& kind, int64_t number);
    /// The records of the clans' rooms.
    static DataNode ClansRecords(const RoomRules& kind);
    /// The list in which typed codes and searches are looked up.
    static DataNode Lobbies(const RoomRules& kind);
};
