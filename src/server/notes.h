#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "server/access.h"

/// What the server remembers about players for its own use, in a tree that players can't read or write:
///
///   Leads/$id              the room that the player opened last: "bdcf/Rooms/A1B2C3"
///   Stands/$id             the player's entry in the room entered last: ".../Online/$key"
///   SentAway/$id/$room     when the player was sent out of a room ("bdcf/Rooms/A1B2C3"); only the latest is kept
///   Opened/$clan           when the clan's room was opened, or the fight there began, in milliseconds since 1970
///   Member/$id             the clan that the player joined last
///   Kicked/$id/$moment     the clans that kicked the player today
///   Founded/$id/$day       how many clans the player has founded on that day
///   Invited/$id/$moment    the invitations that the player has sent, with the invited player and the clan: "$id/$clan"
///   Inbox/$id/$clan        when that clan invited the player
///   Asked/$id/$moment      the clans that the player has asked to join
///   Raiders/$id/$moment    the raiders who have attacked the player and may still report it
///   Marked/$id             whom the player is raiding, and the time of the mark left there: "$id/$second"
///   Begun/$id/$day         how many raids the player has begun on that day
///   Raidable/$id           the last second in which the player could be raided, if that is over
class Notes {
public:
    static constexpr std::string_view instance = "notes";
    /// Notes of the same moment get successive keys, so a list may be ahead of the clock by some milliseconds. One that
    /// is further ahead was made before the clock was set back.
    static constexpr int64_t mostAhead = 1000;

    static const Data& Of(const Attempt& attempt, std::string_view about, std::string_view whom) {
        return attempt.world(instance)[about][whom];
    }
    static Sequel Put(std::string_view about, std::string_view whom, Data value) {
        return {std::string(instance), std::string(about) + '/' + std::string(whom), std::move(value)};
    }

    /// Adds a note to a player's list. Notes for which `counts` returns false are dropped. If more than `most` are
    /// left, the oldest are removed and returned.
    static std::vector<std::string> Add(const Attempt& attempt, std::string_view about, std::string_view whom,
                                        const std::string& what, size_t most,
                                        const std::function<bool(int64_t moment, const std::string&)>& counts,
                                        Sequels& to);
};
