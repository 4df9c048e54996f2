#pragma once

#include <string>

#include "platform/services/database.h"
#include "state/clan.h"

/// How a player gets into a clan: through one of four "doors", or by founding it.
class Joining {
public:
    enum Door {
        List,      ///< chosen from the list of the strongest clans
        Search,    ///< found by its name
        Accepted,  ///< an officer has accepted the player's request
        Invited,
    };
    /// The player joins the clan, or asks to join if an officer has to accept new members. True if one of the two was
    /// done; otherwise the player is told why not. For `Accepted` and `Invited`, only the clan's name has to be known,
    /// and an officer's notice that has become useless is removed.
    static Answer<bool> Through(Door door, ClanInvite clan);
    /// True while the player is joining or founding a clan, from before the payment until the server has answered. So
    /// nobody gets into two clans.
    inline static bool underWay = false;

    /// The player's clan, and their rank and colour in it.
    struct Place {
        std::string clan;
        int rank = ClanRank::Larva;
        std::string colour = "ACECEF";
    };
    /// A Database::Agree that makes the player a member, and updates `Puntos` when it is answered. The clan is saved in
    /// the colony before the answer, and removed again if the request fails. Otherwise, if the game ended before the
    /// answer, the colony would never find out that it is in a clan.
    static Answer<Ended> Enter(Place place, std::vector<DataNode> places, Database::Decide decide);
    /// The record with which the player enters a clan.
    static ClanMember Newcomer(int rank = ClanRank::Larva, std::string colour = "ACECEF");
};
