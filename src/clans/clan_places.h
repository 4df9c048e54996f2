#pragma once

#include "platform/services/database.h"
#include "platform/stage/letters.h"
#include "state/account.h"
#include "state/clan.h"

/// Where the data of clans is stored.
struct ClanPlaces {
    static DataNode Root() { return Database::Open(Puntos.account.cl1); }
    static DataNode Clan(std::string_view name = Puntos.clan.clanname) { return Root() / "Clans" / name; }
    /// What everybody may read about the clan.
    static DataNode Public(std::string_view name = Puntos.clan.clanname) { return Root() / "PubClans" / name; }
    /// Stores the clan's name as the clan spells it. `name` may be in upper or lower case.
    static DataNode Name(std::string_view name) { return Root() / "names" / LowerCase(name); }
    static DataNode Member(std::string_view id = Puntos.account.fbid) { return Clan() / "Membs" / id; }
    /// Notices that others leave for a player.
    static DataNode Notices(std::string_view id = Puntos.account.fbid) { return Root() / "Notis" / id; }
};
