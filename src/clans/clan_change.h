#pragma once

#include "platform/services/database.h"

/// Changes that not everybody in a clan may make. The world knows best who may: the ranks of others are old news here.
struct ClanChange {
    /// A Database::Agree. The player reads when he has no right to it, or no line.
    static Answer<bool> Make(std::vector<DataNode> places, Database::Decide decide);
    static Answer<bool> Make(std::vector<Put> puts) {
        return Make({}, [puts = std::move(puts)](auto&) { return puts; });
    }
};
