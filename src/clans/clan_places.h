#pragma once

#include "platform/services/database.h"
#include "platform/stage/letters.h"
#include "state/account.h"
#include "state/clan.h"

/// Where clans are kept.
struct ClanPlaces {
    static DataNode Root() { return Database::Open(Puntos.account.cl1); }
    static DataNode Clan(std::string_view name = Puntos.clan.clanname) { return Root() / "Clans" / name; }
    /// What everybody may know of it.
    static DataNode Public(std::string_view name = Puntos.clan.clanname) { return Root() / "PubClans" / name; }
    /// Who has a name, in whatever letters it is written.
    static DataNode Name(std::string_view name) { return Root() / "names" / LowerCase(name); }
    static DataNode Member(std::string_view id = Puntos.account.fbid) { return Clan() / "Membs" / id; }
    /// What others leave for a player.
    static DataNode Notices(std::string_view id = Puntos.account.fbid) { return Root() / "Notis" / id; }
};
