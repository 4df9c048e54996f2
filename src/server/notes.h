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
///   Kicked/$id/$day/$clan  the clans that have kicked the player on that day
///   Founded/$id/$day       how many clans the player has founded on that day
///   Invited/$id/$moment    the invitations that the player has sent, with the invited player and the clan: "$id/$clan"
///   Inbox/$id/$clan        when that clan invited the player
///   Asked/$id/$moment      the clans that the player has asked to join
///   Raiders/$id/$moment    the raiders who have attacked the player and may still report it
///   Marked/$id             whom the player is raiding, and the time of the mark left there: "$id/$second"
///   Begun/$id/$day         how many raids the player has begun on that day
///   Lifted/$id/$day        how much raids that were held have lifted the player's rating on that day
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

    /// What is noted about a player for today, such as how often the player has done something.
    static const Data& Today(const Attempt& attempt, std::string_view about, std::string_view whom) {
        return Of(attempt, about, whom)[DayOf(attempt)];
    }
    /// Replaces that, and drops what was noted for earlier days.
    static Sequel PutToday(const Attempt& attempt, std::string_view about, std::string_view whom, Data value) {
        Data days;
        days.Put(DayOf(attempt), std::move(value));
        return Put(about, whom, std::move(days));
    }

    /// Adds a note to a player's list. Notes for which `counts` returns false are dropped. If more than `most` are
    /// left, the oldest are removed and returned.
    static std::vector<std::string> Add(const Attempt& attempt, std::string_view about, std::string_view whom,
                                        const std::string& what, size_t most,
                                        const std::function<bool(int64_t moment, const std::string&)>& counts,
                                        Sequels& to);

private:
    static std::string DayOf(const Attempt& attempt) { return std::to_string(attempt.Seconds() / 86'400); }
};
