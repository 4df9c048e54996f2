#pragma once

#include <cstdint>

#include "platform/services/database.h"

struct RoomRules;

/// Where rooms of friends are kept. Those for practice and for the feast's crab lie apart, so that nobody else finds
/// them.
class RoomAddress {
public:
    /// Numbers of rooms that a search does not find, and of those of them that it does by now.
    static constexpr int hidden = 0, listedForAll = 99;

    /// The records of all rooms of a kind with this number (see RoomListing).
    static DataNode Records(const RoomRules& kind, int64_t number);
    /// Those of the clans.
    static DataNode ClansRecords(const RoomRules& kind);
    /// What a typed code and a search look through.
    static DataNode Lobbies(const RoomRules& kind);
};
