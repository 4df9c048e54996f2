#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The texts that players write into a room of friends for everybody else there. The game writes and reads them with
// these types, and the server uses them to check who may write them.

/// The key of a player's entry in a room: "ID-NICKNAME-COLOUR-CLAN", with 0 for no clan. In a clan's room, where
/// everybody knows each other, it is the id alone.
struct RoomEntry {
    std::string id, nick, colour, clan;

    /// A key among the players' entries: when anybody was last heard.
    static constexpr std::string_view clock = "Time";
    /// A player counts as gone after so many milliseconds without a heartbeat.
    static constexpr int64_t silentAfter = 41'000;

    static RoomEntry Read(std::string_view key);
    std::string Key() const;
};

/// A message in a room's chat.
struct RoomLine {
    enum Kind {
        Said,   ///< a player's message
        Ended,  ///< why the run is over; no message may follow it
        News,   ///< a player came or left
    } kind = Said;
    enum Code {
        LeaderLeft = 1,
        TimeIsUp = 2,
        Won = 4,
        Failed = 5,    ///< at something that all had to do together
        Poisoned = 6,  ///< by the great frog's smoke, which any player may let through
        Came = 1,
        Went = 2,
        Dropped = 3
    };
    int code = 0;        ///< of `Ended` and `News`
    std::string nick{};  ///< the player who says it, or whom it is about
    std::string text{};
    std::string colour{};   ///< RRGGBB
    bool byMaster = false;  ///< said by a game master who only watches; shown in bold

    /// Empty for a text that nobody may have written, such as one with markup in it.
    static std::optional<RoomLine> Read(std::string_view line);
    /// Whether it begins with the mark of `Ended` or `News`, as no player's message does. The rest may be invalid.
    static bool HasCode(std::string_view line);
    std::string Written() const;
};

/// A room's entry in the list of lobbies: "2-1-4007000000".
struct RoomListing {
    int64_t players = 0;
    int64_t number = 0;   ///< of its database: 0 private, 99 private but listed for all, 1 free, others numbered
    int64_t seconds = 0;  ///< when it was written, since 1900

    static constexpr int64_t keeps = 7200;  ///< seconds that an entry is valid

    static std::optional<RoomListing> Read(std::string_view text);
    std::string Written() const;
    /// The instance that has the room: "bdcf".
    std::string Instance() const;
};
