#pragma once

#include <optional>
#include <string>
#include <string_view>

// What players write into a room of friends that everybody else reads: the game puts it together and takes it apart
// with these, and the world looks with them at who may write it.

/// The key under which a player is in a room: "ID-NICKNAME-COLOUR-CLAN", with 0 for no clan. In a clan's room all know
/// each other, and it is the id alone.
struct RoomEntry {
    std::string id, nick, colour, clan;

    static RoomEntry Read(std::string_view key);
    std::string Key() const;
};

/// What stands in a room's chat.
struct RoomLine {
    enum Kind {
        Said,   ///< by a player
        Ended,  ///< and nothing is said after it: why the run is over
        News,   ///< of somebody who came or went
    } kind = Said;
    enum Code {
        LeaderLeft = 1,
        TimeIsUp = 2,
        Won = 4,
        Failed = 5,    ///< something that all had to do together,
        Poisoned = 6,  ///< or the frog's smoke, which anybody may let through
        Came = 1,
        Went = 2,
        Dropped = 3
    };
    int code = 0;        ///< of the last two
    std::string nick{};  ///< who says it, or who it is about
    std::string text{};
    std::string colour{};   ///< RRGGBB
    bool byMaster = false;  ///< said by a game master, who only watches: it stands there in bold

    /// None for what nobody may have written, such as a text with markup in it.
    static std::optional<RoomLine> Read(std::string_view line);
    /// Begins as nothing does that a player has said, whether it can be read or not.
    static bool HasCode(std::string_view line);
    std::string Written() const;
};

/// "2-1-4007000000": how a room stands in the list of lobbies.
struct RoomListing {
    int64_t players = 0;
    int64_t number = 0;   ///< of its database: 0 private, 99 private but listed for all, 1 free, others numbered
    int64_t seconds = 0;  ///< when it was written, since 1900

    static constexpr int64_t keeps = 7200;  ///< seconds

    static std::optional<RoomListing> Read(std::string_view text);
    std::string Written() const;
    /// The instance that has the room: "bdcf".
    std::string Instance() const;
};
