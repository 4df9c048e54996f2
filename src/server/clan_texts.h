#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "server/data.h"
#include "state/clan.h"

struct RoomLine;

// The texts and records that clan members write for one another. The game writes and reads them with these types, and
// the server uses them to check who may write them. What can't be read is ignored.

/// "Ben-2-150-400": a member asks the clan for goods: the name, which goods (1 fungus, 2 leaves, 3 seeds), how much was
/// given so far and how much was asked for.
struct GiftRequest {
    std::string nick;
    int64_t type = 0, given = 0, asked = 0;

    static std::optional<GiftRequest> Read(std::string_view text);
    std::string Written() const;
};

/// "2_150": what a member was given and has not collected yet.
struct WaitingGift {
    int64_t type = 0;  ///< 0 for a bare number: the goods that the member asks for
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

/// "zx81cpm2-7-Ben-500": something that has happened in a clan, as a message in its chat.
struct ClanNews {
    enum What { Joined = 1, CameOn, WentOff, Promoted, Kicked, Left, Donated, LevelUp, NewQueen, BonusActivated };

    What what = Joined;
    std::string name = "a";  ///< of the member it is about; unused for LevelUp and BonusActivated
    int64_t number = 0;

    /// Empty for a member's own message, and for anything else that is no news.
    static std::optional<ClanNews> Read(const RoomLine& line);
    /// Whether it is about another member or the whole clan, which only officers may write. Other news is about its
    /// writer.
    bool IsOfficers() const;
    std::string Written() const;
};

/// Records in the tree. A member's id isn't part of the member's record, but its key.
class ClanRecords {
public:
    // Keys of "Upds": the goods in the clan's pool, and when each perk was bought. Perks cost the first three goods.
    static constexpr std::string_view pool[] = {"Food", "Leaf", "Seed", "Insect", "Honey", "Resin"},
                                      perks[] = {"clwspeed", "clpspeed", "clsspeed", "clshp", "clfuse"};

    /// The value of "Dung" in "Upds" while a fight is running in the clan's room. Before that, it is the room's number,
    /// and 0 while none is open.
    static constexpr int fights = 99;

    // Further ahead than a day, the saved day or second was written while the server's clock was wrong.
    /// Whether a room that was last won on the day `won` is done for today.
    static bool IsWon(int64_t won, int64_t today) { return won >= today && won <= today + 1; }
    /// Whether a perk that was bought at the second `bought` still works.
    static bool Works(int64_t bought, int64_t now) {
        constexpr int64_t day = 86'400;
        return bought <= now + day && bought + ClanLimits::perkLasts - now > 1;
    }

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

    /// The public entry of a clan, made from its own record.
    static Data PublicEntry(const Data& clan);
};
