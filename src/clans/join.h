#pragma once

#include <string>

#include "platform/services/database.h"
#include "state/clan.h"

/// How a player comes into a clan: by one of four doors, or by founding it.
class Joining {
public:
    enum Door {
        List,      ///< of the clans that everybody sees
        Search,    ///< by name
        Accepted,  ///< an officer has said yes to the player's request
        Invited,
    };
    /// Tells the player what speaks against it. Otherwise he joins, or asks to where the clan wants to be asked: true
    /// when he did one of them. Of the last two doors only the name has to be known; a notice that leads nowhere goes.
    static Answer<bool> Through(Door door, ClanInvite clan);
    /// The mark of whoever comes into a clan, by a door or by founding it, from before it is paid until the world has
    /// answered: nobody gets into two.
    inline static bool underWay = false;

    /// What the player is in a clan.
    struct Place {
        std::string clan;
        int rank = ClanRank::Larva;
        std::string colour = "ACECEF";
    };
    /// A Database::Agree that makes the player a member, with the answer of which `Puntos` knows it. The saved colony
    /// says so from the moment in which it is sent, and a refusal takes that back: a colony that knows of no clan would
    /// never learn that it is in one.
    static Answer<Ended> Enter(Place place, std::vector<DataNode> places, Database::Decide decide);
    /// The player, as the own record in a clan begins.
    static ClanMember Newcomer(int rank = ClanRank::Larva, std::string colour = "ACECEF");
};
