#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "server/data.h"
#include "state/clan.h"

struct RoomLine;

// What the members of a clan write for one another: the game puts it together and takes it apart with these, and the
// world looks with them at who may write it. What cannot be read is left out.

/// "Ben-2-150-400": who asks the clan for goods, which ones (1 fungus, 2 leaves, 3 seeds), and how much is there.
struct GiftRequest {
    std::string nick;
    int64_t type = 0, given = 0, asked = 0;

    static std::optional<GiftRequest> Read(std::string_view text);
    std::string Written() const;
};

/// "2_150": what a member was given and has not collected yet.
struct WaitingGift {
    int64_t type = 0;  ///< 0 when it is a bare number: what the member asks for
    int64_t total = 0;

    static std::optional<WaitingGift> Read(const Data& value);
    std::string Written() const;
};

/// "Antlords-3-1000-5": a clan calls for members.
struct ClanShout {
    std::string clan;
    int64_t level = 1, minElo = ClanLimits::lowestElo, minQc = 1;

    static std::optional<ClanShout> Read(std::string_view text);
    std::string Written() const;
};

/// "zx81cpm2-7-Ben-500": what has happened in a clan, as a line of its chat.
struct ClanNews {
    enum What { Joined = 1, CameOn, WentOff, Promoted, Kicked, Left, Donated, LevelUp, NewQueen, BonusActivated };

    What what = Joined;
    std::string name = "a";  ///< of a member; of none for LevelUp and BonusActivated
    int64_t number = 0;

    /// None for what a member has said, and for what is no news.
    static std::optional<ClanNews> Read(const RoomLine& line);
    std::string Written() const;
};

/// The records of the tree. The id of a member is the key of its record.
class ClanRecords {
public:
    // Keys of "Upds": what members give together, and when each perk was bought. Perks cost the first three goods.
    static constexpr std::string_view pool[] = {"Food", "Leaf", "Seed", "Insect", "Honey", "Resin"},
                                      perks[] = {"clwspeed", "clpspeed", "clsspeed", "clshp", "clfuse"};

    static std::optional<ClanMember> ReadMember(const Data& record);
    static Data Written(const ClanMember& member);

    /// What the founder of a clan chooses, and when.
    struct Founding {
        ClanMember queen;
        std::string info, baseColour, iconColour;
        int64_t emblem = 0;
        int64_t day = 0;

        static std::optional<Founding> Read(const Data& clan);
        /// The whole record of the new clan.
        Data Written() const;
    };

    /// What everybody may know of a clan, from its own record.
    static Data PublicEntry(const Data& clan);
};
