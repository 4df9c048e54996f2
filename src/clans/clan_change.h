#pragma once

#include "platform/services/database.h"

/// Changes that only some members of a clan may make. The server decides, since the ranks known here may be outdated.
struct ClanChange {
    /// A Database::Agree that tells the player if it isn't permitted or the game is offline.
    static Answer<bool> Make(std::vector<DataNode> places, Database::Decide decide);
    static Answer<bool> Make(std::vector<Put> puts) {
        return Make({}, [puts = std::move(puts)](auto&) { return puts; });
    }
};
